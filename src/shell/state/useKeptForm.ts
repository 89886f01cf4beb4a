import { useEffect, useEffectEvent, useState } from 'react';
import type { NoteTry } from '@/core/reads/sendOnce';
import { useTabReturn } from '@/core/tabPlace';
import { mayGoOutAgain } from '@/ui/unheardSends';
import { keptForms } from './keptForms';
import { onFormsRecalled, storeForms, storeFormsSoon } from './storedForms';

/** What was typed into a field, the value that it was typed over, and at which visit. */
type Edit = { typed: unknown; over: unknown; visit: symbol };
type Edits<T> = { [Field in keyof T]?: Edit };
/** What there was before the first press, and what was sent with it. */
type FirstTry<V> = { before: { typed: V }; words?: { typed: string } };

/**
 * A form whose typed text outlives its screen, its sheet and the app: a link, a notification or the
 * end of a session would lose it otherwise. It is kept by `key` until it is sent or its person is gone.
 * Where money is to go is never stored: `keptForms` knows such forms by how their keys begin.
 *
 *     const { form, change, fill, discard, dirty } = useKeptForm('edit-profile', { bio: '', city: '' });
 *     fill({ bio: account.bio });   // from the server, as often as it answers
 *     change({ bio: text });        // by the person
 *     change((now) => ({ files: [...now.files, file] }));   // on top of what was changed meanwhile
 *     discard();                    // sent, or given up on purpose
 *     settle(form);                 // sent in this state: what was typed since stays
 *     noteTry(ids);                 // at each press that makes something new, see `core/reads/sendOnce`
 *     useHardwareBackGuard(dirty, askBeforeLeaving);
 *
 * `fill` leaves alone what the person is typing. Text from an earlier visit gives way when the
 * server has a newer one than it was typed over.
 */
export function useKeptForm<T extends object>(key: string, initial: T) {
  // Bound to who opened the screen: what ends after their session is still theirs.
  const [forms] = useState(keptForms);
  const recall = (): Edits<T> => ({ ...(forms.get(key) as Edits<T>) });
  const begin = () => ({ key, filled: {} as Partial<T>, edits: recall() });
  const [visit] = useState(() => Symbol(key));
  const [stored, setHeld] = useState(begin);
  // The screen has turned to another thing, which has a form of its own.
  const held = stored.key === key ? stored : begin();
  if (held !== stored) setHeld(held);

  const base: T = { ...initial, ...held.filled };
  const withEdits = (edits: Edits<T>): T => {
    const form = { ...base };
    for (const field of fieldsOf(edits)) form[field] = edits[field]?.typed as T[keyof T];
    return form;
  };
  const form = withEdits(held.edits);

  const triesKey = `${key}/tries`;
  const noteTry: NoteTry = <V>(now: V) => {
    const edits = recall();
    const words = JSON.stringify(
      fieldsOf(edits)
        .map((field) => [field, edits[field]?.typed])
        .sort(),
    );
    const first = forms.get(triesKey) as FirstTry<V> | undefined;
    if (first) {
      const isChanged = first.words !== undefined && first.words.typed !== words;
      return { before: first.before.typed, mayRepeat: mayGoOutAgain(isChanged) };
    }
    forms.set(triesKey, { before: { typed: now }, words: { typed: words } });
    storeForms();
    return { before: now };
  };

  const show = (edits: Edits<T>, values?: Partial<T>) => {
    // At once, not with the next drawing: the screen may be closed by now.
    if (fieldsOf(edits).length > 0) {
      forms.set(key, edits);
      storeFormsSoon();
    } else if (forms.delete(key)) storeForms();
    setHeld((now) =>
      now.key === key ? { key, edits, filled: { ...now.filled, ...values } } : now,
    );
  };

  const change = (news: Partial<T> | ((now: T) => Partial<T>)) => {
    const edits = recall();
    const typed = typeof news === 'function' ? news(withEdits(edits)) : news;
    for (const field of fieldsOf(typed))
      edits[field] = { typed: typed[field], over: base[field], visit };
    show(edits);
  };

  const fill = (values: Partial<T>) => {
    const edits = recall();
    for (const field of fieldsOf(values)) {
      const edit = edits[field];
      if (!edit || same(edit.over, values[field])) continue;
      if (edit.visit === visit) edits[field] = { ...edit, over: values[field] };
      else delete edits[field];
    }
    show(edits, values);
  };

  // The same form may lie on another screen, and have been changed or sent there.
  useTabReturn(() => fill({}));
  const catchUp = useEffectEvent(() => fill({}));
  useEffect(() => onFormsRecalled(catchUp), []);

  /** The next press is a first one again, unless it sends other words for the same thing. */
  const end = (edits: Edits<T>, isChanged = false) => {
    const wasTried = !isChanged && forms.delete(triesKey);
    show(edits);
    if (wasTried) storeForms();
  };

  const settle = (sent: Partial<T>) => {
    const edits = recall();
    for (const field of fieldsOf(sent)) {
      if (same(edits[field]?.typed, sent[field])) delete edits[field];
    }
    end(
      edits,
      fieldsOf(sent).some((field) => field in edits),
    );
  };

  const dirty = fieldsOf(held.edits).some((field) => !same(form[field], base[field]));
  return { key, form, change, fill, settle, discard: () => end({}), noteTry, dirty };
}

const fieldsOf = <T>(record: { [Field in keyof T]?: unknown }) =>
  Object.keys(record) as (keyof T)[];

const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
