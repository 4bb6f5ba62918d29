import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {
  type AskAnswer,
  isLiveRide,
  type RequestAnswer,
  type Ride,
  type RideBid,
  type RideSearch,
  type RideSupply,
  type RoadState,
  type readRide,
} from '@/lib/rides/api/ride'
import {
  type DriverOffer,
  driverOfRide,
  offerOf,
  placesOfRide,
  type RidePlace,
  savedPlace,
} from '@/lib/rides/places'
import {offersJob, rideJob, searchingJob} from './lines'
import type {LiveJob} from './live-job'

export type RideStep =
  | 'locating'
  | 'from'
  | 'to'
  | 'finding'
  | 'drivers'
  | 'none'
  | 'nobody'
  | 'scheduled'
  | 'watching'
  | 'riding'
  | 'arrived'

export interface AskOptions {
  reach?: 'wider'
  offerPrice?: number
  scheduledFor?: string
}

export interface RideState {
  step: RideStep
  /** The request or the ride that runs at the backend. */
  requestId?: string
  rideId?: string
  pickup?: RidePlace
  drop?: RidePlace
  /** The place of this step is being chosen anew. */
  isEditing: boolean
  /** The phone may not tell where the rider is. */
  isLocationOff?: boolean
  bids?: RideBid[]
  /** The bids as they are shown. */
  offers: DriverOffer[]
  /** Of the offers, or the driver who comes. */
  chosen?: DriverOffer
  /** How many drivers the search has reached. */
  asked?: number
  /** How far the last search went. */
  reach?: AskOptions['reach']
  search?: RideSearch
  /** The offers' currency. */
  currency?: string
  /** Of this trip: what the rider last offered, else what the backend takes for a good price, else the lowest offer. */
  lastPrice?: number
  /** When the driver is to come, as the rider chose it; at once without it. */
  scheduledFor?: string
  supply?: RideSupply
  error?: string
  info?: string
  /** A request that was handed over, and that this account doesn't have. */
  missing?: string
  /** The backend can't be reached: what is shown may be old. */
  isTrouble: boolean
  rideStatus?: string
  scheduled?: {id: string; at: string}
  watchEnds?: string
  /** Why the search ended: "nobody_answered", "cancelled" or "driver_dropped". */
  endReason?: string
  fare?: {amount: number; currency: string}
}

export const START: RideState = {step: 'locating', isEditing: false, offers: [], isTrouble: false}

/** What has happened to the ride: the rider did something, or the backend has told something. */
export type RideEvent =
  | {is: 'asking'; options: AskOptions}
  /** `time` is the hour of a ride for later, in words. */
  | {is: 'asked'; answer: AskAnswer; at: string; time: string}
  | {is: 'not asked'; error: string}
  | {is: 'request read'; answer: RequestAnswer}
  | {is: 'request opened'; answer: RequestAnswer}
  | {is: 'ride read'; answer: Awaited<ReturnType<typeof readRide>>}
  | {is: 'road read'; road: RoadState}
  | {is: 'taking'; driver: DriverOffer}
  | {is: 'taken'; rideId: string}
  | {is: 'not taken'; driver: DriverOffer; error: string}
  /** A driver turned out to be on the way already. */
  | {is: 'driven'; ride: Ride; bids?: RideBid[]}
  | {is: 'back'; step: RideStep}
  | {is: 'let go'}

/** The ride after an event, and what is to be told of it. */
export interface Turn {
  state: RideState
  /** For whatever shows it while the page is closed; without it the last one stays. */
  job?: LiveJob | null
  /** For the conversation that opened the page. */
  note?: string
  /** The last word of that conversation. */
  finish?: string
  /** The page wants room. */
  expands?: boolean
}

const pinned = () => i18n._(msg`The place on the map`)

