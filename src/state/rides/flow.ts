import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import {createOnce} from '@/base/once'
import {createStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {
  type AskAnswer,
  hasOpenRequest,
  isLiveRide,
  isNetworkTrouble,
  type RequestAnswer,
  type Ride,
  type RideBid,
  type RideSearch,
  type RideSupply,
  type RoadState,
  readRequest,
  readRide,
  readRoad,
  roadRefusal,
  takeBid,
  watchForDrivers,
} from '@/lib/rides/api/ride'
import {
  type DriverOffer,
  driverOfRide,
  offerOf,
  placesOfRide,
  type RidePlace,
  savedPlace,
  wirePlace,
} from '@/lib/rides/places'
import type {HapticStyle} from '@/platform/haptics'
import {keepBooked} from './book'
import {
  giveUp,
  giveUpAsk,
  giveUpUnanswered,
  isGivenUp,
  makeWay,
  readAsked,
  readWantedRoad,
  sendAsk,
} from './give-up'
import {offersJob, rideJob, searchingJob} from './lines'
import {getLiveJob, setLiveJob} from './live-job'
import {createPolling} from './polling'
import {renewLiveJob} from './renew'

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

export interface RideState {
  step: RideStep
  pickup?: RidePlace
  drop?: RidePlace
  /** The place of this step is being chosen anew. */
  isEditing: boolean
  /** The phone may not tell where the rider is. */
  isLocationOff?: boolean
  offers: DriverOffer[]
  /** Of the offers, or the driver who comes. */
  chosen?: DriverOffer
  /** How many drivers the search has reached. */
  asked?: number
  search?: RideSearch
  /** That of the offers. */
  currency?: string
  /** What the rider last offered, or what the backend takes for a good price. */
  lastPrice?: number
  /** When the driver is to come, as the rider chose it; at once without it. */
  scheduledFor?: string
  supply?: RideSupply
  error?: string
  info?: string
  /** The backend can't be reached: what is shown may be old. */
  isTrouble: boolean
  rideStatus?: string
  scheduled?: {id: string; at: string}
  watchEnds?: string
  /** Why the search ended: "nobody_answered", "cancelled" or "driver_dropped". */
  endReason?: string
  fare?: {amount: number; currency: string}
}

interface AskOptions {
  reach?: 'wider'
  offerPrice?: number
  scheduledFor?: string
}

/** What the flow does to the page, and in its name. */
export interface RideHands {
  haptic: (style: HapticStyle) => void
  expand: () => void
  /** Closes the page. */
  leave: () => void
  /** For the assistant's conversation that opened the page. */
  note: (role: 'user' | 'assistant', text: string) => void
  finish: (text: string) => void
  money: (amount: number, currency?: string) => string
  time: (at: string) => string
  /** The rider's cancel did not get through. */
  onStands: () => void
}

interface Pace {
  pollMs?: number
  /** Between the attempts to withdraw something. */
  pauses?: number[]
}

const POLL_MS = 3000
/** Nothing happens to a ride for later until shortly before: it is asked about so many times less often. */
const LATER = 10

const START: RideState = {step: 'locating', isEditing: false, offers: [], isTrouble: false}

/** A ride from the places to the fare. The page draws its state, and closing the page ends nothing. */
export function createRideFlow(hands: RideHands, {pollMs = POLL_MS, pauses}: Pace = {}) {
  const store = createStore(START)
  const standing = {onStands: hands.onStands, pauses}
  let isClosed = false
  let requestId: string | undefined
  let rideId: string | undefined
  let bids: RideBid[] = []
  let reach: AskOptions['reach']
  /** The ask that waits for its answer. */
  let underway: Promise<AskAnswer> | undefined
  const asks = createLatest()
  const takes = createLatest()
  const polling = createPolling(
    () => (now().step === 'scheduled' ? pollMs * LATER : pollMs),
    isTrouble => set({isTrouble}),
  )
  /** Looks after a ride for later that stands beside the places. */
  const waiting = createPolling(
    () => pollMs * LATER,
    () => {},
  )

  const now = store.get
  const set = (change: Partial<RideState>) => {
    if (!isClosed) store.set(state => ({...state, ...change}))
  }
  const pinned = () => i18n._(msg`The place on the map`)
  const failure = () => i18n._(msg`That did not work. Please try again.`)

  /** Back to where a ride is asked for, with the places that are known. */
  const toPlaces = () =>
    set({step: now().pickup ? 'to' : 'from', isEditing: false, offers: [], chosen: undefined})

  const pollRequest = () =>
    polling.start(async isCurrent => {
      if (!requestId) return false
      const answer = await readRequest(requestId)
      // A ride that was booked for later begins in front of who waits for it.
      return isCurrent() && applyRequest(answer, now().step === 'scheduled')
    })

  /** It has begun, or is over: nobody waits for it any more. */
  const forgetBooked = (id?: string) => {
    if (id && now().scheduled?.id === id) set({scheduled: undefined})
  }

  function applyOpen(next: RideBid[], isForced = false) {
    bids = next
    const {step, chosen, offers: before} = now()
    const offers = next.map(offerOf).toSorted((a, b) => a.price - b.price)
    const kept = offers.find(({bidId}) => bidId === chosen?.bidId)
    set({offers, chosen: kept})
    if (chosen && !kept) {
      const {name, did} = chosen
      const hasNewPrice = offers.some(offer => offer.did === did)
      const info = hasNewPrice ? msg`${name} has a new price.` : msg`${name} is no longer free.`
      set({info: i18n._(info)})
    }
    if (offers.length > 0) {
      if (step !== 'drivers' && (isForced || step === 'finding')) {
        hands.expand()
        set({step: 'drivers', info: undefined})
      }
      setLiveJob(offersJob(offers.length))
    } else {
      if (step === 'drivers' && before.length > 0) {
        const info = i18n._(msg`Those drivers are gone. The search goes on.`)
        set({step: 'finding', info})
      } else if (isForced || step === 'drivers') {
        set({step: 'finding'})
      }
      setLiveJob(searchingJob())
    }
  }

  /** Answers whether the request is to be read on. */
  function applyRequest({request, search, bids: open = [], ride}: RequestAnswer, isForced = false) {
    set({search, currency: request.currency ?? now().currency})
    if (request.status !== 'scheduled') forgetBooked(request.id)
    if (request.status === 'open') {
      set({asked: search?.asked})
      applyOpen(open, isForced)
      return true
    }
    if (request.status === 'scheduled') {
      requestId = request.id
      const at = search?.scheduledFor ?? request.scheduled_for ?? now().scheduled?.at ?? ''
      setLiveJob(null)
      set({scheduled: {id: request.id, at}, step: 'scheduled'})
      return true
    }
    if (isLiveRide(ride)) {
      startRiding(ride, open)
    } else if (request.status === 'expired') {
      endWith(search?.endedReason ?? 'nobody_answered')
    } else {
      // Withdrawn on another phone, or long over.
      setLiveJob(null)
      requestId = undefined
      toPlaces()
    }
    return false
  }

  function endWith(endReason: string) {
    polling.stop()
    requestId = undefined
    setLiveJob(null)
    set({step: 'nobody', endReason, offers: [], chosen: undefined, info: undefined})
  }

  function startRiding(ride: Ride, open: RideBid[] = bids) {
    bids = open
    rideId = ride.id
    const {currency = now().currency, status: rideStatus} = ride
    const chosen = driverOfRide(ride, bids)
    set({chosen, currency, rideStatus, step: 'riding', error: undefined, info: undefined})
    setLiveJob(rideJob(ride.status, chosen.minutes))
    followRide()
  }

  const followRide = () =>
    polling.start(async isCurrent => {
      const id = rideId
      if (!id) return false
      const {ride, request} = await readRide(id)
      if (!isCurrent() || rideId !== id) return false
      const {status, currency = now().currency} = ride
      if (status === 'done') {
        arrive(ride)
        return false
      }
      if (status === 'cancelled') {
        rideId = undefined
        calledOff(ride, request)
        return false
      }
      const {minutes: known = 0} = now().chosen ?? {}
      const chosen = {...driverOfRide(ride, bids), minutes: ride.eta_min ?? known}
      set({chosen, currency, rideStatus: status})
      setLiveJob(rideJob(status, chosen.minutes))
      return true
    })

  function arrive({fare, currency}: Ride) {
    rideId = undefined
    requestId = undefined
    setLiveJob(null)
    const paid = fare === undefined ? undefined : {amount: fare, currency: currency ?? ''}
    set({step: 'arrived', fare: paid})
  }

  function calledOff({cancelled_by}: Ride, request?: {id: string; status: string}) {
    const {chosen} = now()
    set({chosen: undefined})
    if (cancelled_by === 'rider') {
      // On another phone.
      setLiveJob(null)
      requestId = undefined
      return toPlaces()
    }
    const name = chosen?.name
    // A driver who breaks off the trip had come, and the rider is somewhere else by now.
    const hadCome = now().rideStatus === 'on_trip' || request?.status === 'withdrawn'
    if (hadCome) set({pickup: undefined})
    const reason =
      cancelled_by === 'system' || hadCome
        ? i18n._(msg`Your ride was cancelled.`)
        : name
          ? i18n._(msg`${name} can’t come after all.`)
          : i18n._(msg`Your driver can’t come after all.`)
    hands.note('assistant', reason)
    if (request?.status !== 'open') {
      return endWith(request?.status === 'expired' ? 'driver_dropped' : 'cancelled')
    }
    requestId = request.id
    const info = `${reason} ${i18n._(msg`The search goes on.`)}`
    set({offers: [], info, step: 'finding'})
    setLiveJob(searchingJob())
    pollRequest()
  }

  /** Goes on with what the backend has; false when it has nothing that runs. */
  function goOn({request, search, bids: open = [], ride}: RoadState): boolean {
    const isOpen = request?.status === 'open'
    if (!isOpen && !isLiveRide(ride)) return false
    const places = request ?? (ride && placesOfRide(ride))
    const [pickup, drop] = [places?.pickup, places?.drop].map(one => savedPlace(one, pinned()))
    requestId = request?.id
    forgetBooked(requestId)
    set({pickup, drop, currency: request?.currency ?? ride?.currency})
    if (isLiveRide(ride)) {
      startRiding(ride, open)
    } else {
      set({search, asked: search?.asked})
      applyOpen(open, true)
      pollRequest()
    }
    return true
  }

  /** Once it begins it takes the page, unless another ride has it. */
  const awaitBooked = () => {
    let isFresh = true
    return waiting.start(async isCurrent => {
      // The road was read just now.
      if (isFresh) {
        isFresh = false
        return true
      }
      const road = await readWantedRoad()
      if (!isCurrent() || requestId || rideId || underway) return true
      if (!now().scheduled || goOn(road)) return false
      if (!road.scheduled) set({scheduled: undefined})
      return road.scheduled !== undefined
    })
  }

  /** Everything that the backend has; false when nothing of it runs. */
  function takeUp(road: RoadState): boolean {
    const {scheduled, watch} = road
    if (scheduled) {
      const at = scheduled.search?.scheduledFor ?? scheduled.scheduled_for ?? ''
      set({scheduled: {id: scheduled.id, at}})
      keepBooked(at)
      void awaitBooked()
    }
    if (watch) set({watchEnds: watch.expires_at ?? ''})
    return goOn(road)
  }

  /** Whoever does not wait for an ask wants nothing of it. */
  function leaveAsk(job = getLiveJob()) {
    const answer = underway
    underway = undefined
    asks.cancel()
    if (answer) void giveUpAsk(answer, standing, job)
  }

  async function askRoad(options: AskOptions = {}, isSecond = false): Promise<void> {
    const {pickup, drop, lastPrice} = now()
    if (!pickup || !drop) return toPlaces()
    leaveAsk()
    polling.stop()
    requestId = undefined
    reach = options.reach
    set({
      step: 'finding',
      isEditing: false,
      offers: [],
      chosen: undefined,
      isTrouble: false,
      error: undefined,
      info: undefined,
      supply: undefined,
      search: undefined,
      asked: undefined,
      lastPrice: options.offerPrice ?? lastPrice,
      scheduledFor: options.scheduledFor,
    })
    if (!options.scheduledFor) setLiveJob(searchingJob())
    if (!isSecond) noteAsk(pickup.label, drop.label, options.offerPrice)

    const isCurrent = asks.start()
    const places = {pickup: wirePlace(pickup), drop: wirePlace(drop)}
    const answer = sendAsk({...places, ...options})
    underway = answer
    try {
      const got = await answer
      if (!isCurrent()) return
      underway = undefined
      if (got.request && !options.scheduledFor) void giveUpUnanswered(standing)
      if (isClosed) return void renewLiveJob()
      asked(got, options)
    } catch (error) {
      if (!isCurrent()) return
      underway = undefined
      if (isClosed) return void renewLiveJob()
      // The request may stand all the same, or stood before.
      if (isNetworkTrouble(error) || hasOpenRequest(error)) {
        const road = await readRoad().catch(() => undefined)
        if (!isCurrent()) return
        if (road && !isSecond && (await makeWay(road))) {
          return isCurrent() ? askRoad(options, true) : undefined
        }
        if (isClosed) return void renewLiveJob()
        if (road && !isGivenUp(road) && goOn(road)) {
          if (!options.scheduledFor) void giveUpUnanswered(standing)
          return
        }
      }
      setLiveJob(null)
      const offline = i18n._(msg`Check your connection and try again.`)
      const told = roadRefusal(error) ?? (isNetworkTrouble(error) ? offline : failure())
      set({error: told, step: 'to'})
    }
  }

  function noteAsk(from: string, to: string, offerPrice?: number) {
    const price = offerPrice && hands.money(offerPrice, now().currency)
    hands.note(
      'user',
      price
        ? i18n._(msg`A ride from ${from} to ${to} for ${price}`)
        : i18n._(msg`A ride from ${from} to ${to}`),
    )
  }

  function asked({verdict, request, search, ...got}: AskAnswer, {scheduledFor = ''}: AskOptions) {
    if (verdict === 'none_online' || !request) {
      setLiveJob(null)
      const lastPrice = now().lastPrice ?? got.suggestedFare
      set({supply: got.supply, lastPrice, step: 'none'})
      return hands.note('assistant', i18n._(msg`No driver is online near you.`))
    }
    requestId = request.id
    set({search, currency: request.currency})
    if (verdict === 'scheduled') {
      setLiveJob(null)
      const at = search?.scheduledFor ?? scheduledFor
      set({scheduled: {id: request.id, at}, scheduledFor: undefined, step: 'scheduled'})
      pollRequest()
      const time = hands.time(at)
      return hands.finish(i18n._(msg`Your ride is booked for ${time}.`))
    }
    const count = got.asked ?? 0
    set({asked: got.asked})
    if (verdict === 'asked') {
      const words = msg`${plural(count, {one: '# driver was asked.', other: '# drivers were asked.'})}`
      hands.note('assistant', i18n._(words))
    }
    applyOpen(got.bids ?? [], true)
    pollRequest()
  }

  async function confirmDriver() {
    const {chosen, step, currency} = now()
    const id = requestId
    if (!chosen || !id || step !== 'drivers') return
    hands.haptic('Medium')
    polling.stop()
    set({step: 'riding', rideStatus: 'accepted', error: undefined, info: undefined})
    setLiveJob(rideJob('accepted', chosen.minutes))
    const isCurrent = takes.start()
    const {name} = chosen
    const price = hands.money(chosen.price, currency)
    try {
      const {ride} = await takeBid(id, chosen.bidId)
      // The request was withdrawn; a driver who set out in the same moment is called off.
      if (!isCurrent()) return void giveUp({rideId: ride.id}, standing)
      rideId = ride.id
      hands.finish(i18n._(msg`${name} drives you for ${price}.`))
      if (isClosed) return void renewLiveJob()
      followRide()
    } catch (error) {
      if (!isCurrent()) return
      if (isClosed) return void renewLiveJob()
      const road = isNetworkTrouble(error) ? await readRoad().catch(() => undefined) : undefined
      if (!isCurrent()) return
      if (isClosed) return void renewLiveJob()
      if (isLiveRide(road?.ride)) return startRiding(road.ride, road.bids)
      const offers = now().offers.filter(({bidId}) => bidId !== chosen.bidId)
      bids = bids.filter(bid => bid.id !== chosen.bidId)
      const step = offers.length > 0 ? 'drivers' : 'finding'
      set({offers, step, chosen: undefined, error: roadRefusal(error) ?? failure()})
      setLiveJob(offers.length > 0 ? offersJob(offers.length) : searchingJob())
      pollRequest()
    }
  }

  const watchIt = createOnce(async () => {
    const {pickup, drop} = now()
    if (!pickup) return
    hands.haptic('Light')
    try {
      const places = {pickup: wirePlace(pickup), ...(drop && {drop: wirePlace(drop)})}
      const {watch: until} = await watchForDrivers(places)
      set({watchEnds: until?.expires_at ?? '', step: 'watching', error: undefined})
      hands.finish(i18n._(msg`You will hear when drivers come online.`))
    } catch (error) {
      set({error: roadRefusal(error) ?? failure()})
    }
  })

  function forget() {
    const errand = {requestId, rideId}
    requestId = undefined
    rideId = undefined
    polling.stop()
    takes.cancel()
    return errand
  }

  return {
    get: now,
    subscribe: store.subscribe,
    set,
    askRoad,
    /** As far as the last time. */
    askAgain: (offerPrice?: number) => askRoad({reach, ...(offerPrice && {offerPrice})}),
    takeUp,
    confirmDriver,
    watchIt,
    leave: hands.leave,
    isClosed: () => isClosed,

    choose(offer: DriverOffer) {
      hands.haptic('Light')
      set({chosen: offer, error: undefined})
    },

    /** The backend did not answer when the page opened: what runs is taken up once it does. */
    awaitRoad() {
      if (requestId || rideId || underway) return
      polling.start(async isCurrent => {
        try {
          const road = await readWantedRoad()
          if (isCurrent()) takeUp(road)
        } catch (error) {
          // A guest has no ride.
          if (kindOf(error) !== 'refused' && getMirvakApiClient().getCurrentDid()) throw error
        }
        return false
      })
    },

    /** Follows what somebody handed over. A request that is over gives way to one that runs. */
    async resumeRequest(id: string): Promise<boolean> {
      if (id === requestId && now().step !== 'scheduled') return true
      const answer = await readAsked(id).catch(() => undefined)
      if (!answer || isClosed) return false
      const {request, ride} = answer
      const isRunning = request.status === 'open' || isLiveRide(ride)
      if (!isRunning && (requestId || rideId || underway)) return true
      polling.stop()
      rideId = undefined
      const [pickup, drop] = [request.pickup, request.drop].map(one => savedPlace(one, pinned()))
      requestId = request.status === 'open' || isLiveRide(ride) ? request.id : undefined
      set({pickup, drop, isEditing: false})
      if (ride?.status === 'done') arrive(ride)
      else if (applyRequest(answer, true)) pollRequest()
      return true
    },

    /** Closes the page at once. The backend is told until it answers. */
    cancel() {
      hands.haptic('Light')
      const job = getLiveJob()
      const {rideId: ride, requestId: request} = forget()
      setLiveJob(null)
      leaveAsk(job)
      if (ride) void giveUp({rideId: ride}, standing, job)
      else if (request) void giveUp({requestId: request}, standing, job)
      hands.leave()
    },

    /** A ride for later is called off while the page goes on. */
    dropScheduled() {
      const {scheduled} = now()
      if (!scheduled) return
      hands.haptic('Light')
      void giveUp({requestId: scheduled.id}, standing, null)
      set({scheduled: undefined})
    },

    backTo(step: RideStep) {
      const job = getLiveJob()
      const {step: before} = now()
      const {requestId: id} = forget()
      const isSearching = before === 'finding' || before === 'drivers'
      if (isSearching) setLiveJob(null)
      leaveAsk(job)
      if (id && isSearching) void giveUp({requestId: id}, standing, job)
      set({
        step,
        isEditing: false,
        offers: [],
        chosen: undefined,
        supply: undefined,
        error: undefined,
        info: undefined,
        isTrouble: false,
      })
    },

    /** Merely closing the page gives up nothing. */
    close() {
      isClosed = true
      polling.end()
      waiting.end()
    },
  }
}

export type RideFlow = ReturnType<typeof createRideFlow>
