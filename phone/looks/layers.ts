// In which order Android draws views: a plain one is no layer of its own, so that its children stand
// beside those of its parent. Within a layer `elevation` counts first, then `zIndex`.
import type { ViewNode } from '../tree';
import { isVisible } from './borders';
import type { LaidOut, LaidOutBox } from './layout';

export interface PlacedView {
  node: ViewNode;
  box: LaidOutBox;
  /** Whether it draws its children itself. */
  layer: boolean;
  x: number;
  y: number;
}

/** As `ViewShadowNode::initialize` decides it. */
function formsLayer({ viewName, props }: ViewNode): boolean {
  return (
    viewName !== 'RCTView' ||
    props.collapsable === false ||
    props.pointerEvents === 'box-only' ||
    props.pointerEvents === 'none' ||
    !!props.nativeID ||
    !!props.accessible ||
    (props.opacity ?? 1) !== 1 ||
    !!props.transform?.length ||
    (props.zIndex !== undefined && props.position !== 'static') ||
    (props.overflow ?? 'visible') !== 'visible' ||
    !!props.accessibilityElementsHidden ||
    !!props.accessibilityViewIsModal ||
    (props.importantForAccessibility ?? 'auto') !== 'auto' ||
    !!props.removeClippedSubviews ||
    !!props.elevation
  );
}

const isDrawn = ({ props }: ViewNode) =>
  isVisible(props.backgroundColor) ||
  Object.keys(props).some((name) => /^border.*Width$/.test(name));

/** The native views within a layer, from back to front, with their place in it. */
export function stack(layer: ViewNode, boxes: LaidOut): PlacedView[] {
  const views: PlacedView[] = [];
  const collect = (parent: ViewNode, x: number, y: number) => {
    for (const node of parent.children) {
      const box = boxes.get(node.tag);
      if (!box || node.props.display === 'none') continue;
      const placed = { node, box, layer: formsLayer(node), x: x + box.x, y: y + box.y };
      if (placed.layer || isDrawn(node)) views.push(placed);
      if (!placed.layer) collect(node, placed.x, placed.y);
    }
  };
  collect(layer, 0, 0);
  const order = ({ node: { props }, layer: own }: PlacedView) =>
    own && props.position !== 'static' ? (props.zIndex ?? 0) : 0;
  const height = ({ node: { props } }: PlacedView) => props.elevation ?? 0;
  return views.sort((a, b) => height(a) - height(b) || order(a) - order(b));
}
