import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

// The template hides the saved state from all that comes after this line.
const START = 'super.onCreate(null)';
const NOTE = 'iq.nuvel.phone.Arrivals.noteStart(intent, savedInstanceState)';

/** Tells the phone module whether a link or a tap has just started the app, or did so long ago. */
const withArrivals: ConfigPlugin = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (contents.includes(NOTE)) return mod;
    if (!contents.includes(START)) {
      throw new Error('MainActivity has another form: its start found no place in it');
    }
    mod.modResults.contents = contents.replace(START, `${NOTE}\n    ${START}`);
    return mod;
  });

export default withArrivals;
