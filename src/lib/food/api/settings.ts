import {firstOf, objectOf, type Wire} from '@/lib/api/mirvak/wire'
import {numberIn, recordsOf, textIn} from '@/lib/food/read'
import {tipsIn} from './records'

interface OpenRange {
  open: string
  close: string
}

/** By weekday, of which "0" is Sunday. */
export type FoodHours = Record<string, OpenRange[]>

/** How a kitchen works, as its owner says it. */
export interface FoodSettings {
  exists: boolean
  accepting_orders: boolean
  lead_time_minutes: number
  scheduled_orders: boolean
  scheduled_lead_minutes: number
  delivery_enabled: boolean
  pickup_enabled: boolean
  delivery_radius_km: number
  delivery_fee_cents: number
  minimum_cents: number
  tips_enabled: boolean
  tip_presets_cents: number[]
  lat?: number
  lng?: number
  open_now?: boolean
  hours: FoodHours | null
  tz?: string | null
}

export const DEFAULT_FOOD_SETTINGS: FoodSettings = {
  exists: true,
  accepting_orders: true,
  lead_time_minutes: 30,
  scheduled_orders: false,
  scheduled_lead_minutes: 60,
  delivery_enabled: true,
  pickup_enabled: true,
  delivery_radius_km: 5,
  delivery_fee_cents: 0,
  minimum_cents: 0,
  tips_enabled: false,
  tip_presets_cents: [],
  hours: null,
}

const TIME = /^\d{1,2}:\d{2}$/

export function coerceHours(value: unknown): FoodHours | null {
  const map = objectOf(value)
  if (!map) return null
  const days = Object.entries(map).flatMap(([key, ranges]) => {
    const day = /^\d+$/.test(key) ? Number(key) : -1
    if (day < 0 || day > 6 || !Array.isArray(ranges)) return []
    const kept = recordsOf(ranges)
      .map(range => ({open: textIn(range, 'open') ?? '', close: textIn(range, 'close') ?? ''}))
      .filter(({open, close}) => TIME.test(open) && TIME.test(close))
    return [[String(day), kept] as const]
  })
  return Object.fromEntries(days)
}

export function coerceSettings(wire: Wire): FoodSettings {
  const own = DEFAULT_FOOD_SETTINGS
  const flag = (otherwise: boolean, ...names: string[]) =>
    Boolean(firstOf(wire, ...names) ?? otherwise)
  const number = (otherwise: number, ...names: string[]) => numberIn(wire, ...names) ?? otherwise
  const tips = firstOf(wire, 'tip_presets', 'tipPresets')
  return {
    exists: flag(own.exists, 'exists'),
    accepting_orders: flag(own.accepting_orders, 'accepting', 'accepting_orders'),
    lead_time_minutes: number(own.lead_time_minutes, 'asap_lead_minutes', 'lead_time_minutes'),
    scheduled_orders: flag(own.scheduled_orders, 'allow_scheduled', 'scheduled_orders'),
    scheduled_lead_minutes: number(own.scheduled_lead_minutes, 'scheduled_lead_minutes'),
    delivery_enabled: flag(own.delivery_enabled, 'delivery_enabled'),
    pickup_enabled: flag(own.pickup_enabled, 'pickup_enabled'),
    delivery_radius_km: number(own.delivery_radius_km, 'delivery_radius_km'),
    delivery_fee_cents: number(own.delivery_fee_cents, 'delivery_fee_cents'),
    minimum_cents: number(own.minimum_cents, 'minimum_cents'),
    tips_enabled: flag(own.tips_enabled, 'tips_enabled'),
    tip_presets_cents: tips === undefined ? own.tip_presets_cents : tipsIn(tips),
    lat: numberIn(wire, 'lat') ?? undefined,
    lng: numberIn(wire, 'lng') ?? undefined,
    open_now: typeof wire.open_now === 'boolean' ? wire.open_now : undefined,
    hours: coerceHours(wire.hours),
    tz: textIn(wire, 'tz'),
  }
}

const BODY = {
  accepting_orders: 'accepting',
  lead_time_minutes: 'asapLeadMinutes',
  scheduled_orders: 'allowScheduled',
  scheduled_lead_minutes: 'scheduledLeadMinutes',
  delivery_enabled: 'deliveryEnabled',
  pickup_enabled: 'pickupEnabled',
  delivery_radius_km: 'deliveryRadiusKm',
  delivery_fee_cents: 'deliveryFeeCents',
  minimum_cents: 'minimumCents',
  tips_enabled: 'tipsEnabled',
  tip_presets_cents: 'tipPresets',
  // Null: the kitchen keeps no hours.
  hours: 'hours',
} satisfies {[Field in keyof FoodSettings]?: string}

/** Only what is set goes out. */
export function settingsBody(settings: Partial<FoodSettings>): Record<string, unknown> {
  const {lat, lng, tz} = settings
  const fields = Object.entries(BODY) as [keyof typeof BODY, string][]
  const set = fields.filter(([field]) => settings[field] !== undefined)
  return {
    ...Object.fromEntries(set.map(([field, name]) => [name, settings[field]])),
    ...(typeof lat === 'number' && typeof lng === 'number' && {lat, lng}),
    ...(tz && {tz}),
  }
}
