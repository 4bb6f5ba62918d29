import {i18n} from '@lingui/core'
import {useQueryClient} from '@tanstack/react-query'
import {kindOf} from '@/lib/errors/kinds'
import {readCourier} from '@/lib/rides/api/courier'
import {isLiveRide, isNetworkTrouble, readDriver, readRide} from '@/lib/rides/api/ride'
import {whileSignedIn} from '@/state/cache/toggle'
import {currentAccount} from '@/state/session/current-account'
import * as Toast from '@/state/shell/toasts'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {beginsToTell, cancelledWords} from './ends'
import {noteIdle} from './online'

/** The ride that somebody drives, or the meal that they bring. */
export interface Errand {
  kind: 'ride' | 'meal'
  status: string
  /** Couriers have a page of their own. */
  isCourier: boolean
  rideId?: string
}

const EVERY_MS = 30_000

/** Whoever brings no meals can be refused the list: a ride that is over would stand there for good. */
async function readMeals() {
  try {
    return (await readCourier()).deliveries
  } catch (error) {
    if (kindOf(error) === 'refused') return []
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

async function readErrand(did: string, last?: Errand | null): Promise<Errand | null> {
  const {provider, ride} = await readDriver()
  const isCourier = provider?.kind === 'courier'
  const rideId = isLiveRide(ride) ? ride.id : undefined
  if (last?.rideId && last.rideId !== rideId) await explainEnd(last.rideId)
  if (isLiveRide(ride)) return {kind: 'ride', status: ride.status, isCourier, rideId}
  const [meal] = await readMeals()
  if (meal) return {kind: 'meal', status: meal.status, isCourier}
  if (!provider?.online) noteIdle(did)
  return null
}

/** Whom or what somebody has to bring somewhere, for a page that is `isSeen`. */
export function useErrand(isSeen: boolean) {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const queryClient = useQueryClient()
  const key = ['drive-errand', did]
  return useCommerceQuery(key, () => readErrand(did, queryClient.getQueryData(key)), {
    isOwn: true,
    enabled: isSeen,
    refetchInterval: EVERY_MS,
    refetchOnWindowFocus: 'always',
  })
}
