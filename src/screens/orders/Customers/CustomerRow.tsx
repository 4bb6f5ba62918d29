import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {BesideWords} from '@/components/kit/BesideWords'
import {RowEnd} from '@/components/kit/RowEnd'
import {RowWords} from '@/components/kit/RowWords'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {Customer} from '@/lib/orders/api/customers'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useCustomerName} from './useCustomerName'
import {segmentColor, useSegmentLabels} from './words'

/** One customer: how often they bought, when last, and for how much. */
export function CustomerRow({customer, onPress}: {customer: Customer; onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const colors = useStatusColors()
  const labels = useSegmentLabels()
  const {currency: own} = useStoreCurrency()
  const {id, avatar, segment, currency, total_spent = 0, orders_count = 0, last_order_at} = customer
  const name = useCustomerName()(customer)
  const last = last_order_at && i18n.date(last_order_at, {day: 'numeric', month: 'short'})
  const orders = orders_count
    ? t`${plural(orders_count, {one: '# order', other: '# orders'})}`
    : t`No order yet`
  const details = [orders, last].filter(Boolean).join(' · ')
  const spent = total_spent > 0 ? money(total_spent, currency || own) : ''
  const standing = segment && (labels[segment] ?? segment)
  return (
    <Pressable
      testID={`customer-${id}`}
      role="button"
      accessibilityLabel={listed([name, standing, details, spent])}
      accessibilityHint={t`Shows what they bought, and how to reach them`}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_sm,
        pressed && {opacity: 0.6},
      ]}
    >
      <UserAvatar avatar={avatar} size={44} name={name} />
      <BesideWords>
        <RowWords>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
            {name}
          </Text>
          <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
            {details}
          </Text>
        </RowWords>
        <RowEnd>
          {!!spent && <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>{spent}</Text>}
          {!!standing && (
            <View style={[row, a.align_center, a.gap_xs]}>
              <View
                style={[
                  a.rounded_full,
                  {width: 7, height: 7, backgroundColor: segmentColor(segment, colors)},
                ]}
              />
              <Text style={[a.text_sm, atoms.text_contrast_medium]}>{standing}</Text>
            </View>
          )}
        </RowEnd>
      </BesideWords>
    </Pressable>
  )
}
