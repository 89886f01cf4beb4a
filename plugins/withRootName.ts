import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

const TEMPLATE_NAME = 'getMainComponentName(): String = "main"';

/** The phone starts the component that index.ts registers under this name. */
const withRootName: ConfigPlugin<{ name: string }> = (config, { name }) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    const wanted = TEMPLATE_NAME.replace('main', name);
    if (!contents.includes(TEMPLATE_NAME) && !contents.includes(wanted)) {
      throw new Error('MainActivity has another form: the root component found no place in it');
    }
    mod.modResults.contents = contents.replace(TEMPLATE_NAME, wanted);
    return mod;
  });

export default withRootName;
