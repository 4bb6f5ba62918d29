import {useLingui} from '@lingui/react/macro'
import {PayoutWaits, useIsPaidNowhere} from '@/components/money/PayoutWaits'
import {Row} from '@/components/studio-kit/Row'
import {type CardMoney, payDayText} from '@/lib/money/card-money'

/** When a balance is paid out, or what that waits for. */
export function NextPayment({line: {available, nextPaymentOn}}: {line: CardMoney}) {
  const {t, i18n} = useLingui()
  const isNowhere = useIsPaidNowhere()
  if (isNowhere && (available > 0 || nextPaymentOn)) return <PayoutWaits />
  if (!nextPaymentOn) return null
  return (
    <Row title={t`Next payment`} titleLines={2} value={payDayText(nextPaymentOn, i18n.locale)} />
  )
}