/** Back to where a ride is asked for, with the places that are known. */
export const atPlaces = (state: RideState): RideState => ({
  ...state,
  step: state.pickup ? 'to' : 'from',
  isEditing: false,
  offers: [],
  chosen: undefined,
  lastPrice: undefined,
})

/** A ride for later that has begun, or is over: nobody waits for it any more. */
const withoutBooked = (state: RideState, id?: string): RideState =>
  id && state.scheduled?.id === id ? {...state, scheduled: undefined} : state

/** Whether something of the rider's runs at this moment. */
export const runs = ({request, ride}: RoadState): boolean =>
  request?.status === 'open' || isLiveRide(ride)

/** What the backend is asked about again and again, as long as it is the same. */
export function followedOf({rideId, requestId, step}: RideState) {
  if (rideId) return {ride: rideId}
  // While a driver is being taken, the request says nothing of it yet.
  return requestId && step !== 'riding' ? {request: requestId} : undefined
}

/** The chosen driver is no longer among those who offer this. */
function goneWords({name, did}: DriverOffer, offers: readonly DriverOffer[]) {
  const hasNewPrice = offers.some(offer => offer.did === did)
  return i18n._(hasNewPrice ? msg`${name} has a new price.` : msg`${name} is no longer free.`)
}

/** The search goes on with these bids. `isForced` where the page shows something else until now. */
function searching(before: RideState, bids: RideBid[] = [], isForced = false): Turn {
  const {step, chosen, offers: last} = before
  const offers = bids.map(offerOf).toSorted((a, b) => a.price - b.price)
  // At another price it is another offer.
  const kept = offers.find(({bidId, price}) => bidId === chosen?.bidId && price === chosen.price)
  const info = chosen && !kept ? goneWords(chosen, offers) : before.info
  const lastPrice = before.lastPrice ?? offers.find(({price}) => price > 0)?.price
  const state = {...before, bids, offers, chosen: kept, info, lastPrice}
  if (offers.length > 0) {
    const job = offersJob(offers.length)
    const opens = step !== 'drivers' && (isForced || step === 'finding')
    if (!opens) return {state, job}
    return {state: {...state, step: 'drivers', info: undefined}, job, expands: true}
  }
  const job = searchingJob()
  if (step === 'drivers' && last.length > 0) {
    const gone = i18n._(msg`Those drivers are gone. The search goes on.`)
    return {state: {...state, step: 'finding', info: gone}, job}
  }
  return {state: isForced || step === 'drivers' ? {...state, step: 'finding'} : state, job}
}

function ended(state: RideState, endReason: string): Turn {
  const over = {requestId: undefined, offers: [], chosen: undefined, info: undefined}
  return {state: {...state, ...over, step: 'nobody', endReason}, job: null}
}

function riding(before: RideState, ride: Ride, bids = before.bids): Turn {
  const {currency = before.currency, status: rideStatus} = ride
  const chosen = driverOfRide(ride, bids)
  const state: RideState = {
    ...before,
    bids,
    chosen,
    lastPrice: before.lastPrice ?? ride.fare,
    currency,
    rideStatus,
    rideId: ride.id,
    step: 'riding',
    error: undefined,
    info: undefined,
  }
  return {state, job: rideJob(rideStatus, chosen.minutes)}
}

function afterRequest(before: RideState, answer: RequestAnswer, isForced: boolean): Turn {
  const {request, search, bids = [], ride} = answer
  const {id, status, currency = before.currency} = request
  const known = {...before, search, currency}
  if (status === 'scheduled') {
    const at = search?.scheduledFor ?? request.scheduled_for ?? before.scheduled?.at ?? ''
    return {state: {...known, requestId: id, scheduled: {id, at}, step: 'scheduled'}, job: null}
  }
  const state = withoutBooked(known, id)
  if (status === 'open') return searching({...state, asked: search?.asked}, bids, isForced)
  if (isLiveRide(ride)) return riding(state, ride, bids)
  if (status === 'expired') return ended(state, search?.endedReason ?? 'nobody_answered')
  // Withdrawn on another phone, or long over.
  return {state: atPlaces({...state, requestId: undefined}), job: null}
}

