/*
 * Keeps the pages of the plus sheet mounted on top of each other and slides between them. The
 * store owns the list of entries; the shared position `at` says which depth is in view, and each
 * layer works out its own shift and shade from it. A push adds the entry first and slides
 * afterwards, while slideBack slides first and drops the entry at the end, so the moving page
 * exists throughout.
 */
import {type ReactNode, useEffect, useEffectEvent} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useHaptics} from '@/components/controls/useHaptics'
import {SheetPageActive, useSheetInk} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useRTL} from '@/state/language/direction'
import {
  bindPlusStackBack,
  closePlusSheet,
  dropPlusPage,
  plusBack,
  pushPlusPage,
  replacePlusPage,
  usePlusEntries,
} from '@/state/shell/plus-sheet/plus-store'
import {pageShade, pageShift, SLIDE_EASING, SLIDE_MS} from './layer'
import {PlusPage} from './PlusPage'

/** The pages of the plus sheet, one sliding over the other. */
export function PlusStack({open}: {open: boolean}) {
  const haptic = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const entries = usePlusEntries()
  const top = entries.length - 1
  /** Which page shows; between two of them, how far the one has made room for the other. */
  const at = useSharedValue(top)
  // Reduced motion shortens the slide to 1 ms but keeps the same path, with the callback that
  // drops the page.
  const timing = {duration: reduceMotionEnabled ? 1 : SLIDE_MS, easing: SLIDE_EASING}

  // A new page starts one width away, because `at` still holds the old top, and slides in from
  // there. In a closed sheet the position jumps instead. A replaced page leaves top as it was, so
  // nothing slides.
  const showTop = useEffectEvent(() => at.set(open ? withTiming(top, timing) : top))
  useEffect(() => showTop(), [top, open])

  const slideBack = useEffectEvent(() => {
    if (top < 1) return closePlusSheet()
    at.set(
      withTiming(top - 1, timing, finished => {
        // A slide cut short by another, such as a second back or a push, reports false and drops
        // nothing. The callback runs on the UI thread, so the store is called through
        // scheduleOnRN.
        if (finished) scheduleOnRN(dropPlusPage)
      }),
    )
  })
  // Bound once: the effect event reads the latest top at each call, so the binding needs no
  // renewal when pages change.
  useEffect(() => {
    bindPlusStackBack(() => slideBack())
    return () => bindPlusStackBack(null)
  }, [])

  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {entries.map(({id, route}, depth) => (
        <PlusLayer key={id} depth={depth} at={at} isTop={depth === top}>
          <PlusPage
            route={route}
            isTop={depth === top}
            back={() => {
              haptic('Light')
              plusBack()
            }}
            push={next => {
              haptic('Light')
              pushPlusPage(next)
            }}
            replace={replacePlusPage}
          />
        </PlusLayer>
      ))}
    </View>
  )
}

interface LayerProps {
  depth: number
  at: SharedValue<number>
  isTop: boolean
  children: ReactNode
}

function PlusLayer({depth, at, isTop, children}: LayerProps) {
  const rtl = useRTL()
  const {width} = useWindowDimensions()
  const {ground} = useSheetInk()
  // Halfway from depth 1 to 2, at a width of 400 read left to right, `at` is 1.5: the upper page
  // stands at 200 and the lower at -52.
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: pageShift(depth, at.get(), width, rtl)}],
  }))
  const shade = useAnimatedStyle(() => ({opacity: pageShade(depth, at.get())}))
  return (
    <Animated.View
      aria-hidden={!isTop}
      style={[
        a.absolute,
        a.inset_0,
        depth > 0 && {backgroundColor: ground},
        !isTop && a.pointer_events_none,
        place,
      ]}
    >
      <SheetPageActive active={isTop}>{children}</SheetPageActive>
      <Animated.View style={[styles.shade, shade]} />
    </Animated.View>
  )
}

/**
 * The shade covers its page even while fully transparent, so it must let touches through.
 */
const styles = StyleSheet.create({
  shade: {
    ...{position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
    ...{backgroundColor: '#000000', pointerEvents: 'none'},
  },
})
