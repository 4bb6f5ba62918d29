import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useIslandWhole} from '@/components/island/grow'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  dropHubPage,
  type HubEntry,
  hubEntries,
  pushHubPage,
  useHubEntries,
} from '@/state/shell/hub/entries'
import {type HubPageContext, HubPageProvider} from '@/state/shell/hub/page'
import {catchSecondTap, useBackButton} from '@/state/shell/layers'
import {askWindowMinimizeStore} from '@/state/shell/spine/minimize'
import {SlidingPage} from '../sliding/SlidingPage'
import {SLIDE_EASING} from '../sliding/slide'
import {CornerCircle} from './CornerCircle'
import {WholeCircle} from './WholeCircle'

const PAGE_SLIDE_MS = 320
const COVER = {backStep: 0.28, shade: 0.07}

interface Props {
  renderPage: (entry: HubEntry, depth: number) => ReactNode
  /** Lies over the pages, and under the corner circle. */
  window?: ReactNode
  /** The corner circle at the first page. */
  onHistory?: () => void
  onTopChange?: (top: number) => void
  /** The way back from the page at this depth, in place of showing the one below. */
  exit?: {depth: number; leave: () => void}
}

/** The pages of the inbox island, one sliding over the other. */
export function HubStackView({renderPage, window, onHistory, onTopChange, exit}: Props) {
  const haptic = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const whole = useIslandWhole()
  const entries = useHubEntries()
  const top = entries.length - 1
  const {ground} = SHEET_INKS[useTheme().name].plain
  const at = useSharedValue(top)
  const [landed, setLanded] = useState(top)
  const overrides = useRef(new Map<number, () => void>())

  const duration = reduceMotionEnabled ? 1 : PAGE_SLIDE_MS
  const slideTo = (to: number, end: (to: number) => void) =>
    at.set(
      withTiming(to, {duration, easing: SLIDE_EASING}, finished => {
        if (finished) scheduleOnRN(end, to)
      }),
    )
  const slideToTop = useEffectEvent(() => slideTo(top, setLanded))
  const tellTop = useEffectEvent(() => onTopChange?.(top))
  useEffect(() => {
    slideToTop()
    tellTop()
  }, [top])

  const backLanded = (to: number) => {
    setLanded(to)
    // A page that was pushed in the same moment stays.
    if (hubEntries().length === to + 2) dropHubPage()
  }
  const back = () => {
    if (top === 0) return
    haptic('Light')
    catchSecondTap()
    if (exit?.depth === top) exit.leave()
    else slideTo(top - 1, backLanded)
  }

  const leavePage = () => {
    const minimize = askWindowMinimizeStore.get()
    if (minimize) minimize.press()
    else (overrides.current.get(top) ?? back)()
  }
  const pressCorner = () => {
    if (landed === 0 && !askWindowMinimizeStore.get()) return onHistory?.()
    // The same circle leads elsewhere then.
    catchSecondTap()
    leavePage()
  }
  // The back button leaves the page before it closes the island.
  useBackButton(leavePage, top > 0)

  const pageAt = (depth: number): HubPageContext => ({
    depth,
    isTop: depth === top,
    back,
    push(route, {expand = true} = {}) {
      haptic('Light')
      catchSecondTap()
      if (expand) whole?.expand()
      pushHubPage(route)
    },
    setBackOverride(handler) {
      if (handler) overrides.current.set(depth, handler)
      else overrides.current.delete(depth)
    },
  })

  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {entries.map((entry, depth) => (
        <SlidingPage
          key={entry.id}
          depth={depth}
          at={at}
          isTop={depth === top && !window}
          cover={COVER}
          ground={ground}
        >
          <HubPageProvider value={pageAt(depth)}>{renderPage(entry, depth)}</HubPageProvider>
        </SlidingPage>
      ))}
      {window}
      {(landed > 0 || onHistory) && <CornerCircle isFirst={landed === 0} onPress={pressCorner} />}
      {whole && <WholeCircle onPress={whole.expand} />}
    </View>
  )
}
