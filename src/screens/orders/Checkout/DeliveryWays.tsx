import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {ShippingRate} from '@/lib/trade/api/types'
import type {CheckoutForm} from './form'

/** How fast it comes, and what that costs. */
export function DeliveryWays({ways}: {ways: CheckoutForm['ways']}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {rates, rate, isLoading, isError, refetch, pick} = ways
  if (isLoading) return <LoadingPlaceholder width="100%" height={44} />
  if (isError) {
    return (
      <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
        <LoadError
          variant="row"
          sentence={t`The ways of delivery could not be loaded.`}
          onRetry={() => void refetch()}
        />
      </View>
    )
  }
  if (!rates?.length) {
    return (
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {rates
          ? t`The shop arranges the delivery with you.`
          : t`Choose a country to see how it can be sent.`}
      </Text>
    )
  }
  return (
    <Toggle.Group
      type="radio"
      label={t`Delivery`}
      values={rate ? [rate.id] : []}
      onChange={([id]) => pick(id)}
      style={a.gap_md}
    >
      {rates.map(one => (
        <Way key={one.id} rate={one} />
      ))}
    </Toggle.Group>
  )
}

function Way({rate: {id, rateName, rateAmount, currency, ...days}}: {rate: ShippingRate}) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {estimatedDaysMax: most, estimatedDaysMin: least = most} = days
  const price = rateAmount ? writePrice(rateAmount, currency) : t`Free`
  const time =
    most === undefined
      ? undefined
      : least === most
        ? t`${plural(most, {one: '# day', other: '# days'})}`
        : t`${least} to ${plural(most, {one: '# day', other: '# days'})}`
  return (
    <Toggle.Item name={id} label={listed([rateName, time, price])}>
      <Toggle.Radio />
      <View style={[a.flex_1, row, a.align_baseline, a.gap_sm, a.px_xs]}>
        <View style={[a.flex_1, row, a.flex_wrap, a.align_baseline, {columnGap: 8}]}>
          <Text style={[a.flex_shrink, a.text_md, a.font_medium]}>{rateName}</Text>
          <Text style={[a.flex_shrink, a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {time}
          </Text>
        </View>
        <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>{price}</Text>
      </View>
    </Toggle.Item>
  )
}
