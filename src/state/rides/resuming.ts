import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {isLiveRide, type RoadState} from '@/lib/rides/api/ride'
import type {Asking} from './asking'
import {keepBooked} from './book'
import {bookedOf, bookedRides} from './booked'
import type {Core} from './core'
import {readAsked, readWantedRoad} from './give-up'
import {runs} from './next'
import {readUnseenEnd} from './renew'

/** Goes on with what the rider has at the backend. */
export function createResuming(core: Core, {isUnderway}: Asking) {
  const {now, set, tell, rest, poll, wait, isClosed} = core

  const isBusy = () => {
    const {requestId, rideId} = now()
    return requestId !== undefined || rideId !== undefined || isUnderway()
  }

  /** Once it begins, a ride for later takes the page, unless another one has it. */
  const awaitBooked = () => {
    let isFresh = true
    return wait(async isCurrent => {
      // The road was read just now.
      if (isFresh) {
        isFresh = false
        return true
      }
      const road = await readWantedRoad()
      if (!isCurrent() || (isBusy() && now().step !== 'scheduled')) return true
      tell({is: 'road read', road})
      return !runs(road) && bookedRides.get().length > 0
    })
  }

  /** Everything that the backend has; false when nothing of it runs. */
  function takeUp(road: RoadState): boolean {
    const {scheduled, watch} = road
    if (scheduled) keepBooked(bookedOf(scheduled).at)
    if (bookedRides.get().length) void awaitBooked()
    if (watch) set({watchEnds: watch.expires_at ?? ''})
    tell({is: 'road read', road})
    return runs(road)
  }

  return {
    takeUp,

    /** Tells once how the last ride ended, unless somebody is choosing the next one already. */
    async showEnd(): Promise<boolean> {
      const answer = await readUnseenEnd().catch(() => undefined)
      if (!answer || isClosed() || isBusy() || now().step !== 'locating') return false
      tell({is: 'ride read', answer})
      return true
    },

    /** The backend did not answer when the page opened: what runs is taken up once it does. */
    awaitRoad() {
      if (isBusy()) return
      void poll(async isCurrent => {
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
      if (id === now().requestId && now().step !== 'scheduled') return true
      const answer = await readAsked(id).catch(error => {
        if (kindOf(error) === 'refused') set({missing: id})
      })
      if (!answer || isClosed()) return false
      const isRunning = answer.request.status === 'open' || isLiveRide(answer.ride)
      if (!isRunning && isBusy()) return true
      rest()
      tell({is: 'request opened', answer})
      if (answer.request.status === 'scheduled') {
        keepBooked(now().scheduled?.at ?? '')
        // Another one can begin before it.
        if (bookedRides.get().length > 1) void awaitBooked()
      }
      return true
    },
  }
}
