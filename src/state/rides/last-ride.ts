import {flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {DAY, HOUR} from '@/base/time'
import {currentAccount, ownerNow} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

/** The ride that ran last, until its end has been seen. */
interface LastRide {
  id: string
  /** When it was first seen to run. */
  at: number
  /** It has ended while nobody looked. */
  isOver: boolean
}

/** Later nobody wonders any more. */
const NEWS_MS = 12 * HOUR

const pathOf = (did: string) => [did, 'lastRide']
const readLastRide = row<LastRide>({id: need(id), at: need(number), isOver: or(flag, false)})

export const lastRide = {
  get(did = ownerNow()): LastRide | undefined {
    const ride = account.get(pathOf(did), readLastRide)
    return ride && Date.now() - ride.at < NEWS_MS ? ride : undefined
  },
  note(rideId: string) {
    if (lastRide.get()?.id === rideId) return
    account.set(pathOf(ownerNow()), {id: rideId, at: Date.now(), isOver: false})
  },
  end: (ride: LastRide) => account.set(pathOf(ownerNow()), {...ride, isOver: true}),
  forget: (did = ownerNow()) => account.remove(pathOf(did)),
}

/** Whether a ride has ended and its rider doesn't know yet. */
export function useHasArrived(): boolean {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const [ride] = useStorage(account, pathOf(did), readLastRide)
  return !!ride?.isOver
}

/** Whoever drove somebody within a day: a bag that was left in the car is missed later. */
interface LastDriver {
  did: string
  name: string
  at: number
}

const driversOf = (did: string) => [did, 'lastDriver']
const readLastDrivers = list(
  row<LastDriver>({did: need(text), name: or(text, ''), at: need(number)}),
)
const recent = (drivers: readonly LastDriver[] = []) =>
  drivers.filter(({at}) => Date.now() - at < DAY)

export function noteLastDriver({did, name}: Pick<LastDriver, 'name'> & {did?: string}) {
  if (!did) return
  const path = driversOf(ownerNow())
  const others = recent(account.get(path, readLastDrivers)).filter(one => one.did !== did)
  account.set(path, [{did, name, at: Date.now()}, ...others])
}

/** The last one first. */
export function useLastDrivers(): LastDriver[] {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const [drivers] = useStorage(account, driversOf(did), readLastDrivers)
  return recent(drivers)
}

registerKept('last ride', did => {
  lastRide.forget(did)
  account.remove(driversOf(did))
})
