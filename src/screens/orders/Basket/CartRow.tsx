/*
 * Draws one basket line with its picture, title, price, any problem, a quantity stepper and a
 * remove button. The row keeps no quantity of its own: the stepper and the remove button both
 * report through onChange, and the new number comes back in as item. Removal asks for confirmation
 * first and then reports a quantity of 0.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Pressable, View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {RADIUS, SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {lineProblem} from '@/lib/orders/basket'
import {isDigital, mostPieces} from '@/lib/orders/goods'
import type {BasketItem} from '@/lib/trade/api/types'

/**
 * Exported so that other code can match the size and corners of the picture.
 */
export const THUMB = {width: 56, height: 56, borderRadius: RADIUS.thumb}

interface Props {
  item: BasketItem & {isLeaving?: boolean}
  /** 0 takes it out. */
  onChange: (quantity: number) => void
}

/** One line of the basket: how many, what they cost together, and a way to take it out. */
export function CartRow({item, onChange}: Props) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {row, selfStart} = useReading()
  const {atoms, palette} = useTheme()
  // The price shown is for the whole line: a product price of 4.50 with a quantity of 3 gives
  // 13.50.
  const {product, quantity, variantLabel, isLeaving} = item
  const problem = lineProblem(item)
  // Undefined when the product has no images.
  const [cover] = product.images
  // For a digital product, being oversold means more than one copy of a file was asked for, so it
  // gets its own wording and not one about stock.
  const isTwice = problem === 'oversold' && isDigital(product)
  // Also true for a product with the status 'sold_out' whose problem is something else, so that
  // such a line reads "Sold out" and not "No longer for sale".
  const isSoldOut = problem === 'oversold' || product.status === 'sold_out'
  // Without a product id there is nowhere to go, and both the picture and the title stay without a
  // press action.
  const open = product.id
    ? () => navigation.navigate('ProductDetail', {productId: product.id})
    : undefined
  // The order of the problem texts matters: owned, then the doubled file, then the stock left,
  // then sold out, then no longer for sale. An oversold physical product with a stock of 3 reads
  // "Only 3 left"; with a stock of 0 that test fails and it reads "Sold out". An unavailable line
  // locks the stepper but keeps the remove button, so it can still be taken out. An oversold line
  // keeps both, so its quantity can be lowered.
  return (
    <View style={[row, a.gap_md, a.px_lg, {paddingVertical: SURFACE_ROW_PAD_Y}]}>
      <Pressable role="link" accessibilityLabel={product.title} onPress={open}>
        <TilePicture uri={cover} mark={24} style={THUMB} />
      </Pressable>
      <View style={[a.flex_1, a.gap_xs]}>
        <View style={[row, a.gap_sm]}>
          <Text numberOfLines={2} onPress={open} style={[a.flex_1, a.text_md, a.font_medium]}>
            {product.title}
          </Text>
          <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>
            {writePrice(Number(product.price) * quantity, product.currency)}
          </Text>
        </View>
        {!!variantLabel && (
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>{variantLabel}</Text>
        )}
        {problem && (
          <View style={[row, a.align_center, a.gap_xs, selfStart]}>
            <Warning size="xs" fill={palette.negative_500} />
            <Text style={[a.text_sm, a.flex_shrink, {color: palette.negative_500}]}>
              {problem === 'owned'
                ? t`This lies on your shelf already.`
                : isTwice
                  ? t`You need this file only once`
                  : problem === 'oversold' && product.stock
                    ? t`Only ${product.stock} left`
                    : isSoldOut
                      ? t`Sold out`
                      : t`No longer for sale`}
            </Text>
          </View>
        )}
        <View style={[row, a.align_center, a.justify_between, a.pt_xs]}>
          <QuantityStepper
            value={quantity}
            most={mostPieces(product, product.stock)}
            disabled={isLeaving || problem === 'unavailable'}
            onChange={onChange}
          />
          <RemoveButton product={product} disabled={isLeaving} onRemove={() => onChange(0)} />
        </View>
      </View>
    </View>
  )
}

interface RemoveProps {
  product: BasketItem['product']
  disabled?: boolean
  onRemove: () => void
}

/**
 * Knows nothing of quantities; CartRow turns onRemove into a change to 0.
 */
function RemoveButton({product, disabled, onRemove}: RemoveProps) {
  const {t} = useLingui()
  // The press opens this question, and onRemove is tied to the "Remove" answer alone, so
  // cancelling leaves the line as it was. The product title is the message, which shows what is
  // about to go.
  const ask = () =>
    Alert.alert(t`Remove this from your basket?`, product.title, [
      {text: t`Cancel`, style: 'cancel'},
      {text: t`Remove`, style: 'destructive', onPress: onRemove},
    ])
  return (
    <Button
      label={t`Remove ${product.title}`}
      variant="ghost"
      color="secondary"
      size="small"
      shape="round"
      disabled={disabled}
      onPress={ask}
    >
      <ButtonIcon icon={Trash} />
    </Button>
  )
}
