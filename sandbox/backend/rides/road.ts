import type {Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {BackendError} from '../../http/errors'
import {didOf} from '../../world/identities'
import {perWorld} from '../../world/per-world'
import {TOWNS} from '../../world/towns'

export interface Place extends Partial<Point> {
  label: string
}

/** Somebody who drives or delivers. */
export interface Provider {
  did: string
  kind: 'driver' | 'courier'
  status: 'approved' | 'pending' | 'incomplete'
  online: boolean
  deliveries: boolean
  at: Point
  name: string
  phone?: string
  city?: string
  vehicle?: string
  colour?: string
  plate?: string
  licence?: string
  rating?: number
  /** When they said all that is needed, for those who do it here. */
  appliedAt?: number
  /** What they read once they may work, in their language. */
  welcome?: string
}

export interface Bid {
  id: string
  did: string
  price: number
  etaMin: number
}

export interface Request {
  id: string
  did: string
  status: 'open' | 'scheduled' | 'expired' | 'taken' | 'withdrawn'
  pickup: Place
  drop: Place
  scheduledFor?: string
  offerPrice?: number
  reachKm: number
  /** How many drivers it has reached. */
  asked: number
  endsAt: number
  endedReason?: string
  bids: Bid[]
}

export interface Ride {
  id: string
  requestId: string
  did: string
  driverDid: string
  bid: Bid
  status: string
  cancelledBy?: 'rider' | 'driver' | 'system'
  etaMin: number
}

interface Lost {
  did: string
  requestId: string
  reason: 'rider_cancelled' | 'taken' | 'expired' | 'lapsed'
  at: number
}

export const CURRENCY = 'MAD'
const NEAR_KM = 6
export const WIDER_KM = 25
const SEARCH_MS = 10 * 60_000
const LOST_MS = 10 * 60_000
/** The driver's steps in their order. */
export const STAGES = ['accepted', 'arriving', 'waiting', 'on_trip', 'done']

type Car = [name: string, shown: string, car: string, colour: string, plate: string, rating: number]
const CARS: Car[] = [
  ['rachid', 'Rachid Amrani', 'Dacia Logan', 'White', '21874-أ-1', 4.9],
  ['driss', 'Driss Sebti', 'Renault Clio', 'Blue', '60412-ب-1', 4.6],
  ['tarik', 'Tarik Zniber', 'Hyundai i10', 'Red', '7719-د-40', 4.8],
]
const [RABAT] = TOWNS
const around = (north: number, east: number): Point => ({
  lat: RABAT.lat + north / 111,
  lng: RABAT.lng + east / 92,
})

function providers(): Provider[] {
  const drivers = CARS.map(
    ([name, shown, vehicle, colour, plate, rating], index): Provider => ({
      did: didOf(name),
      kind: 'driver',
      status: 'approved',
      online: name !== 'rachid',
      deliveries: name !== 'tarik',
      at: around(index - 1, 1.2 - index),
      name: shown,
      phone: `+21266100010${index}`,
      city: 'Rabat',
      vehicle,
      colour,
      plate,
      rating,
      licence: `RB-${index}40417`,
    }),
  )
  return [
    ...drivers,
    {
      did: didOf('anas'),
      kind: 'courier',
      status: 'approved',
      online: false,
      deliveries: true,
      at: around(0.4, 0.3),
      name: 'Anas Guermai',
      phone: '+212661000110',
      city: 'Rabat',
      vehicle: 'bicycle',
      colour: 'Green',
      rating: 4.9,
    },
    {
      did: didOf('sami'),
      kind: 'driver',
      status: 'pending',
      online: false,
      deliveries: false,
      at: around(1, 1),
      name: 'Sami Naciri',
      phone: '+212661000111',
      city: 'Rabat',
      vehicle: 'car',
      plate: '11820-أ-6',
      licence: 'AS-118204',
    },
    {
      did: didOf('mehdi'),
      kind: 'driver',
      status: 'incomplete',
      online: false,
      deliveries: false,
      at: around(2, 0),
      name: 'Mehdi Lahlou',
      phone: '+212661000112',
      city: 'Casablanca',
      vehicle: 'car',
      licence: 'CA-771204',
    },
  ]
}

const refuse = (status: number, message: string, code: string) =>
  new BackendError(status, message, code)

/** Who asks for rides, who offers them, and what became of it. */
export class Road {
  /** `keepsApart` tells whether one of two has blocked the other: they never meet here. */
  constructor(readonly keepsApart: (one: string, other: string) => boolean) {}

  readonly providers = providers()
  readonly requests: Request[] = []
  readonly rides: Ride[] = []
  readonly watches = new Map<string, string>()
  private readonly lost: Lost[] = []
  private made = 0

  id = (kind: string) => `${kind}-${++this.made}`

  requestOf(id: string): Request {
    const request = this.requests.find(one => one.id === id)
    if (!request) throw refuse(404, 'This request is gone', 'NOT_FOUND')
    return request
  }

  rideOf(id: string): Ride {
    const ride = this.rides.find(one => one.id === id)
    if (!ride) throw refuse(404, 'This ride is gone', 'NOT_FOUND')
    return ride
  }

  isLive = ({status}: Ride) => status !== 'done' && status !== 'cancelled'
  openOf = (did: string) => this.requests.find(one => one.did === did && one.status === 'open')
  /** The soonest one that is booked. */
  scheduledOf = (did: string) =>
    this.requests
      .filter(one => one.did === did && one.status === 'scheduled')
      .toSorted((one, other) => Date.parse(one.scheduledFor!) - Date.parse(other.scheduledFor!))[0]
  rideBy = (did: string) => this.rides.find(one => one.did === did && this.isLive(one))
  drivenBy = (did: string) => this.rides.find(one => one.driverDid === did && this.isLive(one))
  providerOf = (did: string) => this.providers.find(one => one.did === did)

  /** Only an approved one may work. */
  workerOf(did: string): Provider {
    const provider = this.providerOf(did)
    if (provider?.status === 'approved') return provider
    throw refuse(403, 'You can’t do this before we have approved you', 'NOT_APPROVED')
  }

  /** Drivers who wait for a request of this rider, this near to its pickup. */
  driversNear(rider: string, point: Point, km: number) {
    const isNear = ({at}: Provider) => kmApart(at, point) <= km
    const isFree = ({did}: Provider) => !this.drivenBy(did) && !this.keepsApart(did, rider)
    return this.providers.filter(
      one => one.kind === 'driver' && one.online && isNear(one) && isFree(one),
    )
  }

  supply(rider: string, point: Point) {
    const online = this.driversNear(rider, point, NEAR_KM).length
    return {online, wider: this.driversNear(rider, point, WIDER_KM).length}
  }

  ask(
    did: string,
    asked: Pick<Request, 'pickup' | 'drop' | 'scheduledFor' | 'offerPrice'> & {wider?: boolean},
  ): Request | undefined {
    if (this.openOf(did) || this.rideBy(did)) {
      throw refuse(409, 'You are looking for a ride already', 'OPEN_REQUEST')
    }
    const {wider, ...rest} = asked
    const reachKm = wider ? WIDER_KM : NEAR_KM
    const near = this.driversNear(did, pointOf(asked.pickup), reachKm)
    const reached = near.filter(one => one.did !== did)
    if (!asked.scheduledFor && !reached.length) return
    const request: Request = {
      id: this.id('request'),
      did,
      ...rest,
      reachKm,
      bids: [],
      status: asked.scheduledFor ? 'scheduled' : 'open',
      asked: asked.scheduledFor ? 0 : reached.length,
      endsAt: (asked.scheduledFor ? Date.parse(asked.scheduledFor) : Date.now()) + SEARCH_MS,
    }
    this.requests.push(request)
    return request
  }

  /** A new price is a new offer, so that nobody takes one unseen. */
  offer(did: string, request: Request, price: number, etaMin: number): Bid {
    if (request.did === did) throw refuse(403, 'This request is your own', 'OWN_REQUEST')
    // Nobody else asks whoever has just been chosen, and whose page may not tell it yet.
    if (request.status !== 'open' || this.drivenBy(did)) {
      throw refuse(404, 'This request is gone', 'NOT_FOUND')
    }
    const provider = this.providerOf(did)
    if (provider?.kind !== 'driver')
      throw refuse(403, 'Only drivers take people along', 'NO_DRIVER')
    if (!provider.online) throw refuse(409, 'Go online first', 'OFFLINE')
    const bid = {id: this.id('bid'), did, price, etaMin}
    request.bids = [...request.bids.filter(one => one.did !== did), bid]
    return bid
  }

  /** Takes back what a driver has offered, and tells how many offers that were. */
  withdrawOffers(did: string): number {
    let withdrawn = 0
    for (const request of this.requests) {
      if (request.status !== 'open') continue
      const left = request.bids.filter(bid => bid.did !== did)
      withdrawn += request.bids.length - left.length
      request.bids = left
    }
    return withdrawn
  }

  take(request: Request, bidId: string): Ride {
    const bid = request.bids.find(one => one.id === bidId)
    if (request.status !== 'open' || !bid) {
      throw refuse(409, 'This driver is no longer free', 'OFFER_GONE')
    }
    this.close(request, 'taken', 'taken', bid.did)
    this.withdrawOffers(bid.did)
    const {did} = request
    const ride: Ride = {
      id: this.id('ride'),
      requestId: request.id,
      did,
      driverDid: bid.did,
      bid,
      status: 'accepted',
      etaMin: bid.etaMin,
    }
    this.rides.push(ride)
    return ride
  }

  close(request: Request, status: Request['status'], reason: Lost['reason'], but?: string) {
    request.status = status
    for (const {did} of request.bids) {
      if (did !== but) this.lost.push({did, requestId: request.id, reason, at: Date.now()})
    }
    request.bids = []
  }

  withdraw(request: Request) {
    if (request.status === 'taken') throw refuse(409, 'A driver is on the way already', 'TAKEN')
    if (request.status === 'open' || request.status === 'scheduled') {
      this.close(request, 'withdrawn', 'rider_cancelled')
    }
  }

  /** A search goes on where it was, as long as it had time left and the rider still stands there. */
  callOff(ride: Ride, by: 'rider' | 'driver' | 'system') {
    if (!this.isLive(ride)) throw refuse(409, 'This ride is over', 'TOO_LATE')
    const isDriven = ride.status === 'on_trip'
    Object.assign(ride, {status: 'cancelled', cancelledBy: by})
    const request = this.requestOf(ride.requestId)
    if (by === 'rider' || isDriven) {
      request.status = 'withdrawn'
    } else {
      const isOver = request.endsAt <= Date.now()
      Object.assign(request, isOver && {endedReason: 'driver_dropped'})
      request.status = isOver ? 'expired' : 'open'
    }
  }

  move(ride: Ride, stage: string) {
    const now = STAGES.indexOf(ride.status)
    const next = STAGES.indexOf(stage)
    if (now < 0 || next <= now) throw refuse(409, 'This ride has moved on', 'TOO_LATE')
    ride.status = stage
    if (next >= STAGES.indexOf('waiting')) ride.etaMin = 0
  }

  expire(request: Request, reason = 'nobody_answered') {
    if (request.status !== 'open') return
    request.endedReason = reason
    this.close(request, 'expired', 'expired')
  }

  lostBy = (did: string) =>
    this.lost
      .filter(one => one.did === did && one.at > Date.now() - LOST_MS)
      .map(({requestId, reason}) => ({requestId, reason}))
}

export const roadOf = perWorld(
  ({network: {blocks}}) =>
    new Road((one, other) => !!(blocks.get(one, other) || blocks.get(other, one))),
)

/** A place that is known by its words alone lies in the town that they name. */
export function pointOf({label, lat, lng}: Place): Point {
  if (lat !== undefined && lng !== undefined) return {lat, lng}
  return TOWNS.find(({name}) => label.includes(name)) ?? RABAT
}

/** What such a way costs, in whole dirhams. */
export const fareOf = (from: Place, to: Place) =>
  10 + Math.ceil(5 * kmApart(pointOf(from), pointOf(to)))
