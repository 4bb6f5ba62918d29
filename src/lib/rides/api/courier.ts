import {flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import type {Point} from '@/lib/places/geocode'
import {
  type DeliveryBid,
  type OnlineInput,
  type OpenDelivery,
  type RoadPlace,
  readOpenDelivery,
  readRoadPlace,
} from './ride'

const COURIER = '/api/v1/courier'
const delivery = (id: string) => `${COURIER}/deliveries/${idInPath(id)}`

type DeliveryStatus = 'assigned' | 'picked_up' | 'delivered' | (string & {})

/** Where a courier has to go, and whom they find there. */
export interface DeliveryStop extends RoadPlace {
  name?: string
  phone?: string
  /** Floor, door and whatever else the buyer wrote. */
  instructions?: string
}

const readDeliveryStop = row<DeliveryStop>({
  ...readRoadPlace.fields,
  name: text,
  phone: text,
  instructions: text,
})

/** A meal in the hands of this courier. */
export interface CourierDelivery {
  id: string
  status: DeliveryStatus
  pickup: DeliveryStop
  drop: DeliveryStop
  /** What the courier earns. */
  fee?: number
  /** The cash that belongs to the kitchen. */
  settle?: number
  currency?: string
}

export interface CourierState {
  /** Nothing for somebody who is no courier. */
  courier?: {online: boolean}
  requests: OpenDelivery[]
  deliveries: CourierDelivery[]
}

const readCourierDelivery = row<CourierDelivery>({
  id: need(id),
  status: or(text, ''),
  pickup: or(readDeliveryStop, {}),
  drop: or(readDeliveryStop, {}),
  fee: number,
  settle: number,
  currency: text,
})

const readState = row<CourierState>({
  courier: row({online: or(flag, false)}),
  requests: or(list(readOpenDelivery), []),
  deliveries: or(list(readCourierDelivery), []),
})

/** Requests come with a position, where the courier is found from then on. */
export async function readCourier(at: Partial<Point> = {}, client = getMirvakApiClient()) {
  const path = withQuery(COURIER, {lat: at.lat, lng: at.lng})
  return unwrap(await client.get(path), readState)
}

export async function setCourierOnline(input: OnlineInput, client = getMirvakApiClient()) {
  unwrap(await client.post(`${COURIER}/online`, input))
}

interface DeliveryOfferInput {
  requestId: string
  price: number
  etaMin: number
}

const wholeFrom1 = (value: number) => Math.max(1, Math.round(value))

/** An offer as it stands once it was sent: in whole numbers, and never nothing. */
export const deliveryBidOf = ({
  price,
  etaMin,
}: Omit<DeliveryOfferInput, 'requestId'>): DeliveryBid => ({
  price: wholeFrom1(price),
  eta_min: wholeFrom1(etaMin),
  status: 'offered',
})

export async function bidOnDelivery(
  {requestId, ...offer}: DeliveryOfferInput,
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${COURIER}/requests/${idInPath(requestId)}/bids`, offer))
}

export async function moveCourierDelivery(
  id: string,
  status: DeliveryStatus,
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${delivery(id)}/status`, {status}))
}

/** To the kitchen, which looks for somebody else. */
export async function handBackDelivery(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${delivery(id)}/hand-back`, {}))
}
