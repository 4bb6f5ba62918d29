/*
 * Keeps a picture's zoom in three layers: a committed transform, the pinch in progress and the
 * one-finger pan in progress. The gestures and the returned worklets write these as shared values,
 * and a derived value merges them into the transform the caller gets. When a pinch ends or the
 * caller commits, the live layers are folded into the committed one and reset. For a pan the
 * caller runs begin first, then follow and move in turn, then commit.
 */
import {usePinchGesture, useTapGesture} from 'react-native-gesture-handler'
import {
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import {
  doubleTapZoom,
  getExtraTranslationToStayInBounds,
  maxZoom,
  type SafeArea,
  type Size,
} from './geometry'
import {
  createTransform,
  type ImageTransform,
  prependPan,
  prependPinch,
  prependTransform,
} from './transform'

const NOWHERE = {x: 0, y: 0}
type Point = typeof NOWHERE

interface Pinch {
  scale: number
  origin: Point
  translation: Point
}

const gently = {overshootClamping: true}

/** How large a picture is shown, and which part of it: two fingers and a double tap, and one finger that moves it. */
export function useZoom(area: SafeArea, dimensions: SharedValue<Size>) {
  const committedTransform = useSharedValue<ImageTransform>({scale: 1, x: 0, y: 0})
  const panTranslation = useSharedValue(NOWHERE)
  /** How far the finger has gone, and how much of that a pinch has made final on its way. */
  const finger = useSharedValue(NOWHERE)
  const settled = useSharedValue(NOWHERE)
  const pinch = useSharedValue({scale: 1, origin: NOWHERE, translation: NOWHERE})

  const live = (pan: Point, fingers: Pinch, committed: ImageTransform) => {
    'worklet'
    // The order counts: each step is put before those already there, so the committed state acts
    // first, then the pinch, then the pan.
    const transform = createTransform()
    prependPan(transform, pan)
    prependPinch(transform, fingers.scale, fingers.origin, fingers.translation)
    prependTransform(transform, committed)
    return transform
  }
  const missing = (transform: ImageTransform) => {
    'worklet'
    const {width, height} = dimensions.get()
    return getExtraTranslationToStayInBounds(transform, area, width / height)
  }
  const commit = () => {
    'worklet'
    committedTransform.set(live(panTranslation.get(), pinch.get(), committedTransform.get()))
    panTranslation.set(NOWHERE)
    pinch.set({scale: 1, origin: NOWHERE, translation: NOWHERE})
  }
  const animateTo = (next: ImageTransform) => {
    'worklet'
    committedTransform.set(withSpring(next, gently))
  }
  const isKnown = () => {
    'worklet'
    // A size of 0 by 0 would make the aspect ratio in `missing` NaN, so whoever needs the bounds
    // asks here first.
    return dimensions.get().width > 0
  }
  const fromCentre = (x: number, y: number) => {
    'worklet'
    return {x: x - area.x - area.width / 2, y: y - area.y - area.height / 2}
  }

  const pinching = usePinchGesture({
    onActivate: event => {
      'worklet'
      pinch.set({
        scale: 1,
        origin: fromCentre(event.focalX, event.focalY),
        translation: NOWHERE,
      })
    },
    onUpdate: event => {
      'worklet'
      if (!isKnown()) return
      const {scale: committed} = committedTransform.get()
      const most = maxZoom(dimensions.get().width, area.width)
      // Keeps the total between 1 and `most`. With 2 committed and a `most` of 4, the factor stays
      // between 0.5 and 2, so fingers that report 3 give 2.
      const scale = Math.min(Math.max(event.scale, 1 / committed), most / committed)
      const next = {scale, origin: pinch.get().origin, translation: NOWHERE}
      // The bounds are measured with no translation in the pinch, so corrections do not pile up
      // from one update to the next.
      const extra = missing(live(panTranslation.get(), next, committedTransform.get()))
      pinch.set({...next, translation: extra})
    },
    onFinalize: () => {
      'worklet'
      commit()
      // The finger's path so far is now part of the committed transform. If it stood at 30 here
      // and goes on to 45, `move` starts from 15; without this it would count the first 30 twice.
      settled.set(finger.get())
    },
  })

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 12,
    onActivate: event => {
      'worklet'
      if (!isKnown()) return
      // Any committed scale but 1 counts as zoomed, so a double tap after a pinch goes back
      // instead of further in.
      if (committedTransform.get().scale !== 1) return animateTo(createTransform())
      const scale = doubleTapZoom(dimensions.get(), area)
      const origin = fromCentre(event.absoluteX, event.absoluteY)
      const zoomed = createTransform()
      prependPinch(zoomed, scale, origin, NOWHERE)
      const extra = missing(zoomed)
      animateTo({scale, x: zoomed.x + extra.x, y: zoomed.y + extra.y})
    },
  })
  // Only values that are named here are followed.
  const transform = useDerivedValue(() =>
    live(panTranslation.get(), pinch.get(), committedTransform.get()),
  )
  return {
    transform,
    pinching,
    doubleTap,
    commit,
    isZoomed: () => {
      'worklet'
      return committedTransform.get().scale > 1 || pinch.get().scale > 1
    },
    /** Where the one finger is by now, from where it began. */
    follow: (moved: Point) => {
      'worklet'
      finger.set(moved)
    },
    begin: () => {
      'worklet'
      finger.set(NOWHERE)
      settled.set(NOWHERE)
    },
    /** The picture goes with that finger, as far as there is more of it. */
    move: () => {
      'worklet'
      if (!isKnown()) return
      const x = finger.get().x - settled.get().x
      const y = finger.get().y - settled.get().y
      const extra = missing(live({x, y}, pinch.get(), committedTransform.get()))
      panTranslation.set({x: x + extra.x, y: y + extra.y})
    },
  }
}
