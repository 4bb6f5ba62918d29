/*
 * Turns what was typed into the form for a payment by hand into the record of it, or into the
 * names of the number fields that can't be read.
 */
import type {AdminPayout, ManualPayout} from '@/lib/money/api/admin-payouts'
import {latinDigits} from '@/lib/numbers/read'

export interface ManualForm {
  platformAmount: string
  disbursementMethod: string
  sellerCurrency: string
  amountSellerCurrency: string
  exchangeRate: string
  disbursementReference: string
  notes: string
}

/** Digits with one point, in any script. A comma is none: "1,500" could be either. */
export function readPlainNumber(text: string): number | undefined {
  // The Arabic thousands sign is refused before `latinDigits` runs, so "١٬٥٠٠" can't come out as a
  // number.
  const typed = text.includes('\u066C') ? '' : latinDigits(text).trim()
  const value = /^(\d+\.?\d*|\.\d+)$/.test(typed) ? Number(typed) : 0
  // Zero, which also stands for text that didn't match, is refused, and so are digits so many that
  // they overflow to Infinity.
  return value > 0 && Number.isFinite(value) ? value : undefined
}

export type NumberField = 'platformAmount' | 'amountSellerCurrency' | 'exchangeRate'

/** The record of a payment that was made by hand, or the fields that are no numbers. */
export function recordOf(
  {sellerDid, currency}: Pick<AdminPayout, 'sellerDid' | 'currency'>,
  form: ManualForm,
): Omit<ManualPayout, 'requestKey'> | NumberField[] {
  // Null marks a field that is wrong, undefined an optional one left blank; a blank
  // `platformAmount` is wrong.
  const numberOf = (name: NumberField) =>
    form[name].trim() || name === 'platformAmount'
      ? (readPlainNumber(form[name]) ?? null)
      : undefined
  const numbers = {
    platformAmount: numberOf('platformAmount'),
    amountSellerCurrency: numberOf('amountSellerCurrency'),
    exchangeRate: numberOf('exchangeRate'),
  }
  const wrong = (Object.keys(numbers) as NumberField[]).filter(name => numbers[name] === null)
  const {platformAmount, amountSellerCurrency, exchangeRate} = numbers
  // A missing `platformAmount` is already in `wrong`, so the second check only narrows its type.
  if (wrong.length || !platformAmount) return wrong
  return {
    sellerDid,
    platformCurrency: currency,
    platformAmount,
    disbursementMethod: form.disbursementMethod,
    sellerCurrency: form.sellerCurrency.trim().toUpperCase() || undefined,
    amountSellerCurrency: amountSellerCurrency ?? undefined,
    exchangeRate: exchangeRate ?? undefined,
    disbursementReference: form.disbursementReference.trim() || undefined,
    notes: form.notes.trim() || undefined,
  }
}
