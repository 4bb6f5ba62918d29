import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import type {CourierDelivery} from '@/lib/rides/api/courier'
import type {
  ApplicationField,
  OpenDelivery,
  OpenRide,
  Ride,
  RideProvider,
  readDriver,
} from '@/lib/rides/api/ride'
import {type Answers, firstOpen} from '@/lib/rides/drive/application'
import {DELIVERY_GONE, DELIVERY_OFFERED, NOT_SWITCHED, OFFERED} from './lines'

/** The sign-up, one question at a time. */
export interface DriveForm {
  answers: Answers
  question: ApplicationField
}

export interface DriveState {
  /** The first reading is over, whatever came of it. */
  isLoaded: boolean
  /** Some reading worked: who is no driver then is none. */
  isKnown: boolean
  /** The backend can't be reached: what is shown may be old. */
  isTrouble: boolean
  provider?: RideProvider
  gaps: ApplicationField[]
  ride?: Ride
  /** The ride whose end is still to be told. */
  rideId?: string
  requests: OpenRide[]
  /** The prices that went out, by the request: its list tells only that there is an offer. */
  named: {[id in string]?: number}
  deliveries: OpenDelivery[]
  /** The meals that this driver brings. */
  own: CourierDelivery[]
  form?: DriveForm
  isSending: boolean
  /** What happened last. */
  line?: string
  /** Without the phone's position nobody finds the driver. */
  needsPlace: boolean
}

export const START: DriveState = {
  isLoaded: false,
  isKnown: false,
  isTrouble: false,
  gaps: [],
  requests: [],
  named: {},
  deliveries: [],
  own: [],
  isSending: false,
  needsPlace: false,
}

/** What a driver switches on and off. */
type Switch = {online: boolean} | {deliveries: boolean}

/** What has happened at work: the driver did something, or the backend has told something. */
export type DriveEvent =
  /** `answers` is what somebody has told of themselves to sign up, and not sent. */
  | {is: 'driver read'; answer: Awaited<ReturnType<typeof readDriver>>; answers: Answers}
  | {is: 'meals read'; own: CourierDelivery[]}
  | {is: 'requests read'; requests: OpenRide[]; deliveries: OpenDelivery[]}
  | {is: 'end not read'; rideId: string}
  | {is: 'signed up'; provider?: RideProvider; gaps: ApplicationField[]}
  | {is: 'switching'; to: Switch}
  | {is: 'not switched'; back: Switch}
  | {is: 'offline'; withdrawn: number}
  /** The phone doesn't tell where it is. */
  | {is: 'not located'}
  | {is: 'offering'; id: string; price: number}
  | {is: 'offered'; id: string; price: number}
  | {is: 'rider gone'; id: string}
  | {is: 'meal offered'; id: string; bid: OpenDelivery['bid']}
  | {is: 'meal gone'; id: string}
  | {is: 'called off'; ride: Ride}

/** Somebody waits for this driver. */
export const hasWork = ({ride, own}: DriveState) => ride !== undefined || own.length > 0

export const isApproved = (provider?: RideProvider): provider is RideProvider =>
  provider?.status === 'approved'

export const isDriver = (provider?: RideProvider): provider is RideProvider =>
  isApproved(provider) && provider.kind === 'driver'

export const formOf = (answers: Answers): DriveForm => ({
  answers,
  question: firstOpen(answers) ?? 'vehicle',
})

const approvedWords = () => i18n._(msg`You can start. Go online when you are ready.`)

function afterDriver(
  before: DriveState,
  {answer: {provider, ride, gaps}, answers}: Extract<DriveEvent, {is: 'driver read'}>,
): DriveState {
  const {provider: known, isKnown} = before
  const isNewlyApproved = isKnown && known && !isApproved(known) && isApproved(provider)
  // What was said of an offer is over once it is a ride.
  const isNewRide = ride && ride.id !== before.rideId
  const line = isNewRide ? undefined : isNewlyApproved ? approvedWords() : before.line
  // Some sign up with the assistant, or on another phone.
  const form = provider ? known && before.form : (before.form ?? formOf(answers))
  const read = {isLoaded: true, isKnown: true, provider, ride, gaps, rideId: ride?.id}
  return {...before, ...read, form, line}
}

