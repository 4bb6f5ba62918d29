/*
 * Puts payout methods and saved details into words for the seller. `useSentTo` joins the label
 * that `useMethodWords` gives with the bank and the masked number.
 */
import {useLingui} from '@lingui/react/macro'
import type {PayoutMethod} from '@/lib/money/api/payouts'
import {isolated} from '@/lib/strings/text'
import {maskedNumber} from './details'

interface MethodWords {
  label: string
  note: string
}

/** Gives what a way to be paid is called, and what it asks of the seller. */
export function useMethodWords(): (method?: string) => MethodWords {
  const {t} = useLingui()
  const onePicksUp = t`You collect the money with your identity card.`
  return method => {
    switch (method) {
      case 'bank_transfer':
        return {label: t`Bank transfer`, note: t`Straight to your bank account.`}
      case 'wise':
        return {label: 'Wise', note: t`To your account there, or through it to your bank.`}
      case 'western_union':
        return {label: 'Western Union', note: onePicksUp}
      case 'moneygram':
        return {label: 'MoneyGram', note: onePicksUp}
      // `OFFERED_METHODS` has no hawala, but details that name it still get words of their own.
      case 'hawala':
        return {label: t`Hawala`, note: t`Through somebody you both trust.`}
      case 'cash':
        return {label: t`Cash`, note: t`We will call you to agree where to hand it over.`}
      // Also takes `other`, undefined and any method not named above.
      default:
        return {label: t`Another way`, note: t`Tell us how, and we will see to it.`}
    }
  }
}

/** Where the money goes, in one line. */
export function useSentTo(details?: PayoutMethod | null): string | null {
  // Hooks have to run in the same order on every render, so this comes before the early return.
  const wordsOf = useMethodWords()
  if (!details) return null
  const {methodPreference, bankName} = details
  const masked = maskedNumber(details)
  const parts = [
    methodPreference && wordsOf(methodPreference).label,
    bankName && isolated(bankName),
    masked && isolated(masked),
  ]
  // Missing parts leave no separator behind, and with no part at all the result is null.
  return parts.filter(Boolean).join(' · ') || null
}
