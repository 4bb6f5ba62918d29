import {
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  type Read,
  row,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, MirvakApiError, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {numberOf} from '@/lib/api/mirvak/wire'
import {backendWords} from '@/lib/errors/texts'
import type {Point} from '@/lib/places/geocode'

const RIDES = '/api/v1/rides'
const request = (id: string) => `${RIDES}/requests/${idInPath(id)}`
const ride = (id: string) => `${RIDES}/${idInPath(id)}`

const minutes: Read<number> = value => {
  const read = numberOf(value)
  return read === null ? undefined : Math.max(0, Math.round(read))
}

/** A pickup or a drop. Without a point the words alone say where it is. */
export interface RoadPlace {
  label?: string
  lat?: number
  lng?: number
}
export const readRoadPlace = row<RoadPlace>({label: text, lat: number, lng: number})

type RideRequestStatus = 'open' | 'scheduled' | 'expired' | 'taken' | 'withdrawn' | (string & {})

/** What a rider asks for. */
export interface RideRequest {
  id: string
  status: RideRequestStatus
  pickup: RoadPlace
  drop: RoadPlace
  /** When a ride that was booked for later begins. */
  scheduled_for?: string
  /** That of its offers. */
  currency?: string
}

export interface RideSearch {
  /** So many drivers were reached. */
  asked?: number
  scheduledFor?: string
  /** Why it ended without a ride. */
  endedReason?: string
}

/** What a driver offers on a request. */
export interface RideBid {
  id: string
  user_did: string
  name?: string
  vehicle?: string
  colour?: string
  plate?: string
  rating?: number
  /** Until the driver is at the pickup. */
  eta_min?: number
  price?: number
}

type RideStatus =
  'accepted' | 'arriving' | 'waiting' | 'on_trip' | 'done' | 'cancelled' | (string & {})

/** An offer that was taken. */
export interface Ride {
  id: string
  status: RideStatus
  /** "rider", "system", or else the driver. */
  cancelled_by?: string
  fare?: number
  currency?: string
  driver_did?: string
  /** The offer that was taken. */
  bid_id?: string
  driver_name?: string
  vehicle?: string
  colour?: string
  plate?: string
  rating?: number
  eta_min?: number
  pickup_label?: string
  pickup_lat?: number
  pickup_lng?: number
  drop_label?: string
  drop_lat?: number
  drop_lng?: number
}

export const isLiveRide = (ride?: Ride): ride is Ride =>
  !!ride && ride.status !== 'done' && ride.status !== 'cancelled'

/** Drivers near by, and within the wider reach. */
export interface RideSupply {
  online: number
  wider: number
}

interface RideWatch {
  expires_at?: string
}

/** Everything that a rider has running. */
export interface RoadState {
  request?: RideRequest
  search?: RideSearch
  bids?: RideBid[]
  ride?: Ride
  scheduled?: Pick<RideRequest, 'id' | 'scheduled_for'> & {search?: RideSearch}
  watch?: RideWatch
}

export interface RequestAnswer {
  request: RideRequest
  search?: RideSearch
  bids?: RideBid[]
  ride?: Ride
}

interface RideAnswer {
  ride: Ride
  request?: Pick<RideRequest, 'id' | 'status'>
}

export interface AskForRide {
  pickup: RoadPlace
  drop: RoadPlace
  /** Further away than usual. */
  reach?: 'wider'
  offerPrice?: number
  scheduledFor?: string
  /** For one that is for later: a second ask with the same key books nothing more. */
  requestKey?: string
}

export const readAskForRide = row<AskForRide>({
  pickup: need(readRoadPlace),
  drop: need(readRoadPlace),
  reach: text,
  offerPrice: number,
  scheduledFor: text,
  requestKey: text,
})

/** "none_online" made no request. */
export interface AskAnswer {
  verdict: 'none_online' | 'scheduled' | 'asked' | (string & {})
  request?: RideRequest
  search?: RideSearch
  asked?: number
  bids?: RideBid[]
  supply?: RideSupply
  suggestedFare?: number
}

const readRideRequest = row<RideRequest>({
  id: need(id),
  status: or(text, ''),
  pickup: or(readRoadPlace, {}),
  drop: or(readRoadPlace, {}),
  scheduled_for: date,
  currency: text,
})
const readSearch = row<RideSearch>({asked: minutes, scheduledFor: date, endedReason: text})
const readBids = list(
  row<RideBid>({
    id: need(id),
    user_did: or(text, ''),
    name: text,
    vehicle: text,
    colour: text,
    plate: text,
    rating: number,
    eta_min: minutes,
    price: number,
  }),
)
const readRideRow = row<Ride>({
  id: need(id),
  status: or(text, ''),
  cancelled_by: text,
  fare: number,
  currency: text,
  driver_did: text,
  bid_id: id,
  driver_name: text,
  vehicle: text,
  colour: text,
  plate: text,
  rating: number,
  eta_min: minutes,
  pickup_label: text,
  pickup_lat: number,
  pickup_lng: number,
  drop_label: text,
  drop_lat: number,
  drop_lng: number,
})
const readSupplyRow = row<RideSupply>({online: or(minutes, 0), wider: or(minutes, 0)})
const readWatch = row<RideWatch>({expires_at: date})

const readAsk = row<AskAnswer>({
  verdict: or(text, ''),
  request: readRideRequest,
  search: readSearch,
  asked: minutes,
  bids: readBids,
  supply: readSupplyRow,
  suggestedFare: number,
})

export async function askForRide(ask: AskForRide, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${RIDES}/requests`, ask), readAsk)
}

const readWatchAnswer = having({watch: readWatch})

/** Drivers who come online near the pickup are told of to the rider. */
export async function watchForDrivers(
  places: {pickup: RoadPlace; drop?: RoadPlace},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${RIDES}/watch`, places), readWatchAnswer)
}

