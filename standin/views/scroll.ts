import type {Behaviour, Fabric} from './fabric'
import type {Node} from './nodes'

const BY_HAND = [
  'ScrollBeginDrag',
  'Scroll',
  'ScrollEndDrag',
  'MomentumScrollBegin',
  'MomentumScrollEnd',
]
/** No finger drags where the app itself turns a list. */
const BY_ITSELF = BY_HAND.filter(name => !name.endsWith('Drag'))

export const isScrolling = ({name}: Node) => name.endsWith('ScrollView')

/** Turns a list to a place, as a finger does that lets go there. */
export function scrollTo(fabric: Fabric, node: Node, to: {x: number; y: number}, events = BY_HAND) {
  const view = fabric.layout.frameOf(node.tag)
  const [content] = node.children.map(child => fabric.layout.frameOf(child.tag))
  if (!view || !content) return
  const within = (value: number, most: number) => Math.max(0, Math.min(value, most))
  const contentOffset = {
    x: within(to.x, content.width - view.width),
    y: within(to.y, content.height - view.height),
  }
  fabric.scrolled.set(node.tag, contentOffset)
  const event = {
    contentOffset,
    contentInset: {top: 0, right: 0, bottom: 0, left: 0},
    contentSize: {width: content.width, height: content.height},
    layoutMeasurement: {width: view.width, height: view.height},
    velocity: {x: 0, y: 0},
    // A list that the app itself turns takes no press from the finger on it.
    responderIgnoreScroll: true,
  }
  for (const name of events) fabric.tell(node, `top${name}`, event)
}

/** Turns all lists around a view so that it comes to their middle. */
export function reveal(fabric: Fabric, node: Node) {
  const {layout, scrolled} = fabric
  for (let tag = layout.parentOf(node.tag); tag !== undefined; tag = layout.parentOf(tag)) {
    const list = layout.nodeOf(tag)
    const [own, around] = [fabric.placeOf(node), list && fabric.placeOf(list)]
    if (!list || !own || !around || !isScrolling(list)) continue
    const {x, y} = scrolled.get(tag) ?? {x: 0, y: 0}
    scrollTo(fabric, list, {
      x: x + own.x + own.width / 2 - around.x - around.width / 2,
      y: y + own.y + own.height / 2 - around.y - around.height / 2,
    })
  }
}

export const scrolling = (fabric: Fabric): Behaviour => ({
  command(node, name, [x = 0, y = 0]) {
    if (name === 'scrollTo') scrollTo(fabric, node, {x, y}, BY_ITSELF)
    if (name === 'scrollToEnd') {
      scrollTo(fabric, node, {x: 0, y: Number.POSITIVE_INFINITY}, BY_ITSELF)
    }
  },
})
