import {
  count,
  currencyOrUsd,
  flag,
  id,
  list,
  need,
  number,
  or,
  price,
  type Read,
  row,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'

export interface ZoneRate {
  rateName: string
  rateType: 'flat' | 'free' | 'free_above' | 'weight_based'
  rateAmount: number
  currency: string
  /** For "free_above". */
  freeThreshold?: number
  estimatedDaysMin?: number
  estimatedDaysMax?: number
}

export interface ShippingZone {
  id: string
  zoneName: string
  isRestOfWorld: boolean
  /** Empty for the rest of the world. */
  countries: string[]
  isActive: boolean
  rates: ZoneRate[]
}

const ZONES = `${COMMERCE}/shipping/zones`

/** Older replies write names_like_this. Of a field that came under both names, the new one counts. */
function inCamelCase(row: unknown): Record<string, unknown> {
  const fields = Object.entries((row ?? {}) as object)
  const renamed = fields.map(([name, value]) => [
    name.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase()),
    value,
  ])
  const asWritten = fields.filter(([name]) => !name.includes('_'))
  return Object.fromEntries([...renamed, ...asWritten])
}

export const camelled =
  <T>(read: Read<T>): Read<T> =>
  value =>
    read(inCamelCase(value))

const readRate = row<ZoneRate>({
  rateName: or(text, ''),
  rateType: or(text, 'flat'),
  rateAmount: or(price, 0),
  currency: currencyOrUsd,
  freeThreshold: number,
  estimatedDaysMin: count,
  estimatedDaysMax: count,
})

const readZone = row<ShippingZone>({
  id: or(id, ''),
  zoneName: or(text, ''),
  isRestOfWorld: or(flag, false),
  countries: or(list(text), []),
  isActive: or(flag, true),
  rates: or(list(camelled(readRate)), []),
})

export const readZones = (rows: unknown): ShippingZone[] => list(camelled(readZone))(rows) ?? []

export const getShippingZones = async (client = getMirvakApiClient()) =>
  readZones(unwrap(await client.get(ZONES)))

export type NewZone = Pick<ShippingZone, 'zoneName' | 'isRestOfWorld' | 'countries' | 'rates'>

export const createShippingZone = (zone: NewZone) => apiCall('POST', ZONES, zone)

export const updateShippingZone = ({id, ...changes}: Partial<ShippingZone> & {id: string}) =>
  apiCall('PATCH', `${ZONES}/${idInPath(id)}`, changes)

export const deleteShippingZone = (id: string) => apiCall('DELETE', `${ZONES}/${idInPath(id)}`)

interface ShippingLabel {
  url: string
  trackingNumber?: string
}

const readShippingLabel = row<ShippingLabel>({url: need(text), trackingNumber: id})

const labelOf = (orderId: string) => `${COMMERCE}/orders/${idInPath(orderId)}/label`

export const getShippingLabel = async (orderId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(labelOf(orderId)), readShippingLabel)

export const generateShippingLabel = (orderId: string) =>
  apiCall('POST', labelOf(orderId)).then(promised(readShippingLabel))

interface Tracking {
  status: string
  events: {status?: string; place?: string; at?: string}[]
}

const readTracking = row<Tracking>({
  status: or(text, ''),
  events: or(list(row({status: text, place: text, at: text})), []),
})

export const getShippingTracking = async (number: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${COMMERCE}/shipping/tracking/${idInPath(number)}`), readTracking)
