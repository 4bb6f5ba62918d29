import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {Window_Stroke2_Corner2_Rounded as Window} from '@/components/icons/Window'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {CommerceProduct, StoreProfile} from '@/lib/trade/api/types'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'
import {conditionWords, deliveryWords, returnWords, stockWords} from './words'

interface Props {
  product: CommerceProduct
  store: StoreProfile | undefined
  stock: number | undefined
}

/** What somebody wants to know before the first tap on "Buy": how it comes, and whether it can go back. */
export function ProductBuyBox({product, store, stock}: Props) {
  const {deliveryMethod, condition, sellerDid} = product
  const {t} = useLingui()
  const {row, textEnd} = useReading()
  const {atoms, palette} = useTheme()
  const {write} = useWriteToSeller(sellerDid)
  const left = stockWords(stock)
  const known = conditionWords(condition)
  const facts = [
    {
      key: 'how',
      icon: Window,
      text: t(deliveryWords(deliveryMethod)),
      note: deliveryMethod === 'cod' ? t`You pay when you get it.` : known && t(known),
    },
    {
      key: 'returns',
      icon: Shield,
      text: t(returnWords(store?.returnPolicy)),
      note: left && t(left),
      onPress: store?.returnPolicy ? undefined : write,
    },
  ]
  return (
    <View testID="productBuyBox" style={a.gap_md}>
      {facts.map(({key, icon: Icon, text, note, onPress}) => (
        <View key={key} style={[row, a.align_center, a.gap_md]}>
          <Icon size="md" fill={atoms.text_contrast_medium.color} />
          <Text
            role={onPress && 'button'}
            accessibilityHint={onPress && t`Opens the chat`}
            onPress={onPress}
            style={[
              a.flex_1,
              a.text_md,
              a.font_medium,
              a.leading_snug,
              onPress && {color: palette.primary_600},
            ]}
          >
            {text}
          </Text>
          {!!note && (
            <Text
              style={[
                // A short one leaves the fact its line.
                {maxWidth: '50%'},
                textEnd,
                a.text_sm,
                a.leading_snug,
                a.tabular,
                atoms.text_contrast_medium,
              ]}
            >
              {note}
            </Text>
          )}
        </View>
      ))}
    </View>
  )
}
