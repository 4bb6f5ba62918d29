import type {FoodSettings} from '@/lib/food/api/settings'
import {fromCents, toCents} from '@/lib/food/cents'
import {MOST_TIPS} from '@/lib/food/limits'
import {roundTo, writeNumber} from '@/lib/numbers/write'
import {type HoursState, hoursOf, hoursToSave} from './opening-hours'
import {type Figure, readAmount} from './typed-figures'

/** The form of a kitchen's figures, as they are typed. */
export interface FiguresState {
  /** Minutes before an order for now is ready, and before one for later. */
  lead: string
  later: string
  /** In kilometres. */
  radius: string
  /** In the currency's own unit. */
  fee: string
  minimum: string
  tips: string
  hours: HoursState
}

const isNumber = (figure: Figure): figure is number => typeof figure === 'number'

const BETWEEN = /[,;،؛\s]+/

export const figuresOf = (settings: FoodSettings): FiguresState => ({
  lead: writeNumber(settings.lead_time_minutes),
  later: writeNumber(settings.scheduled_lead_minutes),
  radius: writeNumber(settings.delivery_radius_km),
  fee: writeNumber(fromCents(settings.delivery_fee_cents)),
  minimum: writeNumber(fromCents(settings.minimum_cents)),
  tips: settings.tip_presets_cents
    .filter(cents => cents > 0)
    .map(cents => writeNumber(fromCents(cents)))
    .join(', '),
  hours: hoursOf(settings.hours, settings.tz),
})

/**
 * The tips of a list such as 5, 10, 20, in cents. A comma stands between two of them, whatever follows it:
 * 5,10 and 7,50 can't be told apart.
 */
export function readTips(text: string, currency: string | undefined): number[] | undefined {
  const tips = text
    .split(BETWEEN)
    .filter(Boolean)
    .map(tip => readAmount(tip, currency))
  if (!tips.every(isNumber)) return undefined
  return [...new Set([0, ...tips.map(toCents)])].slice(0, MOST_TIPS)
}

export type FiguresProblem = 'times' | 'money' | 'tips' | 'time' | 'same' | 'zone'

/** What is saved, or the first thing that is wrong. */
export function readFigures(
  form: FiguresState,
  currency: string | undefined,
): Partial<FoodSettings> | {problem: FiguresProblem} {
  const money = (text: string) => readAmount(text, currency)
  const [lead, later, radius] = [form.lead, form.later, form.radius].map(text => readAmount(text))
  if (!isNumber(lead) || !isNumber(later) || !isNumber(radius)) return {problem: 'times'}
  const [fee, minimum] = [form.fee, form.minimum].map(money)
  if (!isNumber(fee) || !isNumber(minimum)) return {problem: 'money'}
  const tips = readTips(form.tips, currency)
  if (!tips) return {problem: 'tips'}
  const saved = hoursToSave(form.hours)
  if ('problem' in saved) return saved
  return {
    hours: saved.hours,
    ...(saved.tz && {tz: saved.tz}),
    lead_time_minutes: roundTo(lead, 0),
    scheduled_lead_minutes: roundTo(later, 0),
    delivery_radius_km: radius,
    delivery_fee_cents: toCents(fee),
    minimum_cents: toCents(minimum),
    tip_presets_cents: tips,
  }
}