/** Somebody has handed the request over, or opens it by its name. */
function opened(before: RideState, answer: RequestAnswer): Turn {
  const {request, ride} = answer
  const [pickup, drop] = [request.pickup, request.drop].map(one => savedPlace(one, pinned()))
  const isRunning = request.status === 'open' || isLiveRide(ride)
  const requestId = isRunning ? request.id : undefined
  const known = {rideId: undefined, missing: undefined, isEditing: false}
  const state = {...before, ...known, requestId, pickup, drop}
  return ride?.status === 'done' ? arrived(state, ride) : afterRequest(state, answer, true)
}

function arrived(state: RideState, ride: Ride): Turn {
  const {fare: amount, currency = ''} = ride
  const chosen = driverOfRide(ride, state.bids)
  const fare = amount === undefined ? undefined : {amount, currency}
  const over = {rideId: undefined, requestId: undefined}
  return {state: {...state, ...over, chosen, step: 'arrived', fare}, job: null}
}

type RideAnswer = Extract<RideEvent, {is: 'ride read'}>['answer']

function calledOff(before: RideState, {ride, request}: RideAnswer): Turn {
  const {cancelled_by} = ride
  const left = {...before, rideId: undefined, chosen: undefined}
  if (cancelled_by === 'rider') {
    // On another phone.
    return {state: atPlaces({...left, requestId: undefined}), job: null}
  }
  const name = before.chosen?.name
  // A driver who breaks off the trip had come, and the rider is somewhere else by now.
  const hadCome = before.rideStatus === 'on_trip' || request?.status === 'withdrawn'
  const state = hadCome ? {...left, pickup: undefined} : left
  const note =
    cancelled_by === 'system' || hadCome
      ? i18n._(msg`Your ride was cancelled.`)
      : name
        ? i18n._(msg`${name} can’t come after all.`)
        : i18n._(msg`Your driver can’t come after all.`)
  if (request?.status !== 'open') {
    const reason = request?.status === 'expired' ? 'driver_dropped' : 'cancelled'
    return {...ended(state, reason), note}
  }
  const info = `${note} ${i18n._(msg`The search goes on.`)}`
  const search = {requestId: request.id, offers: [], info}
  return {state: {...state, ...search, step: 'finding'}, job: searchingJob(), note}
}

function afterRide(before: RideState, answer: RideAnswer): Turn {
  const {ride} = answer
  const {status, currency = before.currency} = ride
  if (status === 'done') {
    const drop = before.drop ?? savedPlace(placesOfRide(ride).drop, pinned())
    return arrived({...before, drop}, ride)
  }
  if (status === 'cancelled') return calledOff(before, answer)
  const minutes = ride.eta_min ?? before.chosen?.minutes ?? 0
  const chosen = {...driverOfRide(ride, before.bids), minutes}
  return {state: {...before, chosen, currency, rideStatus: status}, job: rideJob(status, minutes)}
}

/** Goes on with what runs at the backend. */
function afterRoad(before: RideState, road: RoadState): Turn {
  const {request, search, bids = [], ride} = road
  if (!runs(road)) return {state: before}
  const places = request ?? (ride && placesOfRide(ride))
  const [pickup, drop] = [places?.pickup, places?.drop].map(one => savedPlace(one, pinned()))
  const requestId = request?.id
  const currency = request?.currency ?? ride?.currency
  const state = {...withoutBooked(before, requestId), requestId, pickup, drop, currency}
  if (isLiveRide(ride)) return riding(state, ride, bids)
  return searching({...state, search, asked: search?.asked}, bids, true)
}

