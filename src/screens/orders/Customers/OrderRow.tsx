import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {BesideWords} from '@/components/kit/BesideWords'
import {RowWords} from '@/components/kit/RowWords'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {ORDER_STATUS_COLORS, orderStatusRole} from '@/components/orders/status-colors'
import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'
import {Text} from '@/components/Text/Text'
import {atoms as a, tint, useStatusColors, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {CustomerDetail} from '@/lib/orders/api/customers'
import {sellerStatusOf} from '@/lib/orders/sale'
import {DATE_PARTS} from '@/lib/strings/dates'
import {useStoreCurrency} from '@/state/money/queries/seller'

interface Props {
  order: NonNullable<CustomerDetail['orders']>[number]
  isLast: boolean
  onPress: () => void
}

const UNKNOWN = '#6B7280'

/** One order of a customer. */
export function OrderRow({order, isLast, onPress}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, alignStart, alignEnd} = useReading()
  const room = useRoomForWords()
  const colors = useStatusColors()
  const labels = useOrderStatusLabels()
  const {currency: own} = useStoreCurrency()
  const {id, orderNumber, productTitle, createdAt, total, currency} = order
  // Nobody tells here when it was confirmed.
  const status = sellerStatusOf({...order, confirmedAt: createdAt})
  const title = [orderNumber && `#${orderNumber}`, productTitle].filter(Boolean).join(' · ')
  const date = i18n.date(createdAt, DATE_PARTS)
  const amount = money(total, currency || own)
  const label = labels[status] ?? status
  const fill = ORDER_STATUS_COLORS[status]
  const ink = fill ? colors[orderStatusRole(status)] : atoms.text_contrast_medium.color
  return (
    <Pressable
      testID={`customerOrder-${id}`}
      role="button"
      accessibilityLabel={listed([title, date, amount, label])}
      accessibilityHint={t`Opens the order`}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.py_md,
        !isLast && [styles.line, atoms.border_contrast_low],
        pressed && {opacity: 0.6},
      ]}
    >
      <BesideWords>
        <RowWords>
          <Text emoji numberOfLines={2} style={[a.text_sm, a.font_semi_bold]}>
            {title}
          </Text>
          <Text style={[a.text_2xs, atoms.text_contrast_medium]}>{date}</Text>
        </RowWords>
        <View style={[room ? alignStart : alignEnd, a.gap_xs]}>
          <Text style={[a.text_sm, a.font_bold, a.tabular]}>{amount}</Text>
          <View style={[styles.badge, {backgroundColor: tint(fill ?? UNKNOWN, '15')}]}>
            <Text style={[styles.label, {color: ink}]}>{label}</Text>
          </View>
        </View>
      </BesideWords>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  line: {borderBottomWidth: 1},
  badge: {paddingHorizontal: 6, paddingVertical: 2, borderRadius: 6},
  label: {fontSize: 11, fontWeight: '700', textTransform: 'uppercase'},
})
