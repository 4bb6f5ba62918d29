import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {RowEnd} from '@/components/kit/RowEnd'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {saleIcon} from '@/components/shop/seller-list/sale-icon'
import {useSaleStatus, useSaleTitle} from '@/components/shop/seller-list/sale-state'
import {Money, moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {atoms as a} from '@/components/theme'
import {beginsAt, type Sale, saleDetailParams} from '@/lib/orders/sale'
import {whenText} from '@/lib/orders/when'
import {soonText} from '@/lib/strings/dates'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** What was sold, to whom, when, for how much, and how it stands. */
export function SaleRow({sale, now}: {sale: Sale; now: Date}) {
  const {t, i18n} = useLingui()
  const reading = useReading()
  const navigation = useNavigationDeduped()
  const getTimeAgo = useGetTimeAgo()
  const status = useSaleStatus()(sale)
  const {kind, id, buyerName, total, currency, at, scheduledFor} = sale
  const title = useSaleTitle()(sale)
  const isTold = !Number.isNaN(Date.parse(at))
  const time = scheduledFor && soonText(i18n, scheduledFor)
  const when =
    kind === 'booking'
      ? whenText(i18n.locale, beginsAt(sale), null, sale.unit, sale.unitCount)
      : time
        ? t`For ${time}`
        : isTold && getTimeAgo(at, now)
  const subtitle = reading.inLine(sanitizeDisplayName(buyerName), when)
  // A table that costs nothing has no price.
  const amount = total !== 0 && moneyText(total, currency, i18n.locale).shown
  return (
    <View style={a.px_lg}>
      <Row
        testID={`sale-${id}`}
        leading={<ProductThumb size={56} uri={sale.image} icon={saleIcon(sale)} />}
        title={title}
        titleLines={2}
        subtitle={subtitle}
        subtitleLines={2}
        accessibilityLabel={reading.listed([title, subtitle, amount, status.label])}
        accessibilityHint={t`Opens the sale`}
        trailing={
          <RowEnd>
            {total !== 0 && <Money amount={total} currency={currency} />}
            <Status atEnd {...status} />
          </RowEnd>
        }
        onPress={() => navigation.navigate('SaleDetail', saleDetailParams(sale))}
      />
    </View>
  )
}
