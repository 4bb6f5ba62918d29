/*
 * Draws the row of seats from V1_SEATS and lets the home pager drive its look. useBarLook turns
 * the pager's progress into one shared weight and an animated style. The bar's colours and the
 * drawings inside the seats follow that same weight, so they fade in step without a render for
 * each frame. The bar's height is also written to footerHeight, for whatever in the shell has to
 * know it.
 */
import {useLingui} from '@lingui/react/macro'
import type {BottomTabBarProps} from '@react-navigation/bottom-tabs'
import {useEffect} from 'react'
import Animated, {useAnimatedStyle, useDerivedValue} from 'react-native-reanimated'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, type Theme, themes, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRTL} from '@/state/language/direction'
import {useOrdersSeatCount} from '@/state/shell/badges/orders-seat'
import {bottomBarHeight} from '@/state/shell/bar-metrics/offsets'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {useHomeDragProgress} from '@/state/shell/home-rooms/pager'
import {towardsWatch, watchWeight} from '@/state/shell/home-rooms/watch-look'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import {getCurrentRoute} from '@/state/shell/routes/state'
import {V1_SEATS} from '@/state/shell/routes/v1'
import {barOpacity, takesTouches} from './look'
import {pressSeat} from './press'
import {useHomeRefreshing} from './refresh-mark'
import {OverWatch, Seat, SeatFace} from './Seat'
import {SEATS, SeatIcon} from './seats'
import {styles} from './styles'

/** Icon and label; below them the system's own bar needs its whole height. */
const SEAT_HEIGHT = 51

/** The five seats of the main edition. */
export function BottomBar({state, navigation}: BottomTabBarProps) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const rtl = useRTL()
  const dedupe = useDedupe()
  const orders = useOrdersSeatCount()
  // Zero counts as nothing waiting: the orders seat then gets no hint.
  const waiting = orders.count
  const refreshing = useHomeRefreshing()
  const openTab = state.routes[state.index]!.name
  // openTab names a tab, while this asks whether the current route is 'Home'. On another route the
  // pager has no say in the bar's look.
  const {look, weight, followsPager} = useBarLook(getCurrentRoute(state).name === 'Home')

  return (
    <Animated.View
      role="tablist"
      style={[styles.bottomBar, rtl ? a.flex_row_reverse : a.flex_row, look]}
    >
      {V1_SEATS.map(({key, tab}) => {
        const selected = tab === openTab
        const label = i18n._(SEATS[key].label)
        // A function of the colour, because a seat may be drawn twice at once: in the theme's ink
        // and in the dark theme's ink for the black bar. Selection and the loader stay the same in
        // both.
        const face = (color: string) => (
          <SeatFace
            icon={
              key === 'today' && refreshing ? (
                <Loader size={24} />
              ) : (
                <SeatIcon seat={key} selected={selected} color={color} />
              )
            }
            label={label}
            color={color}
            selected={selected}
          />
        )
        const inkOn = ({atoms}: Theme) => (selected ? atoms.text : atoms.text_contrast_medium).color
        const themed = face(inkOn(theme))
        return (
          <Seat
            key={key}
            testID={`seat-${key}`}
            label={label}
            hint={key === 'orders' && waiting ? t`${waiting} to confirm` : undefined}
            selected={selected}
            badge={key === 'orders' ? orders : undefined}
            onPress={() => pressSeat(navigation, tab, dedupe)}
          >
            {followsPager ? (
              <OverWatch weight={weight} themed={themed} watch={face(inkOn(themes.dark))} />
            ) : (
              themed
            )}
          </Seat>
        )
      })}
    </Animated.View>
  )
}

/** The bar turns black with the Watch page, and leaves with the last page or a screen that needs its room. */
function useBarLook(showsHome: boolean) {
  const {bg, border_contrast_low} = useTheme().atoms
  const ground = bg.backgroundColor
  const line = border_contrast_low.borderColor
  const {bottom} = useSafeAreaInsets()
  // The inset is part of the height, and a seat keeps its 51 points above it: with an inset of 34
  // the bar is at least 85 high.
  const height = Math.max(bottomBarHeight(bottom), SEAT_HEIGHT + bottom)
  const {footerHeight} = useShellLayout()
  const {footerMode} = useMinimalShellMode()
  // The height is published after the render and taken back to 0 when the bar goes, so no room
  // stays reserved for a bar that is not there.
  useEffect(() => {
    footerHeight.set(height)
    return () => footerHeight.set(0)
  }, [footerHeight, height])

  const drag = useHomeDragProgress()
  // The hook above runs on every render, as hooks must; its result is dropped here when Home is
  // not in front. Weight is then 0 and opacity 1, the plain bar.
  const pager = showsHome ? drag : undefined
  const progress = pager?.progress
  const watchPageIndex = pager?.watchPageIndex ?? 0
  const lastPageIndex = pager?.lastPageIndex ?? 0
  const weight = useDerivedValue(() => (progress ? watchWeight(progress.get(), watchPageIndex) : 0))
  const look = useAnimatedStyle(() => {
    // Past the last page the bar fades with the drag: with 2 as the last index, progress 2.95
    // leaves an opacity of about 0.05, too little for takesTouches, so presses go through the bar.
    const opacity = progress ? barOpacity(progress.get(), lastPageIndex) : 1
    // The shift down is a share of the full height, inset included: a footerMode of 0.5 moves a
    // bar of 85 by 42.5, and 1 moves it out completely.
    return {
      height,
      backgroundColor: towardsWatch(ground, weight.get()),
      borderTopColor: towardsWatch(line, weight.get()),
      opacity,
      pointerEvents: takesTouches(opacity) ? 'auto' : 'none',
      transform: [{translateY: footerMode.get() * height}],
    }
  })
  return {look, weight, followsPager: Boolean(pager)}
}
