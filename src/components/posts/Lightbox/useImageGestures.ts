/*
 * Turns pans, pinches and taps into the shared values that the pictures are drawn from. A pan is
 * given one purpose at its first clear movement, to move the picture, turn the page or dismiss,
 * and keeps it until the fingers lift. While it runs it writes positions; at its end it settles
 * them with an animation and tells React of a turned page or a throw. Zooming itself is left to
 * `useZoom`.
 */
import {usePanGesture, useSimultaneousGestures, useTapGesture} from 'react-native-gesture-handler'
import {
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withDecay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {signOf} from '@/components/kit/along'
import type {SafeArea, Size} from './geometry'
import {useZoom} from './useZoom'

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

/**
 * Speed that parts a throw from a drag, in points per second. Distance does not count: a long,
 * slow drag springs back.
 */
const THROWN = 200
const THROW_SPEED = 3500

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
  const zoom = useZoom(area, dimensions)
  const {doubleTap, commit, isZoomed, follow, begin, move} = zoom
  const dismissSwipeTranslateY = useSharedValue(0)
  const isFlyingAway = useSharedValue(false)
  const drag = useSharedValue<Drag>('none')

  const panning = usePanGesture({
    minDistance: 8,
    onActivate: () => {
      'worklet'
      begin()
    },
    onUpdate: event => {
      'worklet'
      const {translationX, translationY, numberOfPointers} = event
      follow({x: translationX, y: translationY})
      // The purpose is chosen once, so a drag that bends midway does not jump from turning pages
      // to dismissing. Dismissing also needs the opening to be complete.
      if (drag.get() === 'none' && Math.hypot(translationX, translationY) > 1) {
        // Two fingers zoom: they neither turn the page nor throw the picture away.
        if (isZoomed() || numberOfPointers > 1) drag.set('image')
        else if (Math.abs(translationX) > Math.abs(translationY)) drag.set('page')
        else if (openProgress.get() === 1 && !isFlyingAway.get()) drag.set('dismiss')
      }
      switch (drag.get()) {
        case 'image':
          return move()
        case 'page': {
          const moved = (-translationX / area.width) * signOf(rtl)
          const to = page.get() + moved
          // Beyond the ends the row gives way less.
          const inside = Math.min(Math.max(to, 0), last)
          // With an area 400 wide, pulling 200 beyond the first page gives -0.5, and the row moves
          // to -0.15.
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
        // A fling adds a fifth of a second of its speed: at 1000 points per second over a width of
        // 400 that is half a page, so a row at 0.2 goes on to 0.7 and rounds to 1.
        const flung = (-event.velocityX / area.width) * signOf(rtl) * 0.2
        const near = Math.round(row.get() + flung)
        // However hard the fling, it turns one page at most, as only direct neighbours are
        // mounted.
        const next = Math.min(Math.max(near, page.get() - 1, 0), page.get() + 1, last)
        row.set(withTiming(next, {duration: 200}))
        if (next === page.get()) return
        // Set here and not from React, so that a pan begun before the next render counts from the
        // new page.
        page.set(next)
        scheduleOnRN(onPage, next)
        return
      }
      if (kind !== 'dismiss') return
      const {velocityY} = event
      // Nothing has moved and nothing was thrown, so there is nothing to bring back.
      if (dismissSwipeTranslateY.get() === 0 && Math.abs(velocityY) <= THROWN) return
      if (Math.abs(velocityY) <= THROWN) {
        const back = {mass: 1, stiffness: 700, damping: 50, reduceMotion: ReduceMotion.Never}
        dismissSwipeTranslateY.set(withSpring(0, back))
        return
      }
      isFlyingAway.set(true)
      // The controls show at exactly 0, so a throw without any drag still needs a first step to
      // hide them.
      if (dismissSwipeTranslateY.get() === 0) dismissSwipeTranslateY.set(1)
      // Slow throws are raised to 3500 and keep their direction: -700 * 5 = -3500. Faster ones
      // stay as they are.
      const velocity = velocityY * Math.max(THROW_SPEED / Math.abs(velocityY), 1)
      // A deceleration of 1 loses no speed, so the picture does not come to a halt on the screen.
      dismissSwipeTranslateY.set(
        withDecay({velocity, deceleration: 1, reduceMotion: ReduceMotion.Never}),
      )
      scheduleOnRN(onThrown)
    },
  })

  // Waits until a double tap is ruled out; otherwise each zoom by double tap would also toggle the
  // controls.
  const tap = useTapGesture({
    requireToFail: doubleTap,
    maxDistance: 12,
    onActivate: () => {
      'worklet'
      scheduleOnRN(onTap)
    },
  })

  // Pinch and pan have to run together, so that two fingers can zoom and move the picture at once.
  const gesture = useSimultaneousGestures(zoom.pinching, panning, doubleTap, tap)
  return {gesture, transform: zoom.transform, dismissSwipeTranslateY, isFlyingAway}
}
