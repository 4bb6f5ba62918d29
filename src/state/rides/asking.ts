import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {whileSamePerson} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {
  type AskAnswer,
  hasOpenRequest,
  isNetworkTrouble,
  readRoad,
  roadRefusal,
} from '@/lib/rides/api/ride'
import {type RidePlace, wirePlace} from '@/lib/rides/places'
import type {Core} from './core'
import {giveUpAsk, giveUpUnanswered, isGivenUp, makeWay, sendAsk} from './give-up'
import {getLiveJob} from './live-job'
import {type AskOptions, atPlaces, runs} from './next'
import {renewLiveJob} from './renew'

/** What somebody reads whose ride can't be asked for. */
function troubleWords(error: unknown) {
  const offline = msg`Check your connection and try again.`
  const other = msg`That did not work. Please try again.`
  return roadRefusal(error) ?? i18n._(isNetworkTrouble(error) ? offline : other)
}

/** Asks drivers for a ride, once, also where an answer is lost. */
export function createAsking({hands, standing, now, set, tell, rest, isClosed, failLeft}: Core) {
  /** The ask that waits for its answer. */
  let underway: Promise<AskAnswer> | undefined
  const asks = createLatest()
  /** Where the rider is, while the phone measures it anew: an ask waits for that. */
  let measuring: Promise<RidePlace | undefined> | undefined

  /** Takes the measured place, unless another one was chosen meanwhile. */
  async function renewPickup(measured: Promise<RidePlace | undefined>) {
    const {pickup} = now()
    const renewed = measured.then(found => (now().pickup === pickup ? found : undefined))
    measuring = renewed
    const found = await renewed
    if (found) set({pickup: found})
    if (measuring === renewed) measuring = undefined
  }

  function noteAsk(from: string, to: string, offerPrice?: number) {
    const price = offerPrice && hands.money(offerPrice, now().currency)
    const words = price
      ? msg`A ride from ${from} to ${to} for ${price}`
      : msg`A ride from ${from} to ${to}`
    hands.note('user', i18n._(words))
  }

  /** Whoever does not wait for an ask wants nothing of it. */
  function leave(job = getLiveJob()) {
    const answer = underway
    underway = undefined
    asks.cancel()
    if (answer) void giveUpAsk(answer, standing, job)
  }

  async function ask(options: AskOptions = {}, isSecond = false): Promise<void> {
    const {pickup: known, drop} = now()
    if (!known || !drop) return set(atPlaces(now()))
    leave()
    rest()
    tell({is: 'asking', options})
    const isCurrent = asks.start()
    const isRiders = whileSamePerson()
    const found = known.from === 'device' && measuring ? await measuring : undefined
    if (!isCurrent() || !isRiders()) return
    if (found && options.scheduledFor && found.label !== known.label) {
      // The rider has agreed to another place.
      const error = i18n._(msg`Your place has changed. Check where you will be picked up.`)
      return isClosed() ? void failLeft(error) : tell({is: 'not asked', error})
    }
    const pickup = found ?? known
    if (!isSecond) noteAsk(pickup.label, drop.label, options.offerPrice)

    const places = {pickup: wirePlace(pickup), drop: wirePlace(drop)}
    const answer = sendAsk({...places, ...options}, {hasLeft: isClosed, pauses: standing.pauses})
    underway = answer
    try {
      const got = await answer
      if (!isCurrent()) return
      underway = undefined
      if (got.request && !options.scheduledFor) void giveUpUnanswered(standing)
      if (isClosed()) {
        // Drivers are asked: the road shows it, now or with its next look.
        void renewLiveJob()
        if (!got.request) void failLeft(i18n._(msg`No driver is online near you.`))
        return
      }
      const at = got.search?.scheduledFor ?? options.scheduledFor ?? ''
      tell({is: 'asked', answer: got, at, time: at && hands.time(at)})
    } catch (error) {
      if (!isCurrent()) return
      underway = undefined
      await recover(error, options, isSecond, isCurrent)
    }
  }

  async function recover(
    error: unknown,
    options: AskOptions,
    isSecond: boolean,
    isCurrent: () => boolean,
  ): Promise<void> {
    // A booking has looked for its answer already.
    const isLater = options.scheduledFor !== undefined
    const tellLeft = () => void failLeft(troubleWords(error), isLater ? undefined : runs)
    if (isClosed()) return tellLeft()
    // The request may stand all the same, or stood before.
    if (isNetworkTrouble(error) || hasOpenRequest(error)) {
      const road = await readRoad().catch(() => undefined)
      if (!isCurrent()) return
      // What stood in the way can have ended since.
      const isFree = hasOpenRequest(error) && !!road && !runs(road)
      if (road && !isSecond && (isFree || (await makeWay(road)))) {
        return isCurrent() ? ask(options, true) : undefined
      }
      if (isClosed()) return tellLeft()
      if (road && !isGivenUp(road) && runs(road)) {
        tell({is: 'road read', road})
        if (!isLater) void giveUpUnanswered(standing)
        return
      }
    }
    tell({is: 'not asked', error: troubleWords(error)})
  }

  return {ask, leave, renewPickup, isUnderway: () => underway !== undefined}
}

export type Asking = ReturnType<typeof createAsking>
