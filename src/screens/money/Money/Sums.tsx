import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {CardMoney} from '@/lib/money/card-money'
import {
  type MoneyView,
  type PayMethod,
  periodText,
  UNKNOWN,
  type WeekLine,
} from '@/lib/money/money-view'
import type {LedgerLine} from '@/lib/orders/ledger'
import {CardBlock} from './CardBlock'
import {Figure, Figures, NextStep, Note, Part} from './parts'

interface Props {
  view: MoneyView
  card: CardMoney[]
  cardKnown: boolean
  cardFailed: boolean
  /** The ledger's sums can't be told. */
  unknown: boolean
  onRetry: () => void
  onRetryCard: () => void
  onOrders: () => void
}

/** A seller's money: cash of this week, all that came in, and what buyers paid by card. */
export function Sums({
  view: {week, ledger, empty, period},
  card,
  cardKnown,
  cardFailed,
  unknown,
  onRetry,
  onRetryCard,
  onOrders,
}: Props) {
  const {t, i18n} = useLingui()
  return (
    <>
      {empty && !unknown ? (
        <NextStep
          testID="moneyEmpty"
          title={t`No cash yet`}
          body={t`What buyers pay you on delivery or at a visit is counted here.`}
          action={t`See your orders`}
          onPress={onOrders}
        />
      ) : (
        <>
          <Part title={t`Cash this week`}>
            {week.map(line => (
              <Week key={line.currency} line={line} />
            ))}
          </Part>
          <Part title={periodText(message => i18n._(message), period, i18n.locale)}>
            <View style={a.gap_lg}>
              {ledger.map(line => (
                <Ledger key={line.currency} line={line} unknown={unknown} />
              ))}
            </View>
            {unknown ? (
              <LoadError
                variant="row"
                sentence={t`There are more sales than could be added up just now.`}
                onRetry={onRetry}
              />
            ) : (
              ledger.some(({lost}) => lost > 0) && (
                <Note>{t`Lost is what you turned down, and visits that nobody came to.`}</Note>
              )
            )}
          </Part>
        </>
      )}
      <CardBlock lines={card} known={cardKnown} failed={cardFailed} onRetry={onRetryCard} />
    </>
  )
}

function Week({line: {currency, collected, count, byMethod}}: {line: WeekLine}) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {row, rtl} = useReading()
  const money = (amount: number) => moneyText(amount, currency, i18n.locale).shown
  const names: Record<PayMethod, string> = {
    delivery: t`On delivery`,
    visit: t`At the visit`,
    prepaid: t`Paid ahead`,
  }
  return (
    <View style={a.gap_xs}>
      <View style={row}>
        <Figure
          testID={`moneyWeek-${currency}`}
          value={money(collected)}
          label={t`${plural(count, {one: 'From # sale', other: 'From # sales'})}`}
          isRTL={rtl}
        />
      </View>
      {byMethod.map(({method, amount}) => (
        <View
          key={method}
          accessible
          accessibilityLabel={named(names[method], money(amount))}
          style={[row, a.gap_md, a.px_md, a.py_2xs]}
        >
          <Text style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>{names[method]}</Text>
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_high]}>{money(amount)}</Text>
        </View>
      ))}
    </View>
  )
}

function Ledger({line, unknown}: {line: LedgerLine; unknown: boolean}) {
  const {t, i18n} = useLingui()
  const {currency, collected, owed, lost} = line
  const figure = (name: string, label: string, amount: number) => ({
    testID: `money-${name}-${currency}`,
    label,
    value: unknown ? UNKNOWN : moneyText(amount, currency, i18n.locale).shown,
  })
  return (
    <Figures
      figures={[
        figure('collected', t`Collected`, collected),
        figure('owed', t`Still owed`, owed),
        figure('lost', t({message: 'Lost', context: 'Money'}), lost),
      ]}
    />
  )
}
