import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Pressable, View, type ViewStyle} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {FIELD} from '@/components/shop/market/metrics'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useBasketSummaryQuery} from '@/state/orders/queries/basket'
import {useRequireAuth} from '@/state/session'

/** Looks like the field of the shop place, and opens it. */
export function ShopDoor() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const navigation = useNavigation()
  return (
    <Pressable
      accessibilityRole="search"
      accessibilityLabel={t`Search the shops`}
      testID="marketShopDoor"
      hitSlop={6}
      onPress={() => navigation.navigate('Shop', {search: true})}
      style={({pressed}) => [
        row,
        a.flex_1,
        a.align_center,
        a.gap_sm,
        a.px_md,
        a.rounded_md,
        pressed ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
        {height: 36},
      ]}
    >
      <Glass size="md" fill={palette.contrast_500} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, {color: palette.contrast_500}]}>
        {t`Search the shops`}
      </Text>
    </Pressable>
  )
}

const MOST = 99

/** The way to the basket, which tells how much is in it. */
export function BasketDoor({style}: {style?: ViewStyle}) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {atEnd} = useReading()
  const navigation = useNavigation()
  const requireAuth = useRequireAuth()
  const count = useBasketSummaryQuery().data?.itemCount ?? 0
  const shown = i18n.number(Math.min(count, MOST))
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={count ? t`Basket, ${shown} inside` : t`Basket`}
      testID="marketBasketDoor"
      onPress={() => requireAuth(() => navigation.navigate('Basket'))}
      style={[a.align_center, a.justify_center, {width: FIELD, height: FIELD}, style]}
    >
      <Bag size="lg" fill={atoms.text.color} />
      {count > 0 && (
        <View
          style={[
            a.absolute,
            a.align_center,
            a.justify_center,
            a.rounded_full,
            a.px_xs,
            atEnd(2),
            {top: 4, minWidth: 18, height: 18, backgroundColor: ACCENT_RAMP.primary_600},
          ]}
        >
          <Text
            style={[a.text_2xs, a.font_bold, a.tabular, a.leading_tight, {color: palette.white}]}
          >
            {shown}
          </Text>
        </View>
      )}
    </PressableScale>
  )
}
