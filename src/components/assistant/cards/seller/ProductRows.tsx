import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Fragment} from 'react'
import {Pressable, View} from 'react-native'
import {asWritten} from '@/base/values'
import {SEMANTIC} from '@/components/assistant/tokens'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asNumber, asRecords, asTexts} from '@/lib/assistant/cards/fields'
import {writePrice} from '@/lib/currency/currency'
import {FEW_LEFT} from '@/lib/shop/limits'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {Card, Sep} from './pieces'

const EDGE = 40

/** A seller's own things. */
export function ProductRows({card}: {card: AnswerCard}) {
  const products = asRecords(card.products)
  if (!products.length) return null
  const currency = asWritten(card.currency)
  return (
    <Card>
      {products.map((product, at) => (
        <Fragment key={`${at}:${asWritten(product.id)}`}>
          {at > 0 && <Sep />}
          <ProductRow product={product} currency={asWritten(product.currency) || currency} />
        </Fragment>
      ))}
    </Card>
  )
}

/** A price that is no number was written by somebody. */
const priceOf = ({price}: AnswerCard, currency: string) => {
  if (typeof price !== 'number') return asWritten(price)
  return currency ? writePrice(price, currency) : String(price)
}

interface RowProps {
  product: AnswerCard
  currency: string
}

function ProductRow({product, currency}: RowProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const ground = useQuietGround()
  const {row, listed} = useReading()
  const id = asWritten(product.id)
  const title = asWritten(product.title)
  const image = asWritten(product.image) || asTexts(product.images)[0]
  const price = priceOf(product, currency)
  const sales = asNumber(product.sales) ?? 0
  return (
    <Pressable
      role="button"
      accessibilityLabel={title}
      accessibilityHint={listed([price, t`Opens the product`])}
      disabled={!id}
      onPress={() => openInFront('ProductDetail', {productId: id})}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_md,
        a.py_sm,
        {minHeight: 56},
        pressed && ground,
      ]}
    >
      {!!image && (
        <Image
          accessibilityIgnoresInvertColors
          source={image}
          contentFit="cover"
          style={[ground, {width: EDGE, height: EDGE, borderRadius: 10}]}
        />
      )}
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        <View style={[row, a.flex_wrap, a.align_center, a.gap_sm]}>
          {!!price && <Text style={[a.text_sm, a.tabular]}>{price}</Text>}
          <StockBadge stock={asNumber(product.stock)} />
          {sales > 0 && (
            <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
              {t`${i18n.number(sales)} sold`}
            </Text>
          )}
        </View>
      </View>
    </Pressable>
  )
}

function StockBadge({stock}: {stock?: number}) {
  const {t, i18n} = useLingui()
  const quiet = useQuietGround()
  const {text_contrast_high} = useTheme().atoms
  const isFew = stock !== undefined && stock <= FEW_LEFT
  // The badge of what runs out is light in every theme, and so its words are dark.
  const ground = isFew ? {backgroundColor: SEMANTIC.negativeSubtle} : quiet
  const ink = isFew ? {color: STATUS_FILL.danger} : text_contrast_high
  return (
    <View style={[a.px_sm, a.py_2xs, a.rounded_full, ground]}>
      <Text style={[a.text_xs, a.font_medium, a.tabular, ink]}>
        {stock === undefined
          ? t({message: 'In stock', context: 'A thing that one can have'})
          : t`${i18n.number(stock)} in stock`}
      </Text>
    </View>
  )
}
