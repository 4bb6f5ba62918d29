import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import type {CardMoney} from '@/lib/money/card-money'
import {UNKNOWN} from '@/lib/money/money-view'
import {NextPayment} from './NextPayment'
import {Note, Part} from './parts'

interface CardState {
  lines: CardMoney[]
  known: boolean
  /** There is no reply, or one that can't be relied on. */
  failed: boolean
  onRetry: () => void
}

/** What buyers paid by card, and when it comes. */
export function CardBlock({lines, known, failed, onRetry}: CardState) {
  const {t} = useLingui()
  return (
    <Part title={t`Paid by card`}>
      {failed ? (
        <Surface>
          <Row title={t`Owed to you`} value={UNKNOWN} />
          <LoadError
            variant="row"
            sentence={t`Your card money could not be loaded.`}
            onRetry={onRetry}
          />
        </Surface>
      ) : !known ? (
        <Surface>
          <Loading rows={3} />
        </Surface>
      ) : lines.length ? (
        lines.map(line => <CardLine key={line.currency} line={line} />)
      ) : (
        <Note>
          {t`No card money is due to you yet. What buyers pay by card is yours once the sale is done, and is paid out every week.`}
        </Note>
      )}
    </Part>
  )
}

function CardLine({line}: {line: CardMoney}) {
  const {t, i18n} = useLingui()
  const {currency, owed, available, inFlight} = line
  const money = (amount: number) => moneyText(amount, currency, i18n.locale).shown
  return (
    <Surface>
      <Row testID={`cardMoney-${currency}`} title={t`Owed to you`} sum={money(owed)} />
      <Row title={t`Ready to be paid out`} titleLines={2} sum={money(available)} />
      {inFlight > 0 && <Row title={t`On its way`} sum={money(inFlight)} />}
      <NextPayment line={line} />
    </Surface>
  )
}
