import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import Animated, {ZoomIn, ZoomOut} from 'react-native-reanimated'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useBasketSummaryQuery} from '@/state/orders/queries/basket'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

const MOST = 99
export const FAB = 56

/** Floats over the shop place while something is in the basket. */
export function CartFab() {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {atEnd} = useReading()
  const navigation = useNavigation()
  const bottom = useBottomBarOffset(16)
  const count = useBasketSummaryQuery().data?.itemCount ?? 0
  if (!count) return null
  const shown = i18n.number(Math.min(count, MOST))
  return (
    <Animated.View
      entering={ZoomIn.duration(180)}
      exiting={ZoomOut.duration(120)}
      style={[a.absolute, atEnd(16), {bottom}]}
    >
      <PressableScale
        testID="cartFab"
        accessibilityRole="button"
        accessibilityLabel={t`Basket, ${shown} inside`}
        accessibilityHint={t`Opens your basket`}
        onPress={() => navigation.navigate('Basket')}
        style={[styles.fab, atoms.shadow_sm, {backgroundColor: ACCENT_RAMP.primary_600}]}
      >
        <Bag size="lg" fill="#FFFFFF" />
        <View style={[styles.count, atoms.bg, {borderColor: ACCENT_RAMP.primary_600}, atEnd(-2)]}>
          <Text style={[a.text_2xs, a.font_bold, a.tabular, a.leading_tight]}>{shown}</Text>
        </View>
      </PressableScale>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  fab: {
    width: FAB,
    height: FAB,
    borderRadius: FAB / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: {
    position: 'absolute',
    top: -2,
    minWidth: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
