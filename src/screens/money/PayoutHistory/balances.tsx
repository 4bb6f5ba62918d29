/*
 * Draws the money that has not been paid out yet: a card for each currency's balance, a note on
 * the next release and a list of what is held back. The two exported cards differ only in the
 * words on the button and leave the rest to BalanceCard. Nothing here loads data; the screen
 * passes everything in, and onAsk hands the wish for a payout back to it.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {MoneyNoteText} from '@/components/money/money-shell/MoneyShell'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {PayoutRecovery} from '@/lib/money/api/payouts'
import type {CardMoney} from '@/lib/money/card-money'
import {daysUntil, holdSums} from '@/lib/money/payouts'
import {NextPayment} from '../Money/NextPayment'

interface CardProps {
  line: CardMoney
  /**
   * Takes no argument, because the caller has already tied it to the line.
   */
  onAsk: () => void
}

/** For sellers whom the card processor pays: it can do so at once. */
export function StripeBalanceCard(props: CardProps) {
  const {t} = useLingui()
  return <BalanceCard {...props} action={t`Pay out now`} />
}

/** For sellers whom the platform pays by hand, on their word or on its next day of payment. */
export function PlatformManualBalanceCard(props: CardProps) {
  const {t} = useLingui()
  return <BalanceCard {...props} action={t`Ask for a payout`} />
}

/**
 * The button is there only when something is available, so nobody can ask for a payout of 0, and
 * the row for money on its way likewise needs more than 0. With several currencies there are
 * several cards with the same button text, so the button's label adds the currency to tell them
 * apart.
 */
function BalanceCard({line, action, onAsk}: CardProps & {action: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, alignStart} = useReading()
  const {currency, available, inFlight} = line
  // Used for both the visible figure and the spoken label, so the two cannot differ.
  const written = writePrice(available, currency)
  return (
    <Surface>
      <View testID={`balance-${currency}`} style={[a.p_md, a.gap_md, alignStart]}>
        <View
          accessible
          accessibilityLabel={t`Ready to be paid out: ${written}`}
          style={[a.w_full, a.gap_2xs]}
        >
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`Ready to be paid out`}</Text>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.6}
            style={[a.text_3xl, a.font_bold, a.tabular]}
          >
            {written}
          </Text>
        </View>
        {available > 0 && (
          <Button
            label={listed([action, currency])}
            color="primary"
            size="small"
            onPress={() => onAsk()}
          >
            <ButtonText>{action}</ButtonText>
          </Button>
        )}
      </View>
      {inFlight > 0 && <Row title={t`On its way`} sum={writePrice(inFlight, currency)} />}
      <NextPayment line={line} />
    </Surface>
  )
}

interface ReleaseProps {
  /**
   * Must be a real Date; the screen converts what the server sent before it gets here.
   */
  releaseAt: Date
  amount: number
  currency: string
}

/** What is held back for a while, and how long still. */
export function NextReleaseCountdown({releaseAt, amount, currency}: ReleaseProps) {
  const {t} = useLingui()
  // Counted at render time with no timer, so the number changes only when something renders the
  // note again.
  const days = daysUntil(releaseAt, new Date())
  const written = writePrice(amount, currency)
  // Put as one piece into the sentence below: 1 gives "in 1 day" and 3 gives "in 3 days". With 0
  // days it is not used, as the sentence then says today.
  const wait = t`${plural(days, {one: 'in # day', other: 'in # days'})}`
  return (
    <MoneyNoteText>
      {days === 0 ? t`${written} becomes yours today.` : t`${written} becomes yours ${wait}.`}
    </MoneyNoteText>
  )
}

/** Why some money is not there yet. */
export function HoldExplainer({holds}: {holds: NonNullable<PayoutRecovery['holds']>}) {
  const {t} = useLingui()
  // One entry per currency, with the reserve and everything else added up apart. A currency with a
  // reserve of 50 and nothing else gives a single row, since the part that is 0 becomes false.
  // Both rows of a currency share its code, so their keys need the added ending.
  const sums = holdSums(holds)
  // With nothing held the whole surface goes, title and footnote included, so callers can pass an
  // empty list.
  if (!sums.length) return null
  return (
    <Surface
      title={t`Held back`}
      footnote={t`A reserve covers refunds that buyers may still ask for. What is in question is yours as soon as it is settled.`}
    >
      {sums.flatMap(({currency, reserve, other}) => [
        reserve > 0 && (
          <Row key={`${currency}-reserve`} title={t`Reserve`} sum={writePrice(reserve, currency)} />
        ),
        other > 0 && (
          <Row key={`${currency}-other`} title={t`In question`} sum={writePrice(other, currency)} />
        ),
      ])}
    </Surface>
  )
}
