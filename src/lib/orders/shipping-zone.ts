import {COUNTRIES} from '@/lib/countries'
import {latinDigits} from '@/lib/numbers/read'
import type {NewZone, ShippingZone, ZoneRate} from '@/lib/orders/api/shipping'

/** A rate as the form holds it, with what tells it from the others there. */
export type RateDraft = ZoneRate & {key: number}

interface ZoneDraft extends Omit<NewZone, 'rates'> {
  rates: RateDraft[]
}

/** Replies may hold amounts as text. */
const amountOf = (value: unknown) => Number(value) || 0

export const rateOf = (rate: Partial<ZoneRate>): ZoneRate => ({
  ...rate,
  rateName: rate.rateName ?? '',
  rateType: rate.rateType ?? 'flat',
  rateAmount: amountOf(rate.rateAmount),
  currency: (rate.currency || 'USD').toUpperCase(),
  freeThreshold: amountOf(rate.freeThreshold) || undefined,
  estimatedDaysMin: amountOf(rate.estimatedDaysMin) || undefined,
  estimatedDaysMax: amountOf(rate.estimatedDaysMax) || undefined,
})

/** A draft can outlive the app: keys that are made later are none of its own. */
let keys = Date.now()
export const newRate = (rate: Partial<ZoneRate>): RateDraft => ({...rateOf(rate), key: ++keys})

export function draftOf(zone: Partial<ShippingZone> = {}, currency?: string): ZoneDraft {
  const rates = zone.rates?.length ? zone.rates : [{currency}]
  return {
    zoneName: zone.zoneName ?? '',
    isRestOfWorld: zone.isRestOfWorld ?? false,
    countries: zone.countries ?? [],
    rates: rates.map(newRate),
  }
}

/** The whole number of days that is typed, or nothing. */
export const readDays = (typed: string) => Number.parseInt(latinDigits(typed), 10) || undefined

const CURRENCIES = new Set(COUNTRIES.map(({currency}) => currency.toUpperCase()))

export function isValidRate(rate: ZoneRate): boolean {
  const {rateType, rateAmount, currency, estimatedDaysMin = 0, estimatedDaysMax} = rate
  const hasPrice = rateAmount > 0 && CURRENCIES.has(currency.trim())
  const isInOrder = estimatedDaysMin >= 0 && estimatedDaysMin <= (estimatedDaysMax ?? Infinity)
  return (rateType === 'free' || hasPrice) && isInOrder
}

/** In which of these currencies nobody can pay for delivery: each of these rates has a price, and none is in it. */
export const notCovered = (rates: readonly ZoneRate[], currencies: readonly string[]): string[] =>
  rates.some(({rateType}) => rateType === 'free')
    ? []
    : currencies.filter(one => rates.every(({currency}) => currency.trim() !== one))

/** Somebody added it, and wrote nothing. */
const isUntouched = (rate: ZoneRate) =>
  rate.rateType !== 'free' &&
  !rate.rateName.trim() &&
  !(rate.rateAmount || rate.freeThreshold || rate.estimatedDaysMin || rate.estimatedDaysMax)

export type ZoneFault = 'name' | 'countries' | 'rates'

/** What is saved, or what is wrong with it. */
export function zoneInput(draft: ZoneDraft): NewZone | ZoneFault {
  const zoneName = draft.zoneName.trim()
  if (!zoneName) return 'name'
  const {isRestOfWorld} = draft
  if (!isRestOfWorld && !draft.countries.length) return 'countries'
  const written = draft.rates.filter(rate => !isUntouched(rate))
  if (!written.length || !written.every(isValidRate)) return 'rates'
  return {
    zoneName,
    isRestOfWorld,
    countries: isRestOfWorld ? [] : draft.countries,
    rates: written.map(({key: _, ...rate}) => rate),
  }
}