const readRoadState = row<RoadState>({
  request: readRideRequest,
  search: readSearch,
  bids: readBids,
  ride: readRideRow,
  scheduled: row({
    id: need(id),
    scheduled_for: date,
    search: readSearch,
  }),
  watch: readWatch,
})

export async function readRoad(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${RIDES}/road`), readRoadState)
}

const readRequestAnswer = row<RequestAnswer>({
  request: need(readRideRequest),
  search: readSearch,
  bids: readBids,
  ride: readRideRow,
})

export async function readRequest(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(request(id)), readRequestAnswer)
}

const readRideAnswer = row<RideAnswer>({
  ride: need(readRideRow),
  request: row({id: need(id), status: or(text, '')}),
})

export async function readRide(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(ride(id)), readRideAnswer)
}

const readTaken = having({ride: need(having({id: need(id)}))})

export async function takeBid(requestId: string, bidId: string, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${request(requestId)}/take`, {bidId}), readTaken)
}

export async function callOffRide(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${ride(id)}/cancel`, {}))
}

export async function cancelRequest(id: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(request(id)))
}

/** How many drivers there are around a point. */
export async function readSupply({lat, lng}: Point, client = getMirvakApiClient()) {
  const reply = await client.get(withQuery(`${RIDES}/supply`, {lat, lng}))
  return unwrap(reply, having({supply: need(readSupplyRow)})).supply
}

/** Somebody who drives or delivers. */
export interface RideProvider {
  kind: 'driver' | 'courier'
  /** "approved" once they may work. */
  status: string
  online: boolean
  /** A driver who also takes food along. */
  deliveries: boolean
  name: string
  phone?: string
  city?: string
  vehicle?: string
  plate?: string
  licence_no?: string
}

export const APPLICATION_FIELDS = ['name', 'phone', 'city', 'vehicle', 'plate', 'licence'] as const
export type ApplicationField = (typeof APPLICATION_FIELDS)[number]

interface DriverAnswer {
  provider?: RideProvider
  /** What the sign-up still lacks. */
  gaps: ApplicationField[]
}

const readGap: Read<ApplicationField> = value => APPLICATION_FIELDS.find(field => field === value)
const readDriverAnswer = row<DriverAnswer>({
  provider: row({
    kind: or(text, 'driver'),
    status: or(text, ''),
    online: or(flag, false),
    deliveries: or(flag, false),
    name: or(text, ''),
    phone: text,
    city: text,
    vehicle: text,
    plate: text,
    licence_no: text,
  }),
  gaps: or(list(readGap), []),
})
const readDriverState = row<DriverAnswer & {ride?: Ride}>({
  ...readDriverAnswer.fields,
  ride: readRideRow,
})

export async function readDriver(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${RIDES}/driver`), readDriverState)
}

