import type {Fabric} from '../views/fabric'
import type {Node} from '../views/nodes'

/** A finger on a view, and off again. */
export async function press(fabric: Fabric, node: Node, heldMs = 60) {
  const place = fabric.placeOf(node)
  if (!place) throw new Error('The view is not there')
  const pageX = place.x + place.width / 2
  const pageY = place.y + place.height / 2
  const touch = () => ({
    identifier: 0,
    target: node.tag,
    ...{pageX, pageY, screenX: pageX, screenY: pageY},
    locationX: place.width / 2,
    locationY: place.height / 2,
    timestamp: performance.now(),
    force: 1,
  })
  const down = touch()
  const at = (now: object, touches: object[]) => ({
    ...now,
    touches,
    changedTouches: [now],
    targetTouches: touches,
  })
  fabric.tell(node, 'topTouchStart', at(down, [down]), true)
  await new Promise(done => setTimeout(done, heldMs))
  fabric.tell(fabric.current(node) ?? node, 'topTouchEnd', at(touch(), []), true)
}
