import {useLingui} from '@lingui/react/macro'
import type {BottomTabBarProps} from '@react-navigation/bottom-tabs'
import {type ComponentProps, useEffect, useState} from 'react'
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {afterFrame} from '@/base/after-frame'
import {Extra} from '@/components/ErrorBoundary/Extra'
import {SPINE} from '@/components/spine/geometry'
import {SheetGround} from '@/components/spine/SheetGround'
import {atoms as a, themes} from '@/components/theme'
import {pageProps} from '@/platform/page-props'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {openSpineAsk} from '@/state/assistant/island'
import {useHomeDragProgress, useIsPagerFollowed} from '@/state/home/home-rooms/pager'
import {watchWeight} from '@/state/home/home-rooms/watch-look'
import {useOrdersSeatCount} from '@/state/notifications/badges/orders-seat'
import {openSpineNeeds} from '@/state/notifications/needs-you/open'
import {useSalesUpToDate} from '@/state/orders/queries/sales/refresh'
import {useIsAudioActive} from '@/state/player/AudioPlayerProvider'
import {useThreadReply} from '@/state/posts/handoffs/thread-reply'
import {isInBar} from '@/state/search/search'
import {useListenPillRoom} from '@/state/shell/bar-metrics/listen-pill'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {useSpacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import {navigationRef} from '@/state/shell/navigation/ref'
import {setCartStripNav} from '@/state/shell/preferences/cart-strip'
import {routeOf} from '@/state/shell/routes/table'
import {V1_SEATS} from '@/state/shell/routes/v1'
import {useRoomChrome} from '@/state/studio/rooms/chrome'
import {AskSurface} from '../assistant/ask/AskSurface'
import {onDemand} from '../on-demand'
import {useShown} from '../spine/motion'
import {BAR_SPLIT, barBottom} from '../spine/place'
import {RoomPills} from '../spine/RoomPills'
import {SpineBar} from '../spine/SpineBar'
import {SpineComposeHost} from '../spine/SpineCompose'
import type {TabSeat} from '../spine/TabsPill'
import {Badge} from './Badge'
import {barOpacity, takesTouches} from './look'
import {PulsingMirvakIcon} from './PulsingMirvakIcon'
import {pressSeat} from './press'
import {useHomeRefreshing} from './refresh-mark'
import {routeInFront, useOnGlass, useRouteOnGlass} from './route-in-front'
import {SEATS, SeatIcon} from './seats'

const PlayerPill = onDemand(useIsAudioActive, () => import('../player/PlayerPill'), 'PlayerPill')

const ICON = 22
/** What a seat opens when it is held. */
const LONG_PRESSES: {[Seat in (typeof V1_SEATS)[number]['key']]?: () => void} = {
  orders: openSpineNeeds,
  ask: () => openSpineAsk(null, {vorn: true}),
}
const COMPOSE_SIDE = 24
/** So much further than its height the bar goes, for what it casts. */
const SHADOW = 24
const {text, text_contrast_medium} = themes.dark.atoms
const WATCH_INK = {on: text.color, off: text_contrast_medium.color}

export interface BottomBarProps extends Pick<BottomTabBarProps, 'navigation'> {
  /** The tab in front. */
  tab: string
}

const isWhole = (route: string) => routeOf(route)?.full === true
/** The list of chats has a colour of its own, and a ground in it. */
const leavesGround = (route: string) => route !== 'Messages'

/** The foot of the main edition: the spine's bar with the five seats. */
export function BottomBar(props: BottomBarProps) {
  const isGone = useRouteOnGlass(isWhole)
  const hasGround = useRouteOnGlass(leavesGround)
  const {look, touchable, ground, weight} = useBarLook(isGone)
  const followsPager = useIsPagerFollowed()
  const {bottom} = useSafeAreaInsets()
  return (
    <Animated.View
      pointerEvents={touchable ? 'box-none' : 'none'}
      aria-hidden={isGone || !touchable}
      // The keyboard passes over it, too.
      {...pageProps({inert: isGone || !touchable})}
      onFocus={() => isInBar.set(true)}
      onBlur={() => isInBar.set(false)}
      style={[a.absolute, a.inset_0, look]}
    >
      {hasGround && (
        <Animated.View style={[a.absolute, a.inset_0, a.pointer_events_none, ground]}>
          <SheetGround bottomInset={bottom} />
        </Animated.View>
      )}
      <Extra>
        <SpineComposeHost side={COMPOSE_SIDE} bottomInset={bottom} />
      </Extra>
      <Extra>
        <RoomPills />
      </Extra>
      <Extra>
        <PlayerPill />
      </Extra>
      <Extra>
        <AskSurface side={COMPOSE_SIDE} bottomInset={bottom} />
      </Extra>
      <Seats {...props} over={followsPager ? {weight, ink: WATCH_INK} : undefined} />
    </Animated.View>
  )
}

interface SeatsProps extends BottomBarProps {
  over: ComponentProps<typeof SpineBar>['over']
}

/** They stay as they are while pages of one tab change. */
function Seats({tab: shown, navigation, over}: SeatsProps) {
  const {t} = useLingui()
  const dedupe = useDedupe()
  const orders = useOrdersSeatCount()
  const waiting = orders.count
  const refreshing = useHomeRefreshing()
  const onPressTab = (tab: (typeof V1_SEATS)[number]['tab']) =>
    afterFrame(() =>
      pressSeat(navigation, navigationRef.getRootState() ?? navigation.getState(), tab, dedupe),
    )
  const seats = V1_SEATS.map(({key, tab}): TabSeat => {
    const badge = key === 'orders' ? orders : undefined
    return {
      key,
      label: t(SEATS[key].label),
      icon: (selected, color) =>
        key === 'today' && refreshing ? (
          <PulsingMirvakIcon isWatch={Object.values(WATCH_INK).includes(color)} size={ICON} />
        ) : (
          <SeatIcon seat={key} size={ICON} selected={selected} color={color} />
        ),
      extra: badge && <Badge badge={badge} />,
      unread: badge && waiting ? t`${waiting} to confirm` : undefined,
      onLongPress: LONG_PRESSES[key],
      onPress: () => onPressTab(tab),
    }
  })
  const open = V1_SEATS.find(({tab}) => tab === shown)
  useSalesUpToDate(open?.key)
  return <SpineBar seats={seats} active={open?.key ?? ''} over={over} />
}

/** The bar turns black with the Watch page, and leaves with the last page or a screen that needs its room. */
function useBarLook(isGone: boolean) {
  const {bottom} = useSafeAreaInsets()
  const rooms = useRoomChrome() ? SPINE.SAT + BAR_SPLIT : 0
  const height = barBottom(bottom) + SPINE.PILL_H + rooms + useListenPillRoom()
  const player = useSpacePlayerRoom()
  const {footerHeight} = useShellLayout()
  const {footerMode} = useMinimalShellMode()
  useEffect(() => {
    footerHeight.set(height + player)
    return () => footerHeight.set(0)
  }, [footerHeight, height, player])

  // No state: the bar would be drawn on each way from Home and back.
  const isAtHome = useSharedValue(routeInFront() === 'Home')
  useOnGlass(route => {
    isAtHome.set(route === 'Home')
    setCartStripNav({barVisible: !isWhole(route), isAtHome: route === 'Home'})
  })
  useEffect(() => () => setCartStripNav({barVisible: false, isAtHome: false}), [])
  const gone = useShown(isGone, 200)

  // A thread needs the bar's room, but for its answer.
  const answers = useShown(useThreadReply()?.composing === false, 200)

  const {progress, watchPageIndex, lastPageIndex} = useHomeDragProgress()
  const weight = useDerivedValue(() =>
    isAtHome.get() ? watchWeight(progress.get(), watchPageIndex) : 0,
  )
  const opacity = useDerivedValue(() =>
    isAtHome.get() ? barOpacity(progress.get(), lastPageIndex) : 1,
  )
  const look = useAnimatedStyle(() => ({
    // A keyboard lifts the bar, even one that is gone.
    opacity: gone.get() === 1 ? 0 : opacity.get(),
    transform: [
      {
        translateY:
          Math.max(gone.get(), footerMode.get() * (1 - answers.get())) * (height + SHADOW),
      },
    ],
  }))
  // Not a style: written into a page as it is, 'box-none' means nothing, and the layer would take every touch.
  const [touchable, setTouchable] = useState(true)
  useAnimatedReaction(
    () => takesTouches(opacity.get()),
    (now, before) => {
      if (now !== before) scheduleOnRN(setTouchable, now)
    },
  )
  const ground = useAnimatedStyle(() => ({opacity: 1 - weight.get()}))
  return {look, touchable, ground, weight}
}