export type DriverApplication = {name: string} & {[Field in ApplicationField]?: string}

export async function becomeDriver(details: DriverApplication, client = getMirvakApiClient()) {
  return unwrap(await client.put(`${RIDES}/driver`, details), readDriverAnswer)
}

/** The position goes along when going online, and with each refresh from then on. */
export type OnlineInput = {online: true; lat: number; lng: number} | {online: false}

export async function setDriverOnline(input: OnlineInput, client = getMirvakApiClient()) {
  const reply = await client.post(`${RIDES}/driver/online`, input)
  return unwrap(reply, or(having({withdrawn: or(minutes, 0)}), {withdrawn: 0}))
}

export async function setDriverDeliveries(deliveries: boolean, client = getMirvakApiClient()) {
  unwrap(await client.post(`${RIDES}/driver/deliveries`, {deliveries}))
}

/** A ride that somebody near by asks for, as drivers see it. */
export interface OpenRide {
  id: string
  pickup: RoadPlace
  drop: RoadPlace
  /** What the rider would pay. */
  offerPrice?: number
  currency?: string
  /** This driver has answered it. */
  bid: boolean
  /** For how much, if this phone sent the answer. */
  named?: number
}

export interface DeliveryBid {
  price: number
  eta_min: number
  status: string
}

const readDeliveryBid = row<DeliveryBid>({
  price: or(number, 0),
  eta_min: or(minutes, 0),
  status: or(text, 'offered'),
})

/** A meal that is to be brought, as couriers see it. */
export interface OpenDelivery {
  id: string
  pickup: RoadPlace
  drop: RoadPlace
  /** That of the offers for it. */
  currency?: string
  /** What this courier has offered. */
  bid?: DeliveryBid
}

export const readOpenDelivery = row<OpenDelivery>({
  id: need(id),
  pickup: or(readRoadPlace, {}),
  drop: or(readRoadPlace, {}),
  currency: text,
  bid: readDeliveryBid,
})

export interface LostRequest {
  requestId: string
  /** "rider_cancelled", "taken", "expired" or "lapsed". */
  reason: string
}

interface DriverRequests {
  requests: OpenRide[]
  deliveries: OpenDelivery[]
  lost: LostRequest[]
}

const readDriverRows = row<DriverRequests>({
  requests: or(
    list(
      having({
        id: need(id),
        pickup: or(readRoadPlace, {}),
        drop: or(readRoadPlace, {}),
        offerPrice: number,
        currency: text,
        bid: or(value => !!value, false),
      }),
    ),
    [],
  ),
  deliveries: or(list(readOpenDelivery), []),
  lost: or(list(having({requestId: need(text), reason: or(text, '')})), []),
})

/** What is asked for around a driver, who is found there from now on. */
export async function readDriverRequests(at: Partial<Point> = {}, client = getMirvakApiClient()) {
  const path = withQuery(`${RIDES}/driver/requests`, {lat: at.lat, lng: at.lng})
  return unwrap(await client.get(path), readDriverRows)
}

export async function offerRide(
  {requestId, ...offer}: {requestId: string; price: number; etaMin: number},
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${request(requestId)}/bids`, offer))
}

/** The driver's steps after "arriving". */
export const RIDE_STAGES = ['accepted', 'arriving', 'waiting', 'on_trip', 'done'] as const
export type RideStage = (typeof RIDE_STAGES)[number]

export async function moveRide(id: string, stage: RideStage, client = getMirvakApiClient()) {
  unwrap(await client.post(`${ride(id)}/stage`, {stage}))
}

const statusOf = (error: unknown) => (error instanceof MirvakApiError ? error.status : undefined)

/** The backend's words for a refusal; null when it has none, or when the failure is no refusal. */
export const roadRefusal = (error: unknown): string | null =>
  (statusOf(error) ?? 0) < 500 ? backendWords(error) : null

export const isNetworkTrouble = (error: unknown): boolean => statusOf(error) === 0

/** The rider has a request already: it is to be found with `readRoad`. */
export const hasOpenRequest = (error: unknown): boolean =>
  error instanceof MirvakApiError && error.code === 'OPEN_REQUEST'
