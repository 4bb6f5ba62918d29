/*
 * Shows a stack of pages in which the deepest one slides over those before it. The entries come
 * from a store, and the index of the last one, top, is where the shared value at slides to; each
 * layer works out its shift and shade from its own depth and at. Pushing changes the store first
 * and slides after, while going back slides first and drops the entry once the slide has landed.
 * The corner circle and the back button share one way of leaving a page.
 */
import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useHaptics} from '@/components/controls/useHaptics'
import {hubListIndex} from '@/components/hub/list-index'
import {useFrontList, useIslandWhole} from '@/components/island/grow'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {atoms as a, useTheme} from '@/components/theme'
import {onBackButton} from '@/platform/back-button'
import {useA11y} from '@/state/device/a11y'
import {useRTL} from '@/state/language/direction'
import {
  dropHubPage,
  type HubEntry,
  hubEntries,
  pushHubPage,
  useHubEntries,
} from '@/state/shell/hub/entries'
import {type HubPageContext, HubPageProvider} from '@/state/shell/hub/page'
import {askWindowMinimizeStore} from '@/state/shell/spine/minimize'
import {CornerCircle} from './CornerCircle'
import {layerShade, layerShift, PAGE_SLIDE_EASING, PAGE_SLIDE_MS} from './slide'
import {WholeCircle} from './WholeCircle'

interface Props {
  renderPage: (entry: HubEntry, depth: number) => ReactNode
  /** The corner circle at the first page. */
  onHistory?: () => void
  onTopChange?: (top: number) => void
}

/** The pages of the inbox island, one sliding over the other. */
export function HubStackView({renderPage, onHistory, onTopChange}: Props) {
  const haptic = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const whole = useIslandWhole()
  const entries = useHubEntries()
  const top = entries.length - 1
  // Starts at the top, so pages already in the stack when this mounts do not slide in.
  const at = useSharedValue(top)
  // The depth at which the last finished slide ended. The corner circle goes by it, so it changes
  // its face after the slide and not at its start.
  const [landed, setLanded] = useState(top)
  const overrides = useRef(new Map<number, () => void>())

  const duration = reduceMotionEnabled ? 1 : PAGE_SLIDE_MS
  const slideTo = (to: number, end: (to: number) => void) =>
    at.set(
      withTiming(to, {duration, easing: PAGE_SLIDE_EASING}, finished => {
        // A slide that another one interrupts ends unfinished and must not report a landing, or a
        // page could be dropped too soon.
        if (finished) scheduleOnRN(end, to)
      }),
    )
  // As effect events these two read fresh props and settings, so the effect runs again for a new
  // top alone.
  const slideToTop = useEffectEvent(() => slideTo(top, setLanded))
  const tellTop = useEffectEvent(() => onTopChange?.(top))
  useEffect(() => {
    slideToTop()
    tellTop()
  }, [top])
  useFrontList(top > 0 ? hubListIndex(top) : undefined)

  const backLanded = (to: number) => {
    setLanded(to)
    // A page that was pushed in the same moment stays.
    if (hubEntries().length === to + 2) dropHubPage()
  }
  const back = () => {
    if (top === 0) return
    haptic('Light')
    slideTo(top - 1, backLanded)
  }

  const leavePage = () => {
    const minimize = askWindowMinimizeStore.get()
    // The order matters: a pending minimize request comes first, then the handler set for this
    // depth, then the plain slide back.
    if (minimize) minimize.press()
    else (overrides.current.get(top) ?? back)()
  }
  const pressCorner = () => {
    if (landed === 0 && !askWindowMinimizeStore.get()) onHistory?.()
    else leavePage()
  }
  // The back button leaves the page before it closes the island.
  const isDeep = top > 0
  const goBack = useEffectEvent(leavePage)
  useEffect(() => {
    if (!isDeep) return
    // Returning true marks the press as handled. The value that onBackButton returns goes to React
    // as the effect's cleanup.
    return onBackButton(() => {
      goBack()
      return true
    })
  }, [isDeep])

  const pageAt = (depth: number): HubPageContext => ({
    depth,
    isTop: depth === top,
    back,
    push(route, {expand = true} = {}) {
      haptic('Light')
      if (expand) whole?.expand()
      pushHubPage(route)
    },
    // Handlers are kept by depth, not by entry: one stays in force until the same depth calls this
    // without a handler.
    setBackOverride(handler) {
      if (handler) overrides.current.set(depth, handler)
      else overrides.current.delete(depth)
    },
  })

  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {entries.map((entry, depth) => (
        <Layer key={entry.id} depth={depth} at={at} isTop={depth === top}>
          <HubPageProvider value={pageAt(depth)}>{renderPage(entry, depth)}</HubPageProvider>
        </Layer>
      ))}
      {(landed > 0 || onHistory) && <CornerCircle isFirst={landed === 0} onPress={pressCorner} />}
      {whole && <WholeCircle onPress={whole.expand} />}
    </View>
  )
}

interface LayerProps {
  depth: number
  at: SharedValue<number>
  isTop: boolean
  children: ReactNode
}

function Layer({depth, at, isTop, children}: LayerProps) {
  const rtl = useRTL()
  const backgroundColor = SHEET_INKS[useTheme().name].plain.ground
  // The window's width serves until the first layout; after that the layer's own measured width
  // sets how far it shifts.
  const width = useSharedValue(useWindowDimensions().width)
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: layerShift(depth, at.get(), width.get(), rtl)}],
  }))
  const shade = useAnimatedStyle(() => ({opacity: layerShade(depth, at.get())}))
  return (
    <Animated.View
      aria-hidden={!isTop}
      onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
      style={[a.absolute, a.inset_0, {backgroundColor}, !isTop && a.pointer_events_none, place]}
    >
      {children}
      <Animated.View style={[styles.shade, shade]} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  shade: {
    ...{position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
    ...{backgroundColor: '#000000', pointerEvents: 'none'},
  },
})
