import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {lineProblem} from '@/lib/orders/checkout'
import {handoverOf, isDigital} from '@/lib/orders/goods'
import type {BasketItem} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** What is being bought, a line each; the way to the basket, where something can't be. */
export const Things = ({items}: {items: BasketItem[]}) => (
  <View style={a.gap_sm}>
    {items.map(item => (
      <Thing key={item.id} item={item} />
    ))}
    {items.some(lineProblem) && <ToBasket />}
  </View>
)

export function ToBasket() {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const navigation = useNavigationDeduped()
  return (
    <Button
      label={t`Basket`}
      accessibilityHint={t`Opens your basket`}
      color="secondary"
      size="small"
      onPress={() => navigation.navigate('Basket')}
      style={[selfStart, a.mt_xs]}
    >
      <ButtonText>{t`Basket`}</ButtonText>
    </Button>
  )
}

function Thing({item}: {item: BasketItem}) {
  const {t} = useLingui()
  const {row, either, listed} = useReading()
  const {atoms} = useTheme()
  const room = useRoomForWords()
  const {product, quantity, variantLabel} = item
  const isFetched = handoverOf(product) === 'fetched'
  const note = listed([variantLabel, isFetched && t`Pickup`])
  const price = writePrice(Number(product.price) * quantity, product.currency)
  return (
    <View style={a.gap_2xs}>
      <View
        accessible
        accessibilityLabel={listed([product.title, `× ${quantity}`, price])}
        style={[row, a.align_baseline, {columnGap: 12}, room?.row]}
      >
        <View style={[a.flex_1, row, a.align_baseline, a.gap_xs, room?.words]}>
          <Text
            emoji
            numberOfLines={room ? 2 : 1}
            style={[a.flex_shrink, a.text_md, a.leading_snug]}
          >
            {product.title}
          </Text>
          <Text
            style={[
              a.flex_shrink_0,
              a.text_md,
              a.leading_snug,
              a.tabular,
              atoms.text_contrast_medium,
            ]}
          >
            {`${either('', '\u200F')}×\u00a0${quantity}`}
          </Text>
        </View>
        <Text style={[a.text_md, a.font_semi_bold, a.tabular, a.leading_snug]}>{price}</Text>
      </View>
      {!!note && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{note}</Text>
      )}
      <Problem item={item} />
    </View>
  )
}

function Problem({item}: {item: BasketItem}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const problem = lineProblem(item)
  if (!problem) return null
  const {stock = 0, status} = item.product
  const words = {
    owned: t`This lies on your shelf already.`,
    unavailable: status === 'sold_out' ? t`Sold out` : t`This is no longer for sale.`,
    ios_digital: t`Digital things can’t be bought in the app on this phone.`,
    oversold: isDigital(item.product)
      ? t`You need this file only once`
      : stock > 0
        ? t`Only ${stock} left`
        : t`Sold out`,
  }
  return (
    <Text style={[a.text_sm, a.leading_snug, {color: palette.negative_600}]}>{words[problem]}</Text>
  )
}
