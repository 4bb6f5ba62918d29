import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {coverOf} from '@/lib/shop/listings/cover'
import type {CommerceProduct} from '@/lib/trade/api/types'

interface Props {
  product: CommerceProduct
  onOpen: () => void
  onRemove: () => void
}

export function CollectionProductCard({product, onOpen, onRemove}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, atEnd} = useReading()
  const {id, title, price, currency} = product
  const amount = money(price, currency)
  return (
    <View style={[a.flex_1, a.p_sm]}>
      <Pressable
        testID={`member-${id}`}
        role="button"
        accessibilityLabel={listed([title, amount])}
        accessibilityHint={t`Opens the editor`}
        onPress={onOpen}
        style={({pressed}) => [a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <ProductThumb uri={coverOf(product)} size="100%" />
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {amount}
        </Text>
      </Pressable>
      <View style={[a.absolute, {top: 14}, atEnd(14)]}>
        <Button
          label={t`Remove ${title}`}
          size="small"
          color="secondary"
          shape="round"
          hitSlop={6}
          onPress={onRemove}
        >
          <ButtonIcon icon={Cross} />
        </Button>
      </View>
    </View>
  )
}
