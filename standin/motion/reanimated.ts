import {readFileSync} from 'node:fs'
import {join} from 'node:path'
import type {Engine} from '../engine/engine'
import type {Any} from '../engine/realm'
import {type Fabric, WINDOW} from '../views/fabric'
import type {Frame} from '../views/layout'
import type {Worklets} from './worklets'

const FLAGS = 'node_modules/react-native-reanimated/src/featureFlags/staticFlags.json'

interface Surroundings {
  root: string
  isCalm?: boolean
}

/** Animations that run beside React: they set properties of views, and hear events on the UI thread. */
export function reanimated(
  engine: Engine,
  fabric: Fabric,
  worklets: Worklets,
  {root, isCalm = false}: Surroundings,
) {
  const flags = JSON.parse(readFileSync(join(root, FLAGS), 'utf8'))
  const proxy = {
    ...events(fabric, worklets),
    ...comings(fabric, worklets),
    ...styles(),
    getViewProp: (_node: Any, _name: string, done: Any) => done?.('error: unknown'),
    registerSensor: () => -1,
    unregisterSensor: () => undefined,
    getStaticFeatureFlag: (name: string) => !!flags[name],
    setDynamicFeatureFlag: () => undefined,
    subscribeForKeyboardEvents: () => -1,
    unsubscribeFromKeyboardEvents: () => undefined,
    setViewStyle: (tag: number, style: Any) => fabric.animate(tag, style),
  }
  return {
    installTurboModule: () => {
      engine.define({__reanimatedModuleProxy: proxy, _REANIMATED_IS_REDUCED_MOTION: isCalm})
      for (const [name, value] of Object.entries(onThread(fabric))) {
        worklets.ui.global[name] = worklets.ui.native(value)
      }
      return true
    },
  }
}

interface Handler {
  run: Any
  event: string
  tag: number
}

/** What happens to a view is told on the UI thread before React hears of it. */
function events(fabric: Fabric, worklets: Worklets) {
  const handlers = new Map<number, Handler>()
  let next = 1
  fabric.onEvent = (node, type, event) => {
    const name = type.replace(/^top/, 'on')
    for (const {run, event: wanted, tag} of handlers.values()) {
      if (wanted !== name || (tag !== -1 && tag !== node.tag)) continue
      worklets.run(run, performance.now(), {...event, eventName: name})
    }
  }
  return {
    registerEventHandler: (run: Any, event: string, tag: number) => {
      handlers.set(next, {run: worklets.carried(run), event, tag})
      return next++
    },
    unregisterEventHandler: (id: number) => void handlers.delete(id),
  }
}

const valuesOf = (word: string, {x, y, width, height}: Frame) => ({
  [`${word}OriginX`]: x,
  [`${word}OriginY`]: y,
  [`${word}GlobalOriginX`]: x,
  [`${word}GlobalOriginY`]: y,
  [`${word}Width`]: width,
  [`${word}Height`]: height,
})

/** Views that come, go and move by an animation: its function runs on the UI thread. */
function comings(fabric: Fabric, worklets: Worklets) {
  const configs = new Map<string, Any>()
  const start = (tag: number, type: number, id: unknown, from?: Frame, to?: Frame) => {
    const config = configs.get(`${type} ${id}`)
    if (!config) return
    const values = {...(from && valuesOf('current', from)), ...(to && valuesOf('target', to))}
    worklets.onThread(() => {
      const {ui} = worklets
      const all = {...values, windowWidth: WINDOW.width, windowHeight: WINDOW.height}
      ui.global.LayoutAnimationsManager.start(tag, type, ui.give(all), config.in(ui))
    })
  }
  fabric.onChange = {
    mounted: ({tag, props}) => start(tag, 1, props.nativeID, undefined, fabric.layout.frameOf(tag)),
    removed: ({tag}) => start(tag, 2, tag, fabric.layout.frameOf(tag)),
    moved: ({tag}, before, now) => start(tag, 3, tag, before, now),
  }
  return {
    configureLayoutAnimationBatch: (list: Any) => {
      for (const {viewTag, type, config} of list)
        configs.set(`${type} ${viewTag}`, config && worklets.carried(config))
    },
    setShouldAnimateExitingForTag: () => undefined,
  }
}

/** Animations that are written as styles are taken, and none runs. */
const styles = () => ({
  setCSSEventHandler: () => undefined,
  markNodeAsRemovable: () => undefined,
  unmarkNodeAsRemovable: () => undefined,
  registerCSSKeyframes: () => undefined,
  unregisterCSSKeyframes: () => undefined,
  applyCSSAnimations: () => undefined,
  unregisterCSSAnimations: () => undefined,
  runCSSTransition: () => undefined,
  unregisterCSSTransition: () => undefined,
  getSettledUpdates: () => [],
  registerPseudoStyles: () => undefined,
  unregisterPseudoStyles: () => undefined,
})

/** What worklets call by themselves. */
const onThread = (fabric: Fabric) => ({
  _updateProps: (list: Any) => {
    for (const {shadowNodeWrapper, updates} of list) {
      fabric.animate(fabric.nodeIn(shadowNodeWrapper).tag, updates)
    }
  },
  _measure: (wrapper: Any) => {
    const node = fabric.nodeIn(wrapper)
    const [place, own] = [fabric.placeOf(node), fabric.layout.frameOf(node.tag)]
    return place && own ? {...own, pageX: place.x, pageY: place.y} : null
  },
  _dispatchCommand: (wrapper: Any, name: string, args: Any) =>
    fabric.command(fabric.nodeIn(wrapper), name, args),
  _getAnimationTimestamp: () => performance.now(),
  _notifyAboutProgress: (tag: number, style: Any) => fabric.checkStyle(tag, style),
  _notifyAboutEnd: () => undefined,
  _setGestureState: () => undefined,
  _obtainProp: () => '',
  _maybeFlushUIUpdatesQueue: () => undefined,
})
