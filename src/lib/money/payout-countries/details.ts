/*
 * Fills the form for how a seller is paid from the saved details, checks that it is complete, and
 * reduces it to what is sent or shown. `takesBankDetails` decides both which fields are needed and
 * whether the bank account is sent, so the two agree.
 */
import type {PayoutMethod} from '@/lib/money/api/payouts'

type MethodPreference = NonNullable<PayoutMethod['methodPreference']>

/** What sellers choose from, in this order. */
export const OFFERED_METHODS = [
  'bank_transfer',
  'wise',
  'western_union',
  'moneygram',
  'cash',
  'other',
] as const satisfies readonly MethodPreference[]

export type PayoutForm = Required<PayoutMethod>

/**
 * Every field becomes a string, so that the functions below can trim it without asking for
 * undefined.
 */
export const formOf = (saved: PayoutMethod = {}): PayoutForm => ({
  methodPreference: saved.methodPreference ?? 'bank_transfer',
  beneficiaryName: saved.beneficiaryName ?? '',
  bankName: saved.bankName ?? '',
  accountNumber: saved.accountNumber ?? '',
  swiftCode: saved.swiftCode ?? '',
  beneficiaryAddress: saved.beneficiaryAddress ?? '',
  phoneNumber: saved.phoneNumber ?? '',
  notes: saved.notes ?? '',
})

export const takesBankDetails = (method: MethodPreference) =>
  method === 'bank_transfer' || method === 'wise'

/** What is sent: nothing that is empty, and no bank account where the money goes another way. */
export function detailsOf(form: PayoutForm): PayoutMethod {
  const {methodPreference, bankName, accountNumber, swiftCode, ...others} = form
  const bank = takesBankDetails(methodPreference) ? {bankName, accountNumber, swiftCode} : {}
  // A text of nothing but spaces counts as empty, as it does in `isComplete`.
  const told = Object.entries({...others, ...bank}).flatMap(([name, text]) =>
    text.trim() ? [[name, text.trim()]] : [],
  )
  return {methodPreference, ...Object.fromEntries(told)}
}

/** Without these nobody could send the money. */
export function neededFields(method: MethodPreference): (keyof PayoutForm)[] {
  if (takesBankDetails(method)) return ['beneficiaryName', 'bankName', 'accountNumber']
  // With `other`, only the notes can tell how the money should travel.
  return ['beneficiaryName', method === 'other' ? 'notes' : 'phoneNumber']
}

export const isComplete = (form: PayoutForm) =>
  neededFields(form.methodPreference).every(name => form[name].trim())

const endOf = (text: string | undefined, length: number) => {
  // Gaps go first so that they don't use up the count: "22 12 34 56" with a length of 3 gives 456.
  const digits = (text ?? '').replace(/\s/g, '')
  return digits && `•••• ${digits.slice(-length)}`
}

/** Enough of the number to know it by. */
export const maskedNumber = ({accountNumber, phoneNumber}: PayoutMethod) =>
  endOf(accountNumber, 4) || endOf(phoneNumber, 3)
