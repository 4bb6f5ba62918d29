import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import {readCourier} from '@/lib/rides/api/courier'
import {
  isNetworkTrouble,
  type LostRequest,
  readDriver,
  readDriverRequests,
  readRide,
} from '@/lib/rides/api/ride'
import {NO_ANSWERS} from '@/lib/rides/drive/application'
import {pointOnTheRoad} from '@/lib/rides/drive/where'
import {beginsToTell, cancelledWords} from './ends'
import {type Held, typed} from './held'
import {LOST, MEAL_CANCELLED} from './lines'
import {answered, beginsToTellCancelled} from './meals'
import {isDriver} from './next'
import {noteOnline, noteWork} from './online'

/** The lost requests that this driver has heard of, whichever page told it. */
const told = new Set<string>()
registerAccountReset('told rides', () => told.clear())

const MOST_TOLD = 200

/** Reads the driver's work once: whoever they drive, the meals that they bring, and who looks for a driver. */
export function createReading({hands, now, set, tell, say, isClosed}: Held) {
  async function load(isCurrent: () => boolean): Promise<boolean> {
    const answer = await readDriver().catch(error => {
      if (isCurrent()) set({isLoaded: true})
      throw error
    })
    if (!isCurrent()) return false
    const {provider, ride} = answer
    const {rideId: before, deliveries: asked} = now()
    tell({is: 'driver read', answer, answers: typed.get()})
    if (provider) typed.set(NO_ANSWERS)
    if (provider?.online === false) noteOnline(undefined)
    if (provider?.online || ride) noteWork()
    if (before && !ride) void explainEnd(before)
    const drives = isDriver(provider)
    let areMealsRead = false
    try {
      if (drives && provider.online) await loadRequests(isCurrent)
    } finally {
      // After them: a meal that is given out meanwhile would be in neither answer.
      areMealsRead = await loadMeals(drives, isCurrent)
    }
    const {own, deliveries} = now()
    const line = areMealsRead && answered(asked, {requests: deliveries, deliveries: own})
    if (line && provider?.online && isCurrent()) say(i18n._(line))
    return true
  }

  /** A meal stays in the hands of a driver who takes no more of them. */
  async function loadMeals(drives: boolean, isCurrent: () => boolean) {
    if (!drives) {
      set({own: []})
      return false
    }
    const answer = await readCourier().catch(() => undefined)
    if (!answer || !isCurrent()) return false
    const {own} = now()
    tell({is: 'meals read', own: answer.deliveries})
    if (beginsToTellCancelled(own, answer.deliveries)) say(i18n._(MEAL_CANCELLED))
    return true
  }

  async function loadRequests(isCurrent: () => boolean) {
    const {requests, deliveries, lost} = await readDriverRequests(await pointOnTheRoad())
    if (!isCurrent()) return
    tell({is: 'requests read', requests, deliveries})
    sayLost(lost)
  }

  function sayLost(list: LostRequest[]) {
    for (const {requestId, reason} of list) {
      const key = `${requestId}:${reason}`
      if (told.has(key)) continue
      told.add(key)
      if (told.size > MOST_TOLD) told.clear()
      const line = LOST[reason]
      // Whoever has been chosen meanwhile takes no interest in it.
      if (line && !now().rideId) say(i18n._(line))
    }
  }

  /** Why a ride that ran a moment ago no longer does. */
  async function explainEnd(rideId: string) {
    const {ride} = await readRide(rideId).catch(error => {
      // The next reading asks again: somebody waits for their fare.
      if (isNetworkTrouble(error)) tell({is: 'end not read', rideId})
      return {ride: undefined}
    })
    if (ride?.status === 'done') {
      const fare = hands.money(ride.fare ?? 0, ride.currency)
      say(i18n._(msg`The trip is over. You get ${fare} in cash.`))
      return
    }
    const words = ride && cancelledWords(ride)
    // Whoever has left the page reads it on Today.
    if (words && !isClosed() && beginsToTell(ride)) say(i18n._(words))
  }

  return load
}
