import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import {createStore} from '@/base/store'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {onBackButton} from '@/platform/back-button'

/**
 * Who asks a layer to go: the back button; a link in the app, from which one comes back ("step"); a link or
 * notification from outside; another account.
 */
export type LeaveReason = 'back' | 'step' | 'link' | 'account'

/** Asks a layer to go. False: it stays. "asks": people are asked first, and `then` follows once it has gone. */
// biome-ignore lint/suspicious/noConfusingVoidType: most have nothing to answer
export type Leave = (why: LeaveReason, then?: () => void) => boolean | 'asks' | void

/** A layer as those know it that are drawn in it. */
interface Place {
  within: Place | null
}

interface Layer {
  place: Place
  /** For who wants away only what lies over it. */
  name?: string
  /** Opened later, it lies higher. */
  order: number
  /** The screen reader finds nothing behind it. */
  covers: boolean
  /** Nothing behind it can be seen. */
  fills: boolean
  /** The layer is drawn in a screen, which has layers of its own. */
  isWithinScreen: boolean
  leave: Leave
}

/** Alerts and notices stay above every layer, whenever they came. Toasts lie higher still. */
const ABOVE = 1_000_000
export const TOPMOST = 2 * ABOVE

/** Everything that is open over the screens, the lowest first. */
const layers = createStore<readonly Layer[]>([])
let opened = 0

const LayerContext = createContext<Place | null>(null)
LayerContext.displayName = 'Layer'
export const LayerProvider = LayerContext.Provider

const WithinScreen = createContext(false)
WithinScreen.displayName = 'LayersWithinScreen'
/** Round a screen that draws its layers itself: they cover what else it draws, and not the screens as such. */
export const LayersWithinScreen = WithinScreen.Provider

/** Closes the topmost layer. Tells whether there was one, and it went. */
export function closeTopLayer(): boolean {
  const top = layers.get().at(-1)
  return top !== undefined && top.leave('back') !== false
}

/**
 * Closes everything but what waits for an answer above all layers, the topmost first; with `over`, only what
 * lies over the layer of that name. Where one asks people first, the rest waits with `then`, and it tells false.
 */
export function closeLayers(
  why: Exclude<LeaveReason, 'back'>,
  over?: string,
  then?: () => void,
): boolean {
  const all = layers.get()
  const lowest = over ? all.findIndex(({name}) => name === over) + 1 : 0
  for (const {order, leave} of all.slice(lowest).reverse())
    if (order < ABOVE && leave(why, then) === 'asks') return false
  return true
}

interface BackListener {
  place: Place | null
  act: () => boolean
}
const backListeners: BackListener[] = []
let last: (() => boolean) | undefined

/** The topmost layer alone is asked: first what listens in it, then the layer itself. */
function pressBack(): boolean {
  const top = layers.get().at(-1)
  const place = top?.place ?? null
  const inFront = backListeners.filter(listener => listener.place === place).reverse()
  if (inFront.some(({act}) => act())) return true
  if (!top) return last?.() ?? false
  top.leave('back')
  return true
}

let stopListening: (() => void) | undefined

/** The phone asks its newest listener first, and navigators have one, too: this one stays the newest. */
function listen() {
  stopListening?.()
  stopListening = onBackButton(pressBack)
}

/** The back button's last resort, when no layer is open and no screen takes the press. */
export function setLastBack(act: () => boolean) {
  last = act
  listen()
  return () => {
    if (last === act) last = undefined
  }
}

/**
 * While `isOn`, the back button does this, and nothing else, as long as the layer is in front in which
 * the view stands; outside of any, as long as none is open.
 */
export function useBackButton(act: () => void, isOn = true) {
  const place = useContext(LayerContext)
  const back = useEffectEvent(act)
  useEffect(() => {
    if (!isOn) return
    const listener: BackListener = {
      place,
      act() {
        back()
        return true
      },
    }
    backListeners.push(listener)
    listen()
    return () => void backListeners.splice(backListeners.indexOf(listener), 1)
  }, [isOn, place])
}

const isIn = (place: Place | null, outer: Place): boolean =>
  place !== null && (place === outer || isIn(place.within, outer))

const covering = () => layers.get().findLast(({covers}) => covers)

/** Whether a layer lies over the screens, for an answer whose page may have gone. */
export const isCoveredNow = () => covering() !== undefined

/** A layer's height among the others. What opens anew while it is leaving comes to the front again. */
function useOrder(isOpen: boolean, above = false) {
  const next = () => ++opened + (above ? ABOVE : 0)
  const [now, setNow] = useState(() => ({isOpen, order: next()}))
  if (now.isOpen !== isOpen) setNow({isOpen, order: isOpen ? next() : now.order})
  return now.order
}

interface Options {
  name?: string
  isOpen?: boolean
  leave: Leave
  covers?: boolean
  /** Nothing behind it can be seen: what plays there stops. */
  fills?: boolean
  /** The layer stays above all others, whatever is opened after it. */
  above?: boolean
}

/** A layer that need not know what covers it: it isn't drawn anew as others come and go. */
export function useLayerPlace({
  name,
  isOpen = true,
  leave,
  covers = true,
  fills = false,
  above = false,
}: Options) {
  const within = useContext(LayerContext)
  const isWithinScreen = useContext(WithinScreen)
  const [place] = useState<Place>(() => ({within}))
  const order = useOrder(isOpen, above)
  const asked = useEffectEvent(leave)
  useLayoutEffect(() => {
    if (!isOpen) return
    const layer: Layer = {
      place,
      name,
      order,
      covers,
      fills,
      isWithinScreen,
      leave: (why, then) => asked(why, then),
    }
    layers.set(all => [...all, layer].sort((one, other) => one.order - other.order))
    listen()
    const isInTheWay = covers || fills
    if (isInTheWay) catchTapsUntilRest()
    return () => {
      layers.set(all => all.filter(other => other !== layer))
      if (isInTheWay) catchSecondTap()
    }
  }, [isOpen, place, name, order, covers, fills, isWithinScreen])
  return {place, order}
}

