/*
 * Draws a pressable strip above the footer with the number of things in the basket and, if their
 * totals are in one currency, the sum. The route in front and the basket summary decide whether it
 * is shown. That answer is joined with Home's pager and the footer's state in one derived value,
 * from which both the strip's look and the shared cartStripHeight are computed, so the room kept
 * for the strip and the strip itself follow the same numbers.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import Animated, {
  FadeIn,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {BasketSummary} from '@/lib/trade/api/types'
import {useRouteOnGlass} from '@/shell/bottom-bar/route-in-front'
import {useBarPlace} from '@/shell/spine/place'
import {useHomeDragProgress} from '@/state/home/home-rooms/pager'
import {useBasketSummaryQuery} from '@/state/orders/queries/basket'
import {
  CART_STRIP_HEIGHT,
  useMinimalShellMode,
  useShellLayout,
} from '@/state/shell/bar-metrics/shell-layout'
import {stripLook, stripVisibility} from './motion'

const FILL = '#0285FE'
const INK = '#FFFFFF'
/** Between the strip and the footer. */
const GAP = 8
/** Pages that leave the bar its room. */
const ROUTES = ['Home', 'Market', 'Store']

/** Says above the footer that something waits in the basket. */
export function CartStrip() {
  const route = useRouteOnGlass(name => ROUTES.find(one => one === name))
  const isShopping = !!route
  const {data: basket} = useBasketSummaryQuery(isShopping)
  // A summary that has not arrived and an itemCount of 0 both give false.
  const isShown = isShopping && !!basket?.itemCount

  const drag = useHomeDragProgress()
  // The hook above has to run on each render, but its value counts on Home alone. Elsewhere home
  // stays undefined in the moment, which makes stripVisibility go by the footer instead.
  const pager = route === 'Home' ? drag : undefined
  const progress = pager?.progress
  const watchPageIndex = pager?.watchPageIndex ?? 0
  const {footerMode} = useMinimalShellMode()
  const {footerHeight, cartStripHeight} = useShellLayout()
  const moment = useDerivedValue(() => ({
    isShown,
    home: progress && {progress: progress.get(), watchPageIndex},
    footerMode: footerMode.get(),
  }))
  // Has to stay above the early return: when the strip goes, visibility becomes 0 and this sets
  // the shared height back to 0, although nothing is drawn any more. At half visibility half of
  // CART_STRIP_HEIGHT is kept.
  useAnimatedReaction(
    () => stripVisibility(moment.get()) * CART_STRIP_HEIGHT,
    height => cartStripHeight.set(height),
  )
  const look = useAnimatedStyle(() => {
    const bottom = footerHeight.get()
    const {opacity, shift, takesTouches} = stripLook(moment.get(), bottom)
    return {
      bottom,
      opacity,
      transform: [{translateY: shift}],
      pointerEvents: takesTouches ? 'auto' : 'none',
    }
  })
  const {x, width} = useBarPlace()
  if (!isShown) return null
  return (
    <Animated.View testID="cartStrip" style={[styles.strip, {left: x, width}, look]}>
      <Animated.View entering={FadeIn.duration(200)}>
        <CartStripContent basket={basket} />
      </Animated.View>
    </Animated.View>
  )
}

function CartStripContent({basket: {itemCount, totals}}: {basket: BasketSummary}) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const navigation = useNavigation()
  // Sums of several currencies are the basket's to tell.
  const [sum] = totals.length === 1 ? totals : []
  const pieces = t`${plural(itemCount, {one: '# thing', other: '# things'})}`
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityHint={t`Opens your basket`}
      onPress={() => navigation.navigate('Basket')}
      style={[row, styles.bar]}
    >
      <Bag size="md" fill={INK} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, styles.ink]}>
        {pieces}
      </Text>
      {sum && (
        <Text style={[a.text_md, a.font_bold, a.tabular, styles.ink]}>
          {money(sum.amount, sum.currency)}
        </Text>
      )}
      <View style={mirror}>
        <Chevron size="sm" fill={INK} />
      </View>
    </PressableScale>
  )
}

/**
 * The gap is padding inside the strip's height, so the bar is 8 shorter than CART_STRIP_HEIGHT,
 * and half of what remains as radius makes its ends round.
 */
const styles = StyleSheet.create({
  strip: {position: 'absolute', height: CART_STRIP_HEIGHT, paddingBottom: GAP},
  bar: {
    height: CART_STRIP_HEIGHT - GAP,
    borderRadius: (CART_STRIP_HEIGHT - GAP) / 2,
    backgroundColor: FILL,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
  },
  ink: {color: INK},
})
