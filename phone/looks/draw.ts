// Draws a laid-out screen as the phone would show it.
import { createCanvas, type Image, loadImage, Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import type { NativeColor, Point, ViewNode } from '../tree';
import { cssColor, drawBehind, innerPath, isVisible, radiiOf, widthsOf } from './borders';
import { drawDrawing } from './drawings';
import { type Font, outlineOf } from './fonts';
import { type PlacedView, stack } from './layers';
import type { LaidOut, LaidOutBox } from './layout';
import { isField } from './textView';

export interface DrawOptions {
  width: number;
  height: number;
  /** Pixels of the picture for a point. */
  scale?: number;
  /** How far each list is scrolled, from its left end as on the phone. */
  scroll?: Map<number, Point>;
  /** The bytes of a picture that the app shows. */
  load: (uri: string) => Promise<Uint8Array>;
}

interface Canvas {
  context: SKRSContext2D;
  boxes: LaidOut;
  scroll: Map<number, Point>;
  pictures: Map<string, Image | null>;
  pixels: number;
  rtl: boolean;
  /** Sheets, each in a window of its own above the app's. */
  windows: ViewNode[];
}

export async function draw(
  root: ViewNode,
  boxes: LaidOut,
  { width, height, scale = 2, scroll = new Map(), load }: DrawOptions,
): Promise<Buffer> {
  const pictures = await loadPictures(root, load);
  const picture = createCanvas(Math.round(width * scale), Math.round(height * scale));
  const context = picture.getContext('2d');
  context.scale(scale, scale);
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  const { rtl } = boxes.get(root.tag)!.screen;
  const canvas = {
    context,
    boxes,
    scroll,
    pictures,
    pixels: scale,
    rtl,
    windows: [] as ViewNode[],
  };
  drawLayer(canvas, root);
  for (const sheet of canvas.windows) drawLayer(canvas, sheet);
  return picture.toBuffer('image/png');
}

function drawLayer(canvas: Canvas, layer: ViewNode) {
  const { context, boxes } = canvas;
  for (const view of stack(layer, boxes)) {
    context.save();
    context.translate(view.x, view.y);
    if (view.layer) drawView(canvas, view);
    else drawBehind(context, view.node.props, view.box, canvas);
    context.restore();
  }
}

const isScroller = (viewName: string) => viewName.endsWith('ScrollView');
/** Another engine draws there. */
const isForeign = (viewName: string) => /WebView|Video/.test(viewName);

function drawView(canvas: Canvas, { node, box }: PlacedView) {
  const { context, rtl } = canvas;
  const { props, viewName, children } = node;
  const { width, height } = box;
  const { opacity = 1, overflow } = props;
  if (opacity <= 0) return;
  if (viewName === 'RCTModalHostView') {
    if (props.visible !== false) canvas.windows.push(node);
    return;
  }
  context.globalAlpha *= opacity;
  transform(context, node, box);
  drawBehind(context, props, box, canvas);
  const isPicture = viewName === 'RCTImageView';
  if (isPicture || overflow === 'hidden' || overflow === 'scroll' || isScroller(viewName)) {
    const radii = radiiOf(props, width, height, rtl);
    context.clip(innerPath(width, height, radii, widthsOf(props, rtl)));
  }
  if (box.text) drawText(context, node, box);
  else if (isPicture) drawPicture(canvas, node, box);
  else if (viewName.startsWith('RNSVGSvgView')) drawDrawing(context, node, box);
  else if (viewName === 'AndroidProgressBar') drawSpinner(context, node, box);
  else if (isForeign(viewName)) {
    context.fillStyle = 'rgba(128,128,128,0.3)';
    context.fillRect(0, 0, width, height);
  } else {
    const offset = isScroller(viewName) && canvas.scroll.get(node.tag);
    if (offset) {
      // A row that reads from the right is laid out beyond its left edge.
      const beyond = Math.min(0, canvas.boxes.get(children[0]?.tag ?? 0)?.x ?? 0);
      context.translate(-offset.x - beyond, -offset.y);
    }
    drawLayer(canvas, node);
  }
}

function transform(context: SKRSContext2D, { props }: ViewNode, { width, height }: LaidOutBox) {
  if (!props.transform?.length) return;
  const points = (value: unknown, whole: number) =>
    typeof value === 'string' && value.endsWith('%')
      ? (Number.parseFloat(value) / 100) * whole
      : Number(value);
  context.translate(width / 2, height / 2);
  for (const [name, value] of props.transform.flatMap(Object.entries)) {
    if (name === 'translateX') context.translate(points(value, width), 0);
    else if (name === 'translateY') context.translate(0, points(value, height));
    else if (name === 'scale') context.scale(Number(value), Number(value));
    else if (name === 'scaleX') context.scale(Number(value), 1);
    else if (name === 'scaleY') context.scale(1, Number(value));
    else if (name === 'rotate') context.rotate((Number.parseFloat(String(value)) * Math.PI) / 180);
    else throw new Error(`The transform ${name} can't be drawn so far`);
  }
  context.translate(-width / 2, -height / 2);
}

function drawSpinner(context: SKRSContext2D, { props }: ViewNode, { width, height }: LaidOutBox) {
  context.strokeStyle = cssColor((props.color as NativeColor | undefined) ?? 0xff888888);
  context.lineWidth = Math.max(2, width / 10);
  context.beginPath();
  context.arc(width / 2, height / 2, Math.max(1, width / 2 - width / 8), -1, 3.4);
  context.stroke();
}

// ---- text

const glyphPaths = new Map<string, Path2D>();

function pathOf(font: Font, glyph: number): Path2D {
  const key = `${font.name}:${glyph}`;
  let path = glyphPaths.get(key);
  if (!path) {
    path = new Path2D(outlineOf(font, glyph));
    glyphPaths.set(key, path);
  }
  return path;
}

function drawText(context: SKRSContext2D, { viewName, props }: ViewNode, box: LaidOutBox) {
  const { runs, x, y, clip } = box.text!;
  const { density } = box.screen;
  const placeholder = isField(viewName) && !props.text;
  const placeholderColor = props.placeholderTextColor as NativeColor | undefined;
  const secret = props.secureTextEntry && !placeholder;
  context.save();
  context.scale(1 / density, 1 / density);
  context.beginPath();
  context.rect(clip.left, clip.top, clip.right - clip.left, clip.bottom - clip.top);
  context.clip();
  context.translate(x, y);
  for (const { fragment, font, glyphs, x: left, y: baseline, width } of runs) {
    const { size, color, background, slanted, underline, strike } = fragment;
    if (isVisible(background)) {
      context.fillStyle = cssColor(background);
      const height = (font.ascent + font.descent) * size;
      context.fillRect(left, baseline - font.ascent * size, width, height);
    }
    context.fillStyle = cssColor((placeholder ? placeholderColor : color) ?? 0xff000000);
    for (const glyph of glyphs) {
      context.save();
      context.translate(left + glyph.x, baseline + glyph.y);
      if (secret) {
        context.beginPath();
        context.arc(size * 0.3, -size * 0.3, size * 0.18, 0, 2 * Math.PI);
        context.fill();
      } else {
        if (slanted) context.transform(1, 0, -0.25, 1, 0, 0);
        context.scale(size / font.upem, -size / font.upem);
        context.fill(pathOf(font, glyph.id));
      }
      context.restore();
    }
    const line = Math.max(1, Math.round(size / 16));
    if (underline) context.fillRect(left, baseline + size * 0.11, width, line);
    if (strike) context.fillRect(left, baseline - size * 0.3, width, line);
  }
  context.restore();
}

// ---- pictures

const addressOf = ({ props }: ViewNode): string | undefined => {
  const source = (props.source ?? props.src) as { uri?: string } | { uri?: string }[] | undefined;
  return (Array.isArray(source) ? source[0] : source)?.uri;
};

async function loadPictures(root: ViewNode, load: DrawOptions['load']) {
  const pictures = new Map<string, Image | null>();
  const visit = (node: ViewNode) => {
    const address = node.viewName === 'RCTImageView' && addressOf(node);
    if (address) pictures.set(address, null);
    node.children.forEach(visit);
  };
  visit(root);
  const loading = [...pictures.keys()].map(async (address) => {
    pictures.set(address, await load(address).then(loadImage, () => null));
  });
  await Promise.all(loading);
  return pictures;
}

function drawPicture({ context, pictures, pixels }: Canvas, node: ViewNode, box: LaidOutBox) {
  const { width, height } = box;
  const { resizeMode = 'cover', blurRadius, tintColor } = node.props;
  const address = addressOf(node);
  if (!address) return;
  const picture = pictures.get(address);
  if (!picture) {
    // Seen at once, and like nothing in the app.
    context.fillStyle = 'rgba(255,0,255,0.25)';
    context.fillRect(0, 0, width, height);
    return;
  }
  const fits = [width / picture.width, height / picture.height];
  const fit = resizeMode === 'cover' ? Math.max(...fits) : Math.min(...fits);
  const drawn =
    resizeMode === 'stretch' ? box : { width: picture.width * fit, height: picture.height * fit };
  const [x, y] = [(width - drawn.width) / 2, (height - drawn.height) / 2];
  if (Number(blurRadius) > 0) context.filter = `blur(${(Number(blurRadius) * pixels) / 2}px)`;
  if (!isVisible(tintColor)) {
    context.drawImage(picture, x, y, drawn.width, drawn.height);
    return;
  }
  const tinted = createCanvas(picture.width, picture.height);
  const inner = tinted.getContext('2d');
  inner.drawImage(picture, 0, 0);
  inner.globalCompositeOperation = 'source-in';
  inner.fillStyle = cssColor(tintColor);
  inner.fillRect(0, 0, picture.width, picture.height);
  context.drawImage(tinted, x, y, drawn.width, drawn.height);
}
