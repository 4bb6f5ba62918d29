/*
 * Shows one payout in a sheet as a list of labelled facts, followed by the failure message if it
 * failed. The sheet is open as long as the caller passes a payout, and the caller closes it by
 * clearing that payout in onClose. The facts are built anew on each render from the payout and
 * from usePayoutFacts, and those without a value are left out.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {
  MirvakSheet,
  type SheetFact,
  SheetFacts,
  SheetHead,
  SheetNoteText,
  SheetScroll,
} from '@/components/MirvakSheet'
import {writePrice} from '@/lib/currency/currency'
import type {Payout} from '@/lib/money/api/payouts'
import {dayOf, rateText, shownAmount} from '@/lib/money/payouts'
import {statusOf} from './status'
import {usePayoutFacts} from './usePayoutFacts'

/** All about one payout. */
export function PayoutDetailModal({payout, onClose}: {payout?: Payout; onClose: () => void}) {
  const {t} = useLingui()
  // It stays as it is while the sheet leaves.
  const [last, setLast] = useState(payout)
  // Setting state during render makes React render again at once, before the children. The
  // comparison stops that from looping, and an undefined payout is skipped, so the last one stays
  // in place.
  if (payout && payout !== last) setLast(payout)
  return (
    <MirvakSheet open={!!payout} onClose={onClose} label={t`Payout`} testID="payoutSheet">
      {last && <Facts payout={last} />}
    </MirvakSheet>
  )
}

function Facts({payout}: {payout: Payout}) {
  const {t, i18n} = useLingui()
  const factsOf = usePayoutFacts()
  const {amount, currency} = shownAmount(payout)
  const {platformAmount, platformCurrency, exchangeRate, reference, arrivalDate} = payout
  const {way, instant, asked} = factsOf(payout)
  // A payout shown as 92 EUR with a platformAmount of 100 and a platformCurrency of USD gets a
  // line for what was sent; with the same currency on both sides it does not.
  const isExchanged = typeof platformAmount === 'number' && platformCurrency !== currency
  // An entry may be false or have an empty value. The filter below drops both, so a payout without
  // a reference simply has no such line.
  const facts: (SheetFact | false)[] = [
    {label: t`Amount`, value: writePrice(amount, currency), strong: true},
    {label: t`Status`, value: statusOf(payout.status, message => i18n._(message)).label},
    isExchanged && {
      label: t({message: 'Sent', context: 'An amount of money'}),
      value: writePrice(platformAmount, platformCurrency || 'USD'),
    },
    isExchanged && !!exchangeRate && {label: t`Exchange rate`, value: rateText(exchangeRate)},
    {
      label: t({message: 'How', context: 'A payout was made'}),
      value: [way, instant].filter(Boolean).join(' · '),
    },
    {label: t`Asked for on`, value: asked},
    {label: t`Arrival`, value: dayOf(arrivalDate)},
    {label: t`Reference`, value: reference ?? ''},
  ]
  return (
    <SheetScroll fit>
      <SheetHead title={t`Payout`} />
      <SheetFacts facts={facts.filter((fact): fact is SheetFact => !!fact && !!fact.value)} />
      {payout.status === 'failed' && !!payout.failureMessage && (
        <SheetNoteText>{payout.failureMessage}</SheetNoteText>
      )}
    </SheetScroll>
  )
}