function asking(before: RideState, {reach, offerPrice, scheduledFor}: AskOptions): Turn {
  const state: RideState = {
    ...before,
    reach,
    scheduledFor,
    lastPrice: offerPrice ?? before.lastPrice,
    step: 'finding',
    requestId: undefined,
    isEditing: false,
    offers: [],
    chosen: undefined,
    isTrouble: false,
    error: undefined,
    info: undefined,
    supply: undefined,
    search: undefined,
    asked: undefined,
  }
  return scheduledFor ? {state} : {state, job: searchingJob()}
}

function asked(before: RideState, {answer, at, time}: Extract<RideEvent, {is: 'asked'}>): Turn {
  const {verdict, request, search, bids, supply, suggestedFare} = answer
  const {asked: count = 0} = answer
  const lastPrice = before.lastPrice ?? suggestedFare
  if (verdict === 'none_online' || !request) {
    const note = i18n._(msg`No driver is online near you.`)
    return {state: {...before, supply, lastPrice, step: 'none'}, job: null, note}
  }
  const {id, currency} = request
  const state = {...before, requestId: id, search, currency, lastPrice}
  if (verdict === 'scheduled') {
    const scheduled = {scheduled: {id, at}, scheduledFor: undefined}
    const finish = i18n._(msg`Your ride is booked for ${time}. You choose a driver shortly before.`)
    return {state: {...state, ...scheduled, step: 'scheduled'}, job: null, finish}
  }
  const words = msg`${plural(count, {one: '# driver was asked.', other: '# drivers were asked.'})}`
  const turn = searching({...state, asked: answer.asked}, bids, true)
  return verdict === 'asked' ? {...turn, note: i18n._(words)} : turn
}

function taking(before: RideState, {minutes}: DriverOffer): Turn {
  const told = {error: undefined, info: undefined}
  const state: RideState = {...before, ...told, step: 'riding', rideStatus: 'accepted'}
  return {state, job: rideJob('accepted', minutes)}
}

function notTaken(before: RideState, {bidId}: DriverOffer, error: string): Turn {
  const offers = before.offers.filter(offer => offer.bidId !== bidId)
  const bids = before.bids?.filter(({id}) => id !== bidId)
  const step = offers.length > 0 ? 'drivers' : 'finding'
  const job = offers.length > 0 ? offersJob(offers.length) : searchingJob()
  return {state: {...before, offers, bids, step, chosen: undefined, error}, job}
}

const letGo = (state: RideState): RideState => ({...state, requestId: undefined, rideId: undefined})

export const isSearching = ({step}: RideState) => step === 'finding' || step === 'drivers'

function back(before: RideState, step: RideStep): Turn {
  const state: RideState = {
    ...letGo(before),
    step,
    isEditing: false,
    offers: [],
    chosen: undefined,
    supply: undefined,
    error: undefined,
    info: undefined,
    isTrouble: false,
    // Another place makes another trip.
    lastPrice: undefined,
  }
  return isSearching(before) ? {state, job: null} : {state}
}

/** The rules of a ride: how it stands after what has happened. */
export function next(state: RideState, event: RideEvent): Turn {
  switch (event.is) {
    case 'asking':
      return asking(state, event.options)
    case 'asked':
      return asked(state, event)
    case 'not asked':
      return {state: {...state, step: 'to', error: event.error}, job: null}
    case 'request read':
      // A ride that was booked for later begins in front of who waits for it.
      return afterRequest(state, event.answer, state.step === 'scheduled')
    case 'request opened':
      return opened(state, event.answer)
    case 'ride read':
      return afterRide(state, event.answer)
    case 'road read':
      return afterRoad(state, event.road)
    case 'taking':
      return taking(state, event.driver)
    case 'taken':
      return {state: {...state, rideId: event.rideId}}
    case 'not taken':
      return notTaken(state, event.driver, event.error)
    case 'driven':
      return riding(state, event.ride, event.bids)
    case 'back':
      return back(state, event.step)
    case 'let go':
      return {state: letGo(state)}
  }
}