function afterMeals(before: DriveState, own: CourierDelivery[]): DriveState {
  const isNew = own.some(({id}) => before.own.every(one => one.id !== id))
  return {...before, own, line: isNew ? undefined : before.line}
}

/** The switch as it is pressed, before the backend has answered. */
function switched(before: DriveState, to: Switch): DriveState {
  const {provider, deliveries} = before
  const takesNone = 'deliveries' in to && !to.deliveries
  return {
    ...before,
    provider: provider && {...provider, ...to},
    deliveries: takesNone ? [] : deliveries,
    needsPlace: !('online' in to) && before.needsPlace,
    line: undefined,
  }
}

function offline(before: DriveState, withdrawn: number): DriveState {
  const state = {...before, requests: [], deliveries: []}
  if (withdrawn === 0) return state
  const line = msg`${plural(withdrawn, {
    one: '# of your offers was withdrawn.',
    other: '# of your offers were withdrawn.',
  })}`
  return {...state, line: i18n._(line)}
}

function calledOffWords({status}: Ride) {
  const isBefore = status === 'accepted' || status === 'arriving'
  return i18n._(isBefore ? msg`You have cancelled the ride.` : msg`You have cancelled the trip.`)
}

const without = <T extends {id: string}>(all: T[], id: string) => all.filter(one => one.id !== id)
const withChange = <T extends {id: string}>(all: T[], id: string, change: Partial<T>) =>
  all.map(one => (one.id === id ? {...one, ...change} : one))

/** The rules of a driver's work: how it stands after what has happened. */
export function next(state: DriveState, event: DriveEvent): DriveState {
  switch (event.is) {
    case 'driver read':
      return afterDriver(state, event)
    case 'meals read':
      return afterMeals(state, event.own)
    case 'requests read': {
      const requests = event.requests.map(one => ({...one, named: state.named[one.id]}))
      return {...state, requests, deliveries: event.deliveries}
    }
    case 'end not read':
      return {...state, rideId: state.rideId ?? event.rideId}
    case 'signed up': {
      const {provider, gaps} = event
      const saved = isApproved(state.provider)
        ? i18n._(msg`Your details are saved.`)
        : approvedWords()
      const line = isApproved(provider) ? saved : undefined
      return {...state, provider, gaps, form: undefined, line}
    }
    case 'switching':
      return switched(state, event.to)
    case 'not switched':
      return {...switched(state, event.back), line: i18n._(NOT_SWITCHED)}
    case 'offline':
      return offline(state, event.withdrawn)
    case 'not located': {
      // Finding the place takes a while: what was told meanwhile, such as a fare, stays.
      const provider = state.provider && {...state.provider, online: false}
      return {...state, provider, needsPlace: true}
    }
    case 'offering':
      return {...state, named: {...state.named, [event.id]: event.price}}
    case 'offered': {
      const {id, price} = event
      const requests = withChange(state.requests, id, {bid: true, named: price})
      return {...state, requests, line: i18n._(OFFERED)}
    }
    case 'rider gone': {
      const line = i18n._(msg`This rider is no longer looking.`)
      return {...state, requests: without(state.requests, event.id), line}
    }
    case 'meal offered': {
      const deliveries = withChange(state.deliveries, event.id, {bid: event.bid})
      return {...state, deliveries, line: i18n._(DELIVERY_OFFERED)}
    }
    case 'meal gone': {
      const deliveries = without(state.deliveries, event.id)
      return {...state, deliveries, line: i18n._(DELIVERY_GONE)}
    }
    case 'called off': {
      // Another ride can have begun by now: its end is told like any other.
      const rideId = state.rideId === event.ride.id ? undefined : state.rideId
      return {...state, rideId, line: calledOffWords(event.ride)}
    }
  }
}
