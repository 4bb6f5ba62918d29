import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import {createOnce} from '@/base/once'
import {
  isLiveRide,
  isNetworkTrouble,
  readRoad,
  roadRefusal,
  takeBid,
  watchForDrivers,
} from '@/lib/rides/api/ride'
import {type DriverOffer, wirePlace} from '@/lib/rides/places'
import {announce} from '@/platform/accessibility'
import {createAsking} from './asking'
import {type Core, createCore, type Pace, type RideHands} from './core'
import {giveUp} from './give-up'
import {getLiveJob, setLiveJob} from './live-job'
import {isSearching, type RideStep} from './next'
import {renewLiveJob} from './renew'
import {createResuming} from './resuming'

const refusalWords = (error: unknown) =>
  roadRefusal(error) ?? i18n._(msg`That did not work. Please try again.`)

/** Takes the driver whom the rider has chosen. */
function createTaking({hands, standing, now, tell, isClosed, failLeft}: Core) {
  const takes = createLatest()

  async function confirmDriver() {
    const {chosen: driver, step, currency, requestId} = now()
    if (!driver || !requestId || step !== 'drivers') return
    hands.haptic('Medium')
    tell({is: 'taking', driver})
    const isCurrent = takes.start()
    const {name} = driver
    const price = hands.money(driver.price, currency)
    try {
      const {ride} = await takeBid(requestId, driver.bidId)
      // The request was withdrawn; a driver who set out in the same moment is called off.
      if (!isCurrent()) return void giveUp({rideId: ride.id}, standing)
      hands.finish(i18n._(msg`${name} drives you for ${price}.`))
      if (isClosed()) return void renewLiveJob()
      tell({is: 'taken', rideId: ride.id})
    } catch (error) {
      if (!isCurrent()) return
      const tellLeft = () => void failLeft(refusalWords(error), ({ride}) => isLiveRide(ride))
      if (isClosed()) return tellLeft()
      const road = isNetworkTrouble(error) ? await readRoad().catch(() => undefined) : undefined
      if (!isCurrent()) return
      if (isClosed()) return tellLeft()
      if (isLiveRide(road?.ride)) return tell({is: 'driven', ride: road.ride, bids: road.bids})
      tell({is: 'not taken', driver, error: refusalWords(error)})
    }
  }
  return {confirmDriver, cancel: takes.cancel}
}

/** Whoever found no driver can hear of the next ones. */
const createWatching = ({hands, now, set, isClosed, failLeft}: Core) =>
  createOnce(async () => {
    const {pickup, drop} = now()
    if (!pickup) return
    hands.haptic('Light')
    try {
      const places = {pickup: wirePlace(pickup), ...(drop && {drop: wirePlace(drop)})}
      const {watch: until} = await watchForDrivers(places)
      set({watchEnds: until?.expires_at ?? '', step: 'watching', error: undefined})
      hands.finish(i18n._(msg`You will hear when drivers come online.`))
    } catch (error) {
      if (isClosed()) return void failLeft(refusalWords(error), ({watch}) => !!watch)
      set({error: refusalWords(error)})
    }
  })

const sayCancelled = () => announce(i18n._(msg`Your ride was cancelled.`))

/**
 * A ride from the places to the fare. The page draws its state, and closing the page ends nothing. What an event makes
 * of the ride stands in `next`; here it is carried out.
 */
export function createRideFlow(hands: RideHands, pace: Pace = {}) {
  const core = createCore(hands, pace)
  const {now, set, tell, rest, standing} = core
  const asking = createAsking(core)
  const taking = createTaking(core)

  /** Nobody waits for anything that was asked. Gives what ran until now. */
  function stop() {
    const {requestId, rideId} = now()
    rest()
    taking.cancel()
    return {requestId, rideId}
  }

  return {
    ...createResuming(core, asking),
    get: now,
    subscribe: core.subscribe,
    set,
    askRoad: (options?: Parameters<typeof asking.ask>[0]) => asking.ask(options),
    renewPickup: asking.renewPickup,
    /** As far as the last time. */
    askAgain: (offerPrice?: number) =>
      asking.ask({reach: now().reach, ...(offerPrice && {offerPrice})}),
    confirmDriver: taking.confirmDriver,
    watchIt: createWatching(core),
    leave: hands.leave,
    isClosed: core.isClosed,

    choose(offer: DriverOffer) {
      hands.haptic('Light')
      set({chosen: offer, error: undefined})
    },

    /** Closes the page at once. The backend is told until it answers. */
    cancel() {
      hands.haptic('Light')
      const job = getLiveJob()
      const {step} = now()
      const {rideId, requestId} = stop()
      tell({is: 'let go'})
      setLiveJob(null)
      asking.leave(job)
      if (rideId) void giveUp({rideId}, standing, job)
      else if (requestId) void giveUp({requestId}, standing, job)
      hands.leave()
      if (rideId || step === 'scheduled') sayCancelled()
    },

    /** A ride for later is called off while the page goes on. */
    dropScheduled(requestId: string) {
      hands.haptic('Light')
      void giveUp({requestId}, standing, null)
      sayCancelled()
    },

    backTo(step: RideStep) {
      const job = getLiveJob()
      const wasSearching = isSearching(now())
      const {requestId} = stop()
      tell({is: 'back', step})
      asking.leave(job)
      if (requestId && wasSearching) void giveUp({requestId}, standing, job)
    },

    /** Merely closing the page gives up nothing. */
    close: core.close,
  }
}

export type RideFlow = ReturnType<typeof createRideFlow>
