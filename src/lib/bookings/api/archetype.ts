import {jsonOf} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {fieldOf, firstOf, numberOf, toWire, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'
import type {BookingUnit} from './record'
import type {ServiceMode} from './services/record'

const INTAKE_FIELDS = ['guests', 'vehicle', 'meeting_spot'] as const
type IntakeField = (typeof INTAKE_FIELDS)[number]

/** How a service is booked. */
export interface ServiceArchetype {
  /** "manual": the seller confirms each booking. */
  confirmationMode: 'auto' | 'manual'
  capacity: number
  requiredResourceKinds: string[]
  serviceMode: ServiceMode
  serviceAreaKm: number | null
  travelBufferMinutes: number
  bookingUnit: BookingUnit
  quotesEnabled: boolean
  /** What the buyer is asked for besides. */
  intake: IntakeField[]
  vertical: string | null
}

const VEHICLE_TRADE = /\b(vehicles?|automotive|garages?|car[\s_-]?wash)\b/i
const VEHICLE_PLACE = /(^|[^a-z])(vehicle|bay|lift)s?([^a-z]|$)/i

/** A list, JSON text of one, or names between commas. */
export function asStringArray(value: unknown): string[] {
  if (Array.isArray(value)) return value.map(String).filter(Boolean)
  if (typeof value !== 'string' || !value.trim()) return []
  const parsed = jsonOf(value)
  if (Array.isArray(parsed)) return parsed.map(String).filter(Boolean)
  if (parsed !== undefined) return [value]
  return value
    .split(',')
    .map(part => part.trim())
    .filter(Boolean)
}

const oneOf = <Known extends string>(value: unknown, known: readonly Known[], otherwise: Known) =>
  known.find(one => one === value) ?? otherwise

export function readServiceArchetype(service: object): ServiceArchetype {
  const wire = service as Wire
  const requiredResourceKinds = asStringArray(fieldOf(wire, 'requiredResourceKinds'))
  const bookingUnit = oneOf(fieldOf(wire, 'bookingUnit'), ['slot', 'day', 'night'], 'slot')
  const vertical = firstOf(wire, 'vertical', 'playbook_vertical', 'playbookVertical', 'archetype')
  return {
    confirmationMode: oneOf(fieldOf(wire, 'confirmationMode'), ['auto', 'manual'], 'auto'),
    capacity: Math.max(1, numberOf(wire.capacity) ?? 1),
    requiredResourceKinds,
    serviceMode: oneOf(
      fieldOf(wire, 'serviceMode'),
      ['in_person', 'remote', 'phone', 'at_customer'],
      'in_person',
    ),
    serviceAreaKm: numberOf(fieldOf(wire, 'serviceAreaKm')),
    travelBufferMinutes: numberOf(fieldOf(wire, 'travelBufferMinutes')) ?? 0,
    bookingUnit,
    quotesEnabled: Boolean(
      firstOf(wire, 'quotes_enabled', 'quotesEnabled', 'accepts_quotes', 'acceptsQuotes'),
    ),
    intake: intakeOf(wire, requiredResourceKinds, bookingUnit, vertical),
    vertical: vertical === undefined ? null : String(vertical),
  }
}

/** Whether a service is a bed for the night. */
export const isStay = (service: object) => readServiceArchetype(service).bookingUnit === 'night'

/** What it costs, or null where the seller names a price for each job: a nought stands for that, too. */
export function fixedPriceOf(service: {price: number | null}): number | null {
  const {price} = service
  const isOpen = price !== null && price <= 0 && readServiceArchetype(service).quotesEnabled
  return isOpen ? null : price
}

export const isByQuoteOnly = (service: {price: number | null}) => fixedPriceOf(service) === null

function intakeOf(
  wire: Wire,
  resourceKinds: string[],
  bookingUnit: BookingUnit,
  vertical: unknown,
): IntakeField[] {
  const asked = asStringArray(
    fieldOf(wire, 'intakeFields') ??
      fieldOf(wire, 'bookingFields') ??
      fieldOf(wire, 'detailsFields'),
  )
  const known = asked.filter((name): name is IntakeField =>
    (INTAKE_FIELDS as readonly string[]).includes(name),
  )
  if (known.length) return known
  const trades = [vertical, fieldOf(wire, 'categoryId')].map(one => String(one ?? ''))
  const isForVehicles =
    trades.some(one => VEHICLE_TRADE.test(one.replaceAll('_', ' '))) ||
    resourceKinds.some(kind => VEHICLE_PLACE.test(kind))
  return [
    ...(isForVehicles ? (['vehicle'] as const) : []),
    ...(bookingUnit === 'night' ? (['guests'] as const) : []),
  ]
}

export type ArchetypeInput = {
  -readonly [Name in (typeof WRITTEN)[number] | 'quotesEnabled']?: ServiceArchetype[Name]
}

const WRITTEN = [
  'confirmationMode',
  'capacity',
  'requiredResourceKinds',
  'serviceMode',
  'serviceAreaKm',
  'travelBufferMinutes',
  'bookingUnit',
] as const

export async function patchServiceArchetype(
  serviceId: string,
  {quotesEnabled, ...input}: ArchetypeInput,
  client = getMirvakApiClient(),
): Promise<void> {
  const quotes = quotesEnabled !== undefined && {
    accepts_quotes: quotesEnabled,
    quotes_enabled: quotesEnabled,
  }
  const path = `${COMMERCE}/services/${idInPath(serviceId)}`
  unwrap(await client.patch(path, {...toWire(input, WRITTEN), ...quotes}))
}
