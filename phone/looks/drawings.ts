// Icons and charts, as react-native-svg hands them to native code.
import { Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import type { NativeColor, ViewNode } from '../tree';
import { cssColor, roundRect } from './borders';

/** A colour of its own, or (type 2) the one that the drawing was given. */
type Brush = { type: number; payload?: NativeColor } | null;

interface Paint {
  fill?: Brush;
  fillOpacity?: number;
  fillRule?: number;
  stroke?: Brush;
  strokeWidth?: number | string;
  strokeOpacity?: number;
  strokeDasharray?: (number | string)[];
  strokeLinecap?: number;
  strokeLinejoin?: number;
}

interface Shape extends Paint {
  [name: string]: unknown;
  /** The names of what the shape itself says; all else comes from around it. */
  propList?: (keyof Paint)[];
  opacity?: number;
  matrix?: [number, number, number, number, number, number];
  content?: string;
  font?: { fontSize?: number; textAnchor?: string };
}

interface Drawing {
  [name: string]: unknown;
  minX?: number;
  minY?: number;
  vbWidth?: number;
  vbHeight?: number;
  color?: NativeColor;
  tintColor?: NativeColor;
}

const PAINT = [
  'fill',
  'fillOpacity',
  'fillRule',
  'stroke',
  'strokeWidth',
  'strokeOpacity',
  'strokeDasharray',
  'strokeLinecap',
  'strokeLinejoin',
] satisfies (keyof Paint)[];
const CAPS = ['butt', 'round', 'square'] as const;
const JOINS = ['miter', 'round', 'bevel'] as const;
const ANCHORS: Record<string, 'center' | 'right'> = { middle: 'center', end: 'right' };

const colorOf = (brush: Brush | undefined, current: NativeColor): string | null => {
  if (brush?.type === 0) return cssColor(brush.payload ?? 0);
  return brush?.type === 2 ? cssColor(current) : null;
};

function pathOf(viewName: string, shape: Shape): Path2D | null {
  const of = (name: string) => Number(shape[name] ?? 0);
  const path = new Path2D();
  const round = 2 * Math.PI;
  switch (viewName) {
    case 'RNSVGPath':
      return new Path2D(String(shape.d ?? ''));
    case 'RNSVGCircle':
      path.arc(of('cx'), of('cy'), of('r'), 0, round);
      return path;
    case 'RNSVGEllipse':
      path.ellipse(of('cx'), of('cy'), of('rx'), of('ry'), 0, 0, round);
      return path;
    case 'RNSVGLine':
      path.moveTo(of('x1'), of('y1'));
      path.lineTo(of('x2'), of('y2'));
      return path;
    case 'RNSVGRect': {
      const [width, height] = [of('width'), of('height')];
      const radius = Math.min(of('rx') || of('ry'), width / 2, height / 2);
      roundRect(path, [of('x'), of('y'), width, height], [radius, radius, radius, radius]);
      return path;
    }
    default:
      return null;
  }
}

function drawShape(
  context: SKRSContext2D,
  { viewName, props, children }: ViewNode,
  around: Paint,
  current: NativeColor,
) {
  const shape = props as Shape;
  const own = new Set(shape.propList);
  const named = (name: keyof Paint) => own.has(name) || around[name] === undefined;
  const paint: Paint = {
    ...around,
    ...Object.fromEntries(PAINT.filter(named).map((name) => [name, shape[name]])),
  };
  context.save();
  context.globalAlpha *= shape.opacity ?? 1;
  if (shape.matrix) context.transform(...shape.matrix);
  if (viewName === 'RNSVGGroup') {
    // A group hands on only what it names.
    const handed = Object.fromEntries([...own].map((name) => [name, shape[name] ?? null]));
    for (const child of children) drawShape(context, child, { ...around, ...handed }, current);
  } else if (viewName === 'RNSVGText') {
    drawLabel(context, { viewName, props, children } as ViewNode, colorOf(paint.fill, current));
  } else {
    const path = pathOf(viewName, shape);
    const fill = path && colorOf(paint.fill, current);
    if (fill) {
      context.save();
      context.globalAlpha *= paint.fillOpacity ?? 1;
      context.fillStyle = fill;
      context.fill(path, paint.fillRule === 0 ? 'evenodd' : 'nonzero');
      context.restore();
    }
    const stroke = path && colorOf(paint.stroke, current);
    if (stroke) {
      context.globalAlpha *= paint.strokeOpacity ?? 1;
      context.strokeStyle = stroke;
      context.lineWidth = Number(paint.strokeWidth ?? 1);
      context.lineCap = CAPS[paint.strokeLinecap ?? 0]!;
      context.lineJoin = JOINS[paint.strokeLinejoin ?? 0]!;
      context.setLineDash((paint.strokeDasharray ?? []).map(Number));
      context.stroke(path);
    }
  }
  context.restore();
}

/** A chart's label: roughly, with the canvas's own text. */
function drawLabel(context: SKRSContext2D, node: ViewNode, color: string | null) {
  const wordsOf = ({ props, children }: ViewNode): string =>
    `${props.content ?? ''}${children.map(wordsOf).join('')}`;
  const { x, y, font = {} } = node.props as Shape;
  const first = (value: unknown) => Number(Array.isArray(value) ? value[0] : (value ?? 0));
  context.font = `${font.fontSize ?? 12}px sans-serif`;
  context.textAlign = ANCHORS[font.textAnchor ?? ''] ?? 'left';
  context.fillStyle = color ?? '#000';
  context.fillText(wordsOf(node), first(x), first(y));
}

export function drawDrawing(
  context: SKRSContext2D,
  node: ViewNode,
  { width, height }: { width: number; height: number },
) {
  const { minX = 0, minY = 0, vbWidth, vbHeight, color, tintColor } = node.props as Drawing;
  context.save();
  context.beginPath();
  context.rect(0, 0, width, height);
  context.clip();
  if (vbWidth && vbHeight) {
    const scale = Math.min(width / vbWidth, height / vbHeight);
    context.translate((width - vbWidth * scale) / 2, (height - vbHeight * scale) / 2);
    context.scale(scale, scale);
    context.translate(-minX, -minY);
  }
  const current = tintColor ?? color ?? 0xff000000;
  for (const child of node.children) drawShape(context, child, {}, current);
  context.restore();
}
