import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {moneyText} from '@/components/studio-kit/Money'
import type {PayoutMethodSettings, PayoutRequest} from '@/lib/money/api/diamond-payouts'
import {maskedAccount, type Terms} from '@/lib/money/diamond-payout'
import {DATE_PARTS} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {CANCELLED_BY_USER} from '@/state/money/queries/wallet/diamonds'

/** Gives an amount in dollars as the app's language writes it. */
export function useUsd() {
  const {i18n} = useLingui()
  return (amount: number) => moneyText(amount, 'USD', i18n.locale).shown
}

export function useDiamondsText() {
  const {t} = useLingui()
  return (diamonds: number) => t`${plural(diamonds, {one: '# diamond', other: '# diamonds'})}`
}

/** How a request stands, in a word. */
export function useStatusWords(status: string, adminNotes?: string): string {
  const {t} = useLingui()
  switch (status) {
    case 'pending':
      return t({message: 'Pending', context: 'A payout'})
    case 'approved':
      return t({message: 'Approved', context: 'A payout'})
    case 'processing':
      return t({message: 'Processing', context: 'A payout'})
    case 'completed':
      return t({message: 'Completed', context: 'A payout'})
    case 'rejected':
      return adminNotes === CANCELLED_BY_USER
        ? t({message: 'Cancelled', context: 'A payout'})
        : t({message: 'Declined', context: 'A payout'})
    default:
      return status
  }
}

interface MethodLine {
  title: string
  detail: string
}

/** The saved payout method in one line; nothing while none is saved. */
export function useMethodLine(settings?: PayoutMethodSettings): MethodLine | undefined {
  const {t} = useLingui()
  if (!settings) return
  const {paymentMethod, paymentDetails = {}} = settings
  const {email = '', bankName, iban, accountNumber} = paymentDetails
  switch (paymentMethod) {
    case 'paypal':
      return {title: 'PayPal', detail: email}
    case 'bank_transfer': {
      // Each reads in its own order, whichever way the names around it run.
      const masked = maskedAccount(iban || accountNumber)
      const detail = [bankName, masked && isolated(masked)].filter(Boolean).join(' ')
      return {title: t`Bank transfer`, detail: detail && isolated(detail)}
    }
    default:
      return {title: t`Your payout method`, detail: ''}
  }
}

/** When a request was made, and how much it was for. */
export function useRequestLine() {
  const {i18n} = useLingui()
  const diamondsText = useDiamondsText()
  return ({diamondsAmount, createdAt}: PayoutRequest, ...more: (string | undefined)[]) => {
    const date = new Date(createdAt)
    const day = Number.isNaN(date.getTime()) ? '' : i18n.date(date, DATE_PARTS)
    return [diamondsText(diamondsAmount), day, ...more].filter(Boolean).join(' · ')
  }
}

/** Gives why a number of diamonds can't be paid out. */
export function useRefusalWords({least, leastUsd, available}: Terms) {
  const {t} = useLingui()
  const diamondsText = useDiamondsText()
  const some = diamondsText(least)
  const money = useUsd()(leastUsd)
  const own = diamondsText(available)
  return (refusal: 'tooFew' | 'tooMany') =>
    refusal === 'tooFew'
      ? t`The least that is paid out is ${some}, which is ${money}.`
      : t`You have ${own} to cash out, and no more.`
}

/** Gives what is missing in a payout method. */
export function useMissingWords() {
  const {t} = useLingui()
  return (missing: 'email' | 'bank') =>
    missing === 'email'
      ? t`Enter the e-mail address of your PayPal account.`
      : t`Enter the name, the IBAN and the bank.`
}
