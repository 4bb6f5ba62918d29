import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useStatusColors} from '@/components/theme'
import type {CommerceProduct, StoreProfile} from '@/lib/trade/api/types'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'
import {DetailRow} from './DetailRow'
import {conditionWords, deliveryWords, returnWords, stockWords} from './words'

interface Props {
  product: CommerceProduct
  store: StoreProfile | undefined
  stock: number | undefined
  /** The short facts stand above already: here comes what they leave out. */
  isRest?: boolean
}

/** The facts about a product, a row each. */
export function Details({product, store, stock, isRest = false}: Props) {
  const {t} = useLingui()
  const {condition, deliveryMethod, sellerDid} = product
  const {write} = useWriteToSeller(sellerDid)
  const {danger} = useStatusColors()
  const left = stockWords(stock)
  const inStock = stock === 0 ? t`Sold out` : left && t(left)
  const ask = store?.returnPolicy ? undefined : write
  const known = conditionWords(condition)
  const first = {label: t`Condition`, value: known && t(known)}
  const all = [
    first,
    {label: t`Delivery`, value: t(deliveryWords(deliveryMethod))},
    {
      label: t({message: 'Returns', context: 'What a shop takes back'}),
      value: t(returnWords(store?.returnPolicy)),
      onPress: ask,
      hint: t`Opens the chat`,
    },
    {label: t`Stock`, value: inStock, valueColor: stock === 0 ? danger : undefined},
  ]
  const wanted = isRest ? (deliveryMethod === 'cod' ? [first] : []) : all
  const rows = wanted.flatMap(({value, ...rest}) => (value ? {...rest, value} : []))
  if (!rows.length) return null
  return (
    <View>
      {rows.map((row, index) => (
        <DetailRow key={row.label} {...row} isLast={index === rows.length - 1} />
      ))}
    </View>
  )
}
