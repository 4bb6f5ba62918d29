/*
 * Holds the rules for paying out diamonds, without any state or requests of its own. `termsOf`
 * turns the backend's balance into complete terms, against which `worthOf` and `refusalOf` measure
 * the amount that `readDiamonds` takes from typed text. `formOf` and `settingsOf` convert between
 * saved settings and a form made of plain strings.
 */
import type {PayoutBalance, PayoutMethodSettings} from '@/lib/money/api/diamond-payouts'
import {latinDigits} from '@/lib/numbers/read'
import {roundTo} from '@/lib/numbers/write'
import {DOLLARS_A_DIAMOND, LEAST_DIAMONDS_PAID_OUT, LEAST_DOLLARS_PAID_OUT} from './limits'

/** What diamonds are paid out for, and from how many on. */
export interface Terms {
  available: number
  least: number
  leastUsd: number
  usdEach: number
}

/**
 * `||` rather than `??`, so that a minimum or rate of 0 falls back to the limits as a missing one
 * does.
 */
export const termsOf = (balance?: PayoutBalance): Terms => ({
  available: balance?.availableDiamonds || 0,
  least: balance?.minimumPayout || LEAST_DIAMONDS_PAID_OUT,
  leastUsd: balance?.minimumPayoutUsd || LEAST_DOLLARS_PAID_OUT,
  usdEach: balance?.conversionRate || DOLLARS_A_DIAMOND,
})

/** Diamonds are whole: what follows the first digits does not count. */
export function readDiamonds(text: string): number | undefined {
  // Digits of other scripts are converted first, because `\d` matches only 0 to 9.
  const digits = /^\s*(\d+)/.exec(latinDigits(text))?.[1]
  return digits === undefined ? undefined : Number(digits)
}

export const worthOf = (diamonds: number, {usdEach}: Terms) => roundTo(diamonds * usdEach)

/**
 * Undefined means that the amount is acceptable; both bounds are inclusive. The minimum is tested
 * first, so an amount below it is 'tooFew' even when it also exceeds what is available.
 */
export function refusalOf(diamonds: number | undefined, {least, available}: Terms) {
  if (diamonds === undefined || diamonds < least) return 'tooFew'
  if (diamonds > available) return 'tooMany'
}

export type MethodName = 'paypal' | 'bank_transfer'

export interface MethodForm {
  paymentMethod: string
  email: string
  accountHolderName: string
  iban: string
  bankName: string
}

export const EMPTY_FORM: MethodForm = {
  paymentMethod: 'paypal',
  email: '',
  accountHolderName: '',
  iban: '',
  bankName: '',
}

/**
 * `paymentDetails` can be undefined at run time despite its type, since its reader falls back to
 * that.
 */
export const formOf = ({paymentMethod, paymentDetails}: PayoutMethodSettings): MethodForm => ({
  paymentMethod: paymentMethod || 'paypal',
  email: paymentDetails?.email ?? '',
  accountHolderName: paymentDetails?.accountHolderName ?? '',
  iban: paymentDetails?.iban ?? '',
  bankName: paymentDetails?.bankName ?? '',
})

/** What to save, or what is missing. */
export function settingsOf(form: MethodForm): PayoutMethodSettings | 'email' | 'bank' {
  const {paymentMethod} = form
  const [email, accountHolderName, iban, bankName] = [
    form.email,
    form.accountHolderName,
    form.iban,
    form.bankName,
  ].map(text => text.trim())
  switch (paymentMethod) {
    case 'paypal':
      return email ? {paymentMethod, paymentDetails: {email}} : 'email'
    case 'bank_transfer':
      // All three must be left after trimming; the result does not tell which one is missing.
      return accountHolderName && iban && bankName
        ? {paymentMethod, paymentDetails: {accountHolderName, iban, bankName}}
        : 'bank'
    // Another method keeps its name but is saved without details, whatever the form holds.
    default:
      return {paymentMethod, paymentDetails: {}}
  }
}

/** Enough of an account number to know it by. */
export function maskedAccount(number = ''): string {
  // Spaces go first, so that they count neither towards the length nor among the last four.
  const told = number.replace(/\s/g, '')
  return told.length > 4 ? `•••• ${told.slice(-4)}` : told
}
