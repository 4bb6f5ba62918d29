import {HOUR, MINUTE} from '@/base/time'
import {startOfDay, ymdInTz} from '@/lib/bookings/calendar'
import {parseLocalDate, shiftKey} from '@/lib/days'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import type {Discount, DiscountChanges, DiscountInput} from '@/lib/shop/api/discounts'

export const KINDS = ['percentage', 'fixed'] as const

/** The form: texts as they are typed. */
interface DiscountDraft {
  code: string
  discountType: string
  discountValue: string
  description: string
  minOrderAmount: string
  usageLimit: string
  perUserLimit: string
  /** The last day on which it counts, as a key; empty without one. */
  lastDay: string
}

const LAST_SECOND = MINUTE - 1000

/**
 * The day on which a code ends. The last moment of one may have been written by other clocks than those of the shop: it
 * stands for the day of its noon.
 */
function dayOf(time: string | null | undefined, timeZone?: string) {
  const at = Date.parse(time ?? '')
  if (Number.isNaN(at)) return ''
  const isWholeDay = at % MINUTE >= LAST_SECOND
  return ymdInTz(new Date(isWholeDay ? at - 12 * HOUR : at).toISOString(), timeZone)
}

/** Its last day is one where the shop is, by the clocks of `timeZone`: its owner may be far away. */
export const draftOf = (discount: Partial<Discount> = {}, timeZone?: string): DiscountDraft => ({
  code: discount.code ?? '',
  discountType: discount.discountType ?? KINDS[0],
  discountValue: writeNumber(discount.discountValue),
  description: discount.description ?? '',
  minOrderAmount: writeNumber(discount.minOrderAmount),
  usageLimit: writeNumber(discount.usageLimit),
  perUserLimit: writeNumber(discount.perUserLimit),
  lastDay: dayOf(discount.expiresAt, timeZone),
})

/** The last moment of a day. */
function endOf(day: string, timeZone?: string): string | undefined {
  if (!parseLocalDate(day)) return
  return new Date(startOfDay(shiftKey(day, 1), timeZone) - 1).toISOString()
}

export type Faults = {
  [Field in keyof DiscountDraft]?: 'missing' | 'unreadable' | 'too-much' | 'taken'
}

/** What is sent, and what is wrong with it beside the others that there are. */
export function readDiscount(
  draft: DiscountDraft,
  others: readonly Pick<Discount, 'code'>[] = [],
  currency?: string,
  timeZone?: string,
): {input: DiscountInput; faults: Faults} {
  const faults: Faults = {}
  const number = (field: 'minOrderAmount' | 'usageLimit' | 'perUserLimit', isWhole: boolean) => {
    const typed = draft[field].trim()
    if (!typed) return
    const read = readNumber(typed, isWhole ? undefined : currency)
    const value = read !== undefined && isWhole ? Math.trunc(read) : read
    if (value === undefined || value < (isWhole ? 1 : 0)) faults[field] = 'unreadable'
    return value
  }
  const code = draft.code.trim().toUpperCase()
  if (!code) faults.code = 'missing'
  else if (others.some(one => one.code.toUpperCase() === code)) faults.code = 'taken'
  const {discountType} = draft
  const discountValue = readNumber(draft.discountValue, currency) ?? 0
  if (!draft.discountValue.trim()) faults.discountValue = 'missing'
  else if (discountValue <= 0) faults.discountValue = 'unreadable'
  else if (discountType === 'percentage' && discountValue > 100) faults.discountValue = 'too-much'
  const description = draft.description.trim()
  const minOrderAmount = number('minOrderAmount', false)
  const hasAmount = discountType === 'fixed' || minOrderAmount !== undefined
  const input: DiscountInput = {
    code,
    discountType,
    discountValue,
    description: description || undefined,
    minOrderAmount,
    usageLimit: number('usageLimit', true),
    perUserLimit: number('perUserLimit', true),
    expiresAt: draft.lastDay ? endOf(draft.lastDay, timeZone) : undefined,
    currency: hasAmount ? currency : undefined,
  }
  return {input, faults}
}

/** What an edited discount is told: the fields that are new, and null for those that were emptied. */
export function changesOf(
  before: DiscountDraft,
  after: DiscountDraft,
  currency?: string,
  timeZone?: string,
): DiscountChanges {
  const {input} = readDiscount(after, [], currency, timeZone)
  const changed = (Object.keys(after) as (keyof DiscountDraft)[]).filter(
    field => after[field].trim() !== before[field].trim(),
  )
  const names: (keyof DiscountInput)[] = changed.map(field =>
    field === 'lastDay' ? 'expiresAt' : field,
  )
  // An amount says nothing without it.
  if (names.length && input.currency) names.push('currency')
  return Object.fromEntries(names.map(name => [name, input[name] ?? null]))
}

/** A discount as a change: what it doesn't say is emptied. */
export const wholeChange = (input: DiscountInput): DiscountChanges =>
  Object.fromEntries(Object.entries(input).map(([field, value]) => [field, value ?? null]))

export type Standing = 'active' | 'off' | 'ended' | 'used-up'

export function standingOf(discount: Discount, now = Date.now()): Standing {
  const {active = true, expiresAt, usageLimit, usageCount = 0} = discount
  if (!active) return 'off'
  if (expiresAt && Date.parse(expiresAt) < now) return 'ended'
  return usageLimit && usageCount >= usageLimit ? 'used-up' : 'active'
}
