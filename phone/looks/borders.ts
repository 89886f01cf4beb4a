// What lies behind a view's content: its colour, its borders and the shadow of a raised one.
import { Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import type { NativeColor, ViewProps } from '../tree';
import type { Edges } from './textView';

type Corners = [topLeft: number, topRight: number, bottomRight: number, bottomLeft: number];

export function cssColor(color: NativeColor): string {
  if (typeof color === 'string') return color;
  const [alpha = 0, ...rgb] = [24, 16, 8, 0].map((shift) => (color >>> shift) & 255);
  return `rgba(${rgb.join()},${(alpha / 255).toFixed(4)})`;
}

export const isVisible = (color: unknown): color is NativeColor =>
  typeof color === 'number' ? color >>> 24 !== 0 : !!color && color !== 'transparent';

/** What the props say of each edge; from right to left, left and right change sides. */
function atEdges<Value>(props: ViewProps, unit: 'Width' | 'Color', rtl: boolean, none: Value) {
  const first = (...names: string[]) => {
    const given = names.map((name) => props[`border${name}${unit}`]).find((one) => one != null);
    return (given ?? none) as Value;
  };
  const start = first('Start', 'Left', 'Horizontal', '');
  const end = first('End', 'Right', 'Horizontal', '');
  return {
    left: rtl ? end : start,
    top: first('Top', 'Vertical', ''),
    right: rtl ? start : end,
    bottom: first('Bottom', 'Vertical', ''),
  };
}

export const widthsOf = (props: ViewProps, rtl: boolean): Edges => atEdges(props, 'Width', rtl, 0);

export function radiiOf(props: ViewProps, width: number, height: number, rtl: boolean): Corners {
  const corner = (vertical: string, start: boolean) => {
    const names = start ? ['Start', 'Left'] : ['End', 'Right'];
    const given = names.map((name) => props[`border${vertical}${name}Radius`]);
    return Number(given.find((one) => one != null) ?? props.borderRadius ?? 0);
  };
  const radii: Corners = [
    corner('Top', !rtl),
    corner('Top', rtl),
    corner('Bottom', rtl),
    corner('Bottom', !rtl),
  ];
  const [topLeft, topRight, bottomRight, bottomLeft] = radii;
  const across = Math.max(topLeft + topRight, bottomLeft + bottomRight, 1e-6);
  const down = Math.max(topLeft + bottomLeft, topRight + bottomRight, 1e-6);
  const fit = Math.min(1, width / across, height / down);
  return radii.map((radius) => radius * fit) as Corners;
}

export function roundRect(
  path: Path2D,
  [x, y, width, height]: [x: number, y: number, width: number, height: number],
  [topLeft, topRight, bottomRight, bottomLeft]: Corners,
) {
  path.moveTo(x + topLeft, y);
  path.lineTo(x + width - topRight, y);
  path.arcTo(x + width, y, x + width, y + topRight, topRight);
  path.lineTo(x + width, y + height - bottomRight);
  path.arcTo(x + width, y + height, x + width - bottomRight, y + height, bottomRight);
  path.lineTo(x + bottomLeft, y + height);
  path.arcTo(x, y + height, x, y + height - bottomLeft, bottomLeft);
  path.lineTo(x, y + topLeft);
  path.arcTo(x, y, x + topLeft, y, topLeft);
  path.closePath();
}

/** The room within the borders. */
export function innerPath(width: number, height: number, radii: Corners, edge: Edges): Path2D {
  const path = new Path2D();
  const [topLeft, topRight, bottomRight, bottomLeft] = radii;
  roundRect(
    path,
    [
      edge.left,
      edge.top,
      Math.max(0, width - edge.left - edge.right),
      Math.max(0, height - edge.top - edge.bottom),
    ],
    [
      Math.max(0, topLeft - Math.max(edge.left, edge.top)),
      Math.max(0, topRight - Math.max(edge.right, edge.top)),
      Math.max(0, bottomRight - Math.max(edge.right, edge.bottom)),
      Math.max(0, bottomLeft - Math.max(edge.left, edge.bottom)),
    ],
  );
  return path;
}

/** `pixels`: of the picture for a point. */
export function drawBehind(
  context: SKRSContext2D,
  props: ViewProps,
  { width, height }: { width: number; height: number },
  { rtl, pixels }: { rtl: boolean; pixels: number },
) {
  const { backgroundColor, elevation = 0, borderStyle } = props;
  const radii = radiiOf(props, width, height, rtl);
  const edge = widthsOf(props, rtl);
  const outer = new Path2D();
  roundRect(outer, [0, 0, width, height], radii);
  if (isVisible(backgroundColor)) {
    context.save();
    if (elevation > 0) {
      context.shadowColor = 'rgba(0,0,0,0.22)';
      context.shadowBlur = elevation * 2.2 * pixels;
      context.shadowOffsetY = elevation * 0.6 * pixels;
    }
    context.fillStyle = cssColor(backgroundColor);
    context.fill(outer);
    context.restore();
  }
  if (!(edge.left || edge.top || edge.right || edge.bottom)) return;
  const color = atEdges<NativeColor>(props, 'Color', rtl, 0xff000000);
  if (borderStyle === 'dashed' || borderStyle === 'dotted') {
    context.save();
    const dash = borderStyle === 'dashed' ? edge.top * 3 : edge.top;
    context.setLineDash([dash, dash]);
    context.lineWidth = edge.top;
    context.strokeStyle = cssColor(color.top);
    const half = edge.top / 2;
    const middle = { left: half, top: half, right: half, bottom: half };
    context.stroke(innerPath(width, height, radii, middle));
    context.restore();
    return;
  }
  const ring = new Path2D();
  ring.addPath(outer);
  ring.addPath(innerPath(width, height, radii, edge));
  if (new Set(Object.values(color)).size === 1) {
    context.fillStyle = cssColor(color.top);
    context.fill(ring, 'evenodd');
    return;
  }
  // Edges of several colours meet at their corners' diagonals.
  const [right, bottom] = [width - edge.right, height - edge.bottom];
  const inner = { topLeft: [edge.left, edge.top], topRight: [right, edge.top] } as const;
  const lower = { left: [edge.left, bottom], right: [right, bottom] } as const;
  const shapes = {
    top: [[0, 0], [width, 0], inner.topRight, inner.topLeft],
    right: [[width, 0], [width, height], lower.right, inner.topRight],
    bottom: [[0, height], [width, height], lower.right, lower.left],
    left: [[0, 0], [0, height], lower.left, inner.topLeft],
  } as const;
  for (const side of ['top', 'right', 'bottom', 'left'] as const) {
    if (!edge[side] || !isVisible(color[side])) continue;
    context.save();
    context.beginPath();
    for (const [x, y] of shapes[side]) context.lineTo(x, y);
    context.clip();
    context.fillStyle = cssColor(color[side]);
    context.fill(ring, 'evenodd');
    context.restore();
  }
}
