/*
 * Answers React Native's questions about views and events through functions handed to
 * engine.define. Two lists of event names become lookup tables when the module loads, and the
 * answers share them. What a view takes is looked up in the specs at each question.
 */
import type {Engine} from '../engine/engine'
import type {ViewSpecs} from '../specs/views'

const BUBBLING = ['Change', 'Select', 'TouchStart', 'TouchMove', 'TouchEnd', 'TouchCancel']
const DIRECT = [
  'ContentSizeChange',
  'Layout',
  'LoadingError',
  'LoadingFinish',
  'LoadingStart',
  'SelectionChange',
  'Message',
  'ScrollBeginDrag',
  'ScrollEndDrag',
  'Scroll',
  'MomentumScrollBegin',
  'MomentumScrollEnd',
]
/**
 * Scroll in DIRECT gives the key topScroll with the registration name onScroll; Fabric.tell is
 * given types with the same prefix.
 */
const events = <Event>(names: string[], of: (name: string) => Event) =>
  Object.fromEntries(names.map(name => [`top${name}`, of(name)]))
const BUBBLING_TYPES = events(BUBBLING, name => ({
  phasedRegistrationNames: {bubbled: `on${name}`, captured: `on${name}Capture`},
}))
const DIRECT_TYPES = events(DIRECT, name => ({registrationName: `on${name}`}))

/** For views that only their library's Java describes, the app asks the phone what they take. */
export function describeViews(engine: Engine, specs: ViewSpecs) {
  const describe = (view: string) => {
    const props = specs.get(view)
    // A view that the specs don't know gets null rather than an empty list of props.
    return props ? {NativeProps: Object.fromEntries(props)} : null
  }
  engine.define({
    RN$LegacyInterop_UIManager_getConstants: () => ({
      genericBubblingEventTypes: BUBBLING_TYPES,
      genericDirectEventTypes: DIRECT_TYPES,
    }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: describe,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({
      bubblingEventTypes: BUBBLING_TYPES,
      directEventTypes: DIRECT_TYPES,
    }),
  })
}
