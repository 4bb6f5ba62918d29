import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useStatusColors} from '@/components/theme'
import type {CommerceProduct, StoreProfile} from '@/lib/trade/api/types'
import {DetailRow} from './DetailRow'
import {conditionWords, deliveryWords, returnWords, stockWords} from './words'

interface Props {
  product: CommerceProduct
  store: StoreProfile | undefined
  stock: number | undefined
}

/** The facts about a product, a row each. */
export function Details({product: {condition, deliveryMethod}, store, stock}: Props) {
  const {t} = useLingui()
  const {danger} = useStatusColors()
  const left = stockWords(stock)
  const inStock = stock === 0 ? t`Sold out` : left && t(left)
  const rows = [
    {label: t`Condition`, value: t(conditionWords(condition))},
    {label: t`Delivery`, value: t(deliveryWords(deliveryMethod))},
    {label: t`Returns`, value: t(returnWords(store?.returnPolicy))},
    {label: t`Stock`, value: inStock, valueColor: stock === 0 ? danger : undefined},
  ].flatMap(({value, ...rest}) => (value ? {...rest, value} : []))
  return (
    <View>
      {rows.map((row, index) => (
        <DetailRow key={row.label} {...row} isLast={index === rows.length - 1} />
      ))}
    </View>
  )
}
