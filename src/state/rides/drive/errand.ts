import {i18n} from '@lingui/core'
import {kindOf} from '@/lib/errors/kinds'
import {isPinned} from '@/lib/places/label'
import {readCourier} from '@/lib/rides/api/courier'
import {isLiveRide, isNetworkTrouble, readDriver, readRide} from '@/lib/rides/api/ride'
import {whileSignedIn} from '@/state/cache/toggle'
import {queryClient} from '@/state/queries/client'
import {currentAccount} from '@/state/session/current-account'
import * as Toast from '@/state/shell/toasts'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {beginsToTell, cancelledWords} from './ends'
import {MEAL_CANCELLED} from './lines'
import {beginsToTellCancelled} from './meals'
import {noteIdle} from './online'

/** A ride that somebody drives, or a meal that they bring; without any, that they are online. */
export interface Errand {
  kind: 'ride' | 'meal'
  id: string
  status: string
  /** Couriers have a page of their own. */
  isCourier: boolean
  /** Where a meal is fetched, then where it is brought. */
  place?: string
}

/** In place of a status. */
export const IDLE = 'idle'

const EVERY_MS = 30_000

/** Whoever brings no meals can be refused the list: a ride that is over would stand there for good. */
async function readMeals() {
  try {
    return (await readCourier()).deliveries
  } catch (error) {
    if (kindOf(error) === 'refused') return undefined
    throw error
  }
}

/** Why the ride that stood there a moment ago no longer does, unless its driver knows. */
async function explainEnd(rideId: string) {
  const isDrivers = whileSignedIn()
  const {ride} = await readRide(rideId).catch(error => {
    // The line stays, and the next look asks again.
    if (isNetworkTrouble(error)) throw error
    return {ride: undefined}
  })
  const words = ride && cancelledWords(ride)
  if (words && isDrivers() && beginsToTell(ride)) Toast.show(i18n._(words), {type: 'info'})
}

async function readErrands(did: string, before: readonly Errand[] = []): Promise<Errand[]> {
  const isDrivers = whileSignedIn()
  const {provider, ride} = await readDriver()
  const isCourier = provider?.kind === 'courier'
  const errands: Errand[] = isLiveRide(ride)
    ? [{kind: 'ride', id: ride.id, status: ride.status, isCourier}]
    : []
  const last = before.find(({kind, status}) => kind === 'ride' && status !== IDLE)
  if (last && last.id !== errands[0]?.id) await explainEnd(last.id)
  const brought = before.filter(({kind}) => kind === 'meal')
  const meals = await readMeals().catch(error => {
    if (!errands.length) throw error
    // The ride is told all the same, and the meals stay as they were.
    errands.push(...brought.filter(({status}) => status !== IDLE))
    return undefined
  })
  if (meals && isDrivers() && beginsToTellCancelled(brought, meals)) {
    Toast.show(i18n._(MEAL_CANCELLED), {type: 'info'})
  }
  for (const {id, status, pickup, drop} of meals ?? []) {
    const {label} = status === 'picked_up' ? drop : pickup
    errands.push({kind: 'meal', id, status, isCourier, place: isPinned(label) ? undefined : label})
  }
  if (errands.length) return errands
  // Whoever forgets it is chosen, and lets people wait.
  if (provider?.online)
    return [{kind: isCourier ? 'meal' : 'ride', id: IDLE, status: IDLE, isCourier}]
  noteIdle(did)
  return []
}

const ERRAND = 'drive-errand'

/** What couriers do themselves with a meal is no news to them: Today begins anew. */
export const forgetErrand = () => void queryClient.resetQueries({queryKey: [ERRAND]})

/** Whom and what somebody has to bring somewhere, for a page that is `isSeen`. */
export function useErrands(isSeen: boolean) {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const key = [ERRAND, did]
  return useCommerceQuery(key, () => readErrands(did, queryClient.getQueryData(key)), {
    isOwn: true,
    enabled: isSeen,
    refetchInterval: EVERY_MS,
    refetchOnWindowFocus: 'always',
  })
}
