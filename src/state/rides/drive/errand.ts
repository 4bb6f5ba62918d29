import {kindOf} from '@/lib/errors/kinds'
import {readCourier} from '@/lib/rides/api/courier'
import {isLiveRide, readDriver} from '@/lib/rides/api/ride'
import {currentAccount} from '@/state/session/current-account'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {noteIdle} from './online'

/** The ride that somebody drives, or the meal that they bring. */
export interface Errand {
  kind: 'ride' | 'meal'
  status: string
  /** Couriers have a page of their own. */
  isCourier: boolean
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

async function readErrand(did: string): Promise<Errand | null> {
  const {provider, ride} = await readDriver()
  const isCourier = provider?.kind === 'courier'
  if (isLiveRide(ride)) return {kind: 'ride', status: ride.status, isCourier}
  const [meal] = await readMeals()
  if (meal) return {kind: 'meal', status: meal.status, isCourier}
  if (!provider?.online) noteIdle(did)
  return null
}

/** Whom or what somebody has to bring somewhere, for a page that is `isSeen`. */
export function useErrand(isSeen: boolean) {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  return useCommerceQuery(['drive-errand', did], () => readErrand(did), {
    isOwn: true,
    enabled: isSeen,
    refetchInterval: EVERY_MS,
    refetchOnWindowFocus: 'always',
  })
}