/**
 * Puts what a view draws over the screens on the one stack: it lies above everything that was opened
 * before it, and the back button and the screen reader are its own while it is the topmost.
 */
export function useLayer(options: Options) {
  const {place, order} = useLayerPlace(options)
  const isCovered = layers.useValue(() => {
    const top = covering()
    return top !== undefined && !isIn(top.place, place)
  })
  return {place, order, isCovered}
}

/** Whether a layer lies over what the view around draws. */
export function useIsBehind(): boolean {
  const place = useContext(LayerContext)
  const isWithinScreen = useContext(WithinScreen)
  return layers.useValue(() => {
    const top = covering()
    if (!top || top.place === place) return false
    return isWithinScreen || !top.isWithinScreen
  })
}

/** Whether a layer that fills the screen hides what the view around draws. */
export function useIsHidden(): boolean {
  const place = useContext(LayerContext)
  return layers.useValue(all => {
    const own = all.findIndex(layer => layer.place === place)
    return all.some(({fills}, at) => fills && at > own)
  })
}

/** Whether what lies in front of the screens is a panel, and no whole page. */
export const useIsUnderPanel = () =>
  layers.useValue(() => {
    const top = covering()
    return !!top && !top.fills && !top.isWithinScreen
  })

/** A finger that comes down so soon after it did belongs to a double tap. */
const DOUBLE_TAP_MS = 400
/** Nobody has seen something new and pressed it any sooner. */
const SEEN_MS = 300
/** A layer that opens has come up by then, and stood still for a moment. */
const AT_REST_MS = 450
/** The phone may set its clock meanwhile: this one only goes on. */
const now = () => Math.round(performance.now())

/** A place in the window. */
export interface Spot {
  x: number
  y: number
}
/** Where and when a finger last came down. */
const touched = createStore({x: 0, y: 0, at: Number.NEGATIVE_INFINITY}, 'always')

interface Touch {
  nativeEvent: {pageX: number; pageY: number}
}

/** A finger has come down, wherever that was. It goes on to whatever lies there. */
export function noteTouch({nativeEvent: {pageX, pageY}}: Touch) {
  touched.set({x: pageX, y: pageY, at: now()})
  return false
}

export const useOnTouch = (listener: () => void) =>
  useEffect(() => touched.subscribe(listener), [listener])

/** Until when a finger could only hit what it never chose, wherever it comes down. */
const moving = createStore(0)
const holdTaps = (end: number) => {
  if (end > Math.max(now(), moving.get())) moving.set(end)
}

/** Until when a finger that comes down where it did before means what was there then. */
const second = createStore({x: 0, y: 0, end: 0})

/**
 * For a tap that takes away what it hit: another screen comes, a panel goes. Its second tap comes to the same spot,
 * with an answer perhaps long after the first. Who presses anything else has chosen it.
 */
export function catchSecondTap() {
  const {x, y, at} = touched.get()
  second.set({x, y, end: Math.max(at + DOUBLE_TAP_MS, now() + SEEN_MS)})
}

/**
 * For a button that may go with its own tap, as a row does that was answered: the next row's stands there then.
 * Gives what its `onPressIn` calls.
 */
export function useCatchesTapOnLeaving() {
  const place = useContext(LayerContext)
  const pressed = useRef<Spot>(undefined)
  useLayoutEffect(
    () => () => {
      // What closed before has let people see for a while what lies behind it.
      const isInSight = !place || layers.get().some(layer => layer.place === place)
      if (isInSight && pressed.current === touched.get()) catchSecondTap()
    },
    [place],
  )
  return () => {
    pressed.current = touched.get()
  }
}

/** For what comes to lie under the finger by itself, where no layer opens with it. */
export const catchTapsUntilRest = () => holdTaps(now() + AT_REST_MS)

/**
 * The same for a part of a screen: false for a moment after `what` stands there has changed. Each `List` asks for its
 * rows, `AtRest` for whatever it is put round.
 */
export const useIsAtRest = (what: unknown) => useDebouncedValue(what, SEEN_MS) === what

function useIsBefore(end: number) {
  const [passed, setPassed] = useState(0)
  useEffect(() => {
    const timer = setTimeout(setPassed, end - now(), end)
    return () => clearTimeout(timer)
  }, [end])
  return end > passed
}

/**
 * Where a tap counts for nothing: anywhere until a layer that opens is at rest; and after a tap that closed one, or
 * what is like one, at its spot until the second of two quick taps must have come. Keys and screen readers press
 * meanwhile.
 */
export function useCatchesTap(): 'anywhere' | Spot | undefined {
  const end = moving.useValue()
  const spot = second.useValue()
  const isMoving = useIsBefore(end)
  const isSecond = useIsBefore(spot.end)
  return isMoving ? 'anywhere' : isSecond ? spot : undefined
}

/** For what belongs to the layer in front, but is drawn elsewhere: it lies over it, and closes with nothing. */
export function useInFront(isShown: boolean, above: boolean) {
  const order = useOrder(isShown, above)
  const isCovered = layers.useValue(() => (covering()?.order ?? 0) > order)
  return {order, isCovered}
}
