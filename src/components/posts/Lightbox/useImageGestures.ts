import {
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import {
  ReduceMotion,
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withDecay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {signOf} from '@/components/kit/along'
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

interface Options {
  area: SafeArea
  /** Of the picture that shows, in its own pixels; 0 until it is known. */
  dimensions: SharedValue<Size>
  openProgress: SharedValue<number>
  page: SharedValue<number>
  /** The row of pages, in pages, on its way between two of them. */
  row: SharedValue<number>
  last: number
  rtl: boolean
  onPage: (page: number) => void
  onTap: () => void
  onThrown: () => void
}

type Drag = 'none' | 'image' | 'page' | 'dismiss'

const THROWN = 200
const THROW_SPEED = 3500
const NOWHERE = {x: 0, y: 0}
type Point = typeof NOWHERE

interface Pinch {
  scale: number
  origin: Point
  translation: Point
}
const gently = {overshootClamping: true}

/** Everything that fingers do with the pictures. All of it runs on the UI thread. */
export function useImageGestures({
  area,
  dimensions,
  openProgress,
  page,
  row,
  last,
  rtl,
  onPage,
  onTap,
  onThrown,
}: Options) {
  const committedTransform = useSharedValue<ImageTransform>({scale: 1, x: 0, y: 0})
  const panTranslation = useSharedValue(NOWHERE)
  /** How far the finger has gone, and how much of that a pinch has made final on its way. */
  const finger = useSharedValue(NOWHERE)
  const settled = useSharedValue(NOWHERE)
  const pinch = useSharedValue({scale: 1, origin: NOWHERE, translation: NOWHERE})
  const dismissSwipeTranslateY = useSharedValue(0)
  const isFlyingAway = useSharedValue(false)
  const drag = useSharedValue<Drag>('none')

  const live = (pan: Point, fingers: Pinch, committed: ImageTransform) => {
    'worklet'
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
      const scale = Math.min(Math.max(event.scale, 1 / committed), most / committed)
      const next = {scale, origin: pinch.get().origin, translation: NOWHERE}
      const extra = missing(live(panTranslation.get(), next, committedTransform.get()))
      pinch.set({...next, translation: extra})
    },
    onFinalize: () => {
      'worklet'
      commit()
      settled.set(finger.get())
    },
  })

  const panning = usePanGesture({
    minDistance: 8,
    onActivate: () => {
      'worklet'
      finger.set(NOWHERE)
      settled.set(NOWHERE)
    },
    onUpdate: event => {
      'worklet'
      const {translationX, translationY, numberOfPointers} = event
      finger.set({x: translationX, y: translationY})
      if (drag.get() === 'none' && Math.hypot(translationX, translationY) > 1) {
        // Two fingers zoom: they neither turn the page nor throw the picture away.
        const isZoomed = committedTransform.get().scale > 1 || pinch.get().scale > 1
        if (isZoomed || numberOfPointers > 1) drag.set('image')
        else if (Math.abs(translationX) > Math.abs(translationY)) drag.set('page')
        else if (openProgress.get() === 1 && !isFlyingAway.get()) drag.set('dismiss')
      }
      switch (drag.get()) {
        case 'image': {
          if (!isKnown()) return
          const x = translationX - settled.get().x
          const y = translationY - settled.get().y
          const extra = missing(live({x, y}, pinch.get(), committedTransform.get()))
          panTranslation.set({x: x + extra.x, y: y + extra.y})
          return
        }
        case 'page': {
          const moved = (-translationX / area.width) * signOf(rtl)
          const to = page.get() + moved
          // Beyond the ends the row gives way less.
          const inside = Math.min(Math.max(to, 0), last)
          row.set(inside + (to - inside) * 0.3)
          return
        }
        case 'dismiss':
          dismissSwipeTranslateY.set(translationY)
      }
    },
    onDeactivate: event => {
      'worklet'
      const kind = drag.get()
      drag.set('none')
      if (kind === 'image') return commit()
      if (kind === 'page') {
        const flung = (-event.velocityX / area.width) * signOf(rtl) * 0.2
        const near = Math.round(row.get() + flung)
        const next = Math.min(Math.max(near, page.get() - 1, 0), page.get() + 1, last)
        row.set(withTiming(next, {duration: 200}))
        if (next === page.get()) return
        page.set(next)
        scheduleOnRN(onPage, next)
        return
      }
      if (kind !== 'dismiss') return
      const {velocityY} = event
      if (dismissSwipeTranslateY.get() === 0 && Math.abs(velocityY) <= THROWN) return
      if (Math.abs(velocityY) <= THROWN) {
        const back = {mass: 1, stiffness: 700, damping: 50, reduceMotion: ReduceMotion.Never}
        dismissSwipeTranslateY.set(withSpring(0, back))
        return
      }
      isFlyingAway.set(true)
      if (dismissSwipeTranslateY.get() === 0) dismissSwipeTranslateY.set(1)
      const velocity = velocityY * Math.max(THROW_SPEED / Math.abs(velocityY), 1)
      dismissSwipeTranslateY.set(
        withDecay({velocity, deceleration: 1, reduceMotion: ReduceMotion.Never}),
      )
      scheduleOnRN(onThrown)
    },
  })

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 12,
    onActivate: event => {
      'worklet'
      if (!isKnown()) return
      if (committedTransform.get().scale !== 1) return animateTo(createTransform())
      const scale = doubleTapZoom(dimensions.get(), area)
      const origin = fromCentre(event.absoluteX, event.absoluteY)
      const zoomed = createTransform()
      prependPinch(zoomed, scale, origin, NOWHERE)
      const extra = missing(zoomed)
      animateTo({scale, x: zoomed.x + extra.x, y: zoomed.y + extra.y})
    },
  })
  const tap = useTapGesture({
    requireToFail: doubleTap,
    maxDistance: 12,
    onActivate: () => {
      'worklet'
      scheduleOnRN(onTap)
    },
  })

  const gesture = useSimultaneousGestures(pinching, panning, doubleTap, tap)
  // Only values that are named here are followed.
  const transform = useDerivedValue(() =>
    live(panTranslation.get(), pinch.get(), committedTransform.get()),
  )
  return {gesture, transform, dismissSwipeTranslateY, isFlyingAway}
}
