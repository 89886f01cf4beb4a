/*
 * Walks the phone's tree to gather the scroll offsets of its views, then hands them to `draw` with
 * the tree, the frames, the screen's size and a loader for pictures.
 */
import type { Point, ViewNode } from '../tree';
import { draw } from './draw';
import type { LaidOut } from './layout';

/** What a picture needs of the phone. */
interface ShownPhone {
  settings: { width: number; height: number };
  fabric: {
    tree: ViewNode | null;
    frames: LaidOut;
    stateOf: (tag: number) => { offset?: Point };
  };
  pictures: { load: (uri: string) => Promise<{ bytes: Uint8Array }> };
}

/** What the phone shows now, as a PNG; `scale`: pixels for a point. */
export async function shot(phone: ShownPhone, { scale = 2 } = {}): Promise<Buffer> {
  const { settings, fabric, pictures } = phone;
  if (!fabric.tree) throw new Error('The app has shown nothing yet');
  const scroll = new Map<number, Point>();
  // A view without an offset gets no entry in `scroll`, and the walk goes on below it all the
  // same.
  const note = ({ tag, children }: ViewNode) => {
    const { offset } = fabric.stateOf(tag);
    if (offset) scroll.set(tag, offset);
    children.forEach(note);
  };
  note(fabric.tree);
  const { width, height } = settings;
  const load = (uri: string) => pictures.load(uri).then(({ bytes }) => bytes);
  return draw(fabric.tree, fabric.frames, { width, height, scale, scroll, load });
}
