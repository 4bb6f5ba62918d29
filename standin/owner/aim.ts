import type {Any} from '../engine/realm'
import type {Fabric} from '../views/fabric'
import {all, type Node} from '../views/nodes'
import {moveOf} from '../views/transform'

interface Point {
  x: number
  y: number
}

const isDialog = ({name}: Node) => /^(RCT)?ModalHostView$/.test(name)

/** Views that only give others their place are left out on the phone: no touch stops at them. */
function isThere(props: Record<string, Any>) {
  const {opacity = 1, zIndex, position, overflow = 'visible'} = props
  if (props.collapsable === false || props.nativeID || props.accessible || props.testID) return true
  if (opacity !== 1 || props.transform || overflow !== 'visible') return true
  if (zIndex !== undefined && zIndex !== null && position !== 'static') return true
  if (props.pointerEvents === 'none' || props.focusable) return true
  return Object.keys(props).some(
    name =>
      props[name] !== null &&
      /^(backgroundColor|border.*(Width|Color)|elevation|boxShadow|shadowColor|on(Touch|Click|Pointer|Responder|Start|Move).*)$/.test(
        name,
      ),
  )
}

/** The place in a view's own measures, before it was moved or made larger. */
function before(
  {x, y}: Point,
  transform: Any,
  size: {width: number; height: number},
): Point | undefined {
  const move = moveOf(transform, size)
  if (!move.wide || !move.high) return
  const [middle, centre] = [size.width / 2, size.height / 2]
  return {
    x: middle + (x - middle - move.x) / move.wide,
    y: centre + (y - centre - move.y) / move.high,
  }
}

/** A finger may miss a view by as much as the view allows. */
function isWithin({x, y}: Point, size: {width: number; height: number}, slop: Any) {
  const by = (side: string) => (typeof slop === 'number' ? slop : (slop?.[side] ?? 0))
  return (
    x >= -by('left') &&
    y >= -by('top') &&
    x < size.width + by('right') &&
    y < size.height + by('bottom')
  )
}

/** Which view a finger reaches at a place of the window. */
export function aim(fabric: Fabric, at: Point): Node | undefined {
  const propsOf = (node: Node) => fabric.layout.propsOf(node)
  /** What only listens for gestures stands where the view within wants to. */
  const orderOf = (node: Node): number => {
    const isAround = node.name === 'RNGestureHandlerDetector' && node.children.length === 1
    return isAround ? orderOf(node.children[0]) : Number(propsOf(node).zIndex ?? 0)
  }

  function within(node: Node, point: Point, isDialogRoot = false): Node | undefined {
    const frame = fabric.layout.frameOf(node.tag)
    const props = propsOf(node)
    const {pointerEvents = 'auto'} = props
    if (!frame || props.display === 'none' || pointerEvents === 'none') return
    if (isDialog(node) && !isDialogRoot) return
    const isIn = isWithin(point, frame, props.hitSlop)
    const isCut =
      /ScrollView$|^RNSVGSvgView/.test(node.name) || /hidden|scroll/.test(props.overflow ?? '')
    if (!isIn && isCut) return
    if (pointerEvents !== 'box-only' && !/Text$/.test(node.name)) {
      const moved = fabric.scrolled.get(node.tag) ?? {x: 0, y: 0}
      const children = node.children.map((child, index) => ({child, index, order: orderOf(child)}))
      children.sort((one, other) => other.order - one.order || other.index - one.index)
      for (const {child} of children) {
        const place = fabric.layout.frameOf(child.tag)
        if (!place) continue
        const inside = {x: point.x + moved.x - place.x, y: point.y + moved.y - place.y}
        const own = before(inside, propsOf(child).transform, place)
        const found = own && within(child, own)
        if (found) return found
      }
    }
    if (isIn && pointerEvents !== 'box-none' && (node.name !== 'RCTView' || isThere(props)))
      return node
  }

  const dialogs = [...fabric.views()].filter(isDialog)
  for (const root of [...dialogs.reverse(), ...fabric.roots.reverse()]) {
    const found = within(root, at, true)
    if (found) return found
  }
}

/** What lies behind the screen is not, and what opens over it is. */
export function isInReach(fabric: Fabric, view: Node) {
  const place = fabric.placeOf(view)
  if (!place) return false
  const {x, y, width, height} = place
  const touched = aim(fabric, {x: x + width / 2, y: y + height / 2})
  return touched !== undefined && [...all(view)].some(({tag}) => tag === touched.tag)
}
