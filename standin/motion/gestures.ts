/*
 * Plays the path of one finger over a view and reports it to the gesture handlers attached there.
 * The library registers handlers by tag through module; drag picks those that the node names in
 * handlerTags and are not disabled, then sends them touches, state changes and movements through
 * the fabric. All positions derive from the view's frame, measured once at the start of the drag.
 */
import type {Any} from '../engine/realm'
import type {Given} from '../modules/modules'
import type {Fabric} from '../views/fabric'
import type {Frame} from '../views/layout'
import type {Node} from '../views/nodes'
import type {Worklets} from './worklets'

const [BEGAN, ACTIVE, END] = [2, 4, 5]
const [DOWN, MOVE, UP] = [1, 2, 3]
const STEPS = 5
/**
 * With five steps, a drag takes at least 80 ms.
 */
const WAIT_MS = 16

interface Point {
  x: number
  y: number
}

/** Gestures that the phone recognizes by itself, and what their library is told of them. */
export class Gestures {
  private readonly handlers = new Map<number, {type: string; config: Any}>()

  constructor(
    private readonly fabric: Fabric,
    private readonly worklets: Worklets,
  ) {}

  readonly module: Given = {
    installUIRuntimeBindings: () => {
      const {ui} = this.worklets
      ui.global._setGestureStateSync = ui.native(() => undefined)
      // The app's engine gets the asynchronous function and the UI realm the synchronous one. Both
      // do nothing, since drag alone decides the states.
      this.fabric.engine.define({_setGestureStateAsync: () => undefined, _RNGH_MODULE_ID: 1})
      return true
    },
    createGestureHandler: (type: string, tag: number, config: Any) =>
      void this.handlers.set(tag, {type, config}),
    // Set starts from an empty config and so drops earlier settings, while update keeps those that
    // the new config doesn't name.
    setGestureHandlerConfig: (tag: number, config: Any) => this.configure(tag, config, {}),
    updateGestureHandlerConfig: (tag: number, config: Any) =>
      this.configure(tag, config, this.handlers.get(tag)?.config),
    dropGestureHandler: (tag: number) => void this.handlers.delete(tag),
  }

  private configure(tag: number, config: Any, before: Any) {
    const handler = this.handlers.get(tag)
    // A tag that was never created, or was dropped, is ignored.
    if (handler) handler.config = {...before, ...config}
  }

  /** A finger that moves over a view, or rests on it when it goes nowhere. Answers how many gestures heard of it. */
  async drag(node: Node, by: Point) {
    const place = this.fabric.placeOf(node)
    const heard = place ? this.listening(node) : []
    // Without a place on the screen or a willing handler, nothing is sent at all.
    if (!place || !heard.length) return 0
    const at = (share: number) => whereabouts(place, by, share)
    const tell = (kind: string, event: Record<string, unknown>) => {
      for (const {tag, config} of heard) {
        const whom = config.dispatchesReanimatedEvents ? 'Reanimated' : ''
        // Looked up for each event, because the app may render again between two steps. If the
        // view has gone, the event is left out, but the handler still counts in the answer.
        const view = this.fabric.current(node)
        const type = `topGestureHandler${whom}${kind}`
        if (view) this.fabric.tell(view, type, {handlerTag: tag, ...event})
      }
    }
    const turn = (oldState: number, state: number, share: number) =>
      tell('StateChange', {oldState, state, handlerData: at(share)})
    const touch = (eventType: number, share: number) =>
      tell('TouchEvent', touchAt(at(share), eventType))
    // The finger lands before the states change, and each change names the state before it: 0,
    // BEGAN, ACTIVE and, after the last move, END.
    touch(DOWN, 0)
    turn(0, BEGAN, 0)
    turn(BEGAN, ACTIVE, 0)
    // Starts at 1 because the touch at share 0 was already sent. A drag of 100 across reports 20,
    // 40, 60, 80 and 100.
    for (let step = 1; step <= STEPS; step++) {
      await new Promise(done => setTimeout(done, WAIT_MS))
      touch(MOVE, step / STEPS)
      tell('Event', {state: ACTIVE, handlerData: at(step / STEPS)})
    }
    touch(UP, 1)
    turn(ACTIVE, END, 1)
    return heard.length
  }

  private listening({props}: Node) {
    const tags: number[] = [...(props.handlerTags ?? [])]
    return tags.flatMap(tag => {
      const handler = this.handlers.get(tag)
      // A handler that says nothing about enabled counts as enabled.
      return handler && handler.config.enabled !== false ? [{tag, ...handler}] : []
    })
  }
}

/** What each kind of gesture may want to know, `share` of the way along. */
function whereabouts(place: Frame, by: Point, share: number) {
  // The path starts in the middle of the view. In a view 200 wide, a drag of 50 has x at 120 and a
  // translation of 20 when the share is 0.4.
  const [x, y] = [place.width / 2 + by.x * share, place.height / 2 + by.y * share]
  // One answer serves all kinds of gesture, so a plain drag also scales from 1 to 1.5 and turns
  // from 0 to 1 on its way. The velocity is the whole distance and stays the same throughout.
  return {
    x,
    y,
    absoluteX: place.x + x,
    absoluteY: place.y + y,
    translationX: by.x * share,
    translationY: by.y * share,
    velocityX: by.x,
    velocityY: by.y,
    focalX: x,
    focalY: y,
    anchorX: x,
    anchorY: y,
    scale: 1 + share / 2,
    velocity: 1,
    rotation: share,
    numberOfPointers: 1,
    pointerType: 0,
    duration: 600,
    pointerInside: true,
  }
}

function touchAt({x, y, absoluteX, absoluteY}: ReturnType<typeof whereabouts>, eventType: number) {
  // There is a single finger, so the list of all touches and that of changed ones hold the same
  // entry.
  const one = {id: 0, x, y, absoluteX, absoluteY}
  return {
    state: BEGAN,
    eventType,
    numberOfTouches: 1,
    allTouches: [one],
    changedTouches: [one],
    pointerType: 0,
  }
}
