import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {BAR, PRESSED, useBarInk} from './look'

interface Props {
  product: CommerceProduct
}

/** For whoever recommends the product and earns a share of each sale. */
export function AffiliateEarningsBadge({product: {title}}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <BarBadge
      icon={Bag}
      label={t`You recommend ${title}`}
      hint={t`Opens what you have earned`}
      end={t`You earn`}
      onPress={() => navigation.navigate('AffiliateEarnings')}
    />
  )
}

/** For the seller: nobody buys from themselves. */
export function OwnProductBadge({product: {id, title}}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <BarBadge
      icon={Bag}
      label={t`You sell ${title}`}
      hint={t`Opens the listing to change it`}
      end={t`Edit`}
      onPress={() => navigation.navigate('EditProduct', {productId: id})}
    />
  )
}

interface BadgeProps {
  icon: IconComponent
  label: string
  hint: string
  end: string
  onPress: () => void
}

/** Under an own post, or one that earns a share: what it offers, and what can be done with it. */
export function BarBadge({icon: Icon, label, hint, end, onPress}: BadgeProps) {
  const color = useBarInk()
  const row = useRow()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={({pressed}) => [row, a.gap_sm, a.px_md, BAR, HIGH, pressed && PRESSED]}
    >
      <Icon size="sm" fill={color} />
      <Text emoji numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_bold, {color}]}>
        {label}
      </Text>
      <Text style={[a.text_sm, a.font_bold, {color}]}>{end}</Text>
    </Pressable>
  )
}

const HIGH = {minHeight: 44}
