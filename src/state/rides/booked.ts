import {id, list, need, or, row, text} from '@/atproto/lexicon/read'
import {registerKept, whileSamePerson} from '@/base/account-scope'
import {timeOf} from '@/base/time'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {type RequestAnswer, type RoadState, readRequest} from '@/lib/rides/api/ride'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

/** A ride for later: nothing runs until then. */
export interface BookedRide {
  id: string
  at: string
}

const pathOf = (did: string) => [did, 'bookedRides']
const readRides = list(row<BookedRide>({id: need(id), at: or(text, '')}))
const riderDid = () => getMirvakApiClient().getCurrentDid() ?? ''
const NONE: BookedRide[] = []

/** All that a rider has booked, the soonest first, also once the app has started anew. */
export const bookedRides = {
  get: (did = riderDid()) => account.get(pathOf(did), readRides) ?? NONE,
  keep(ride: BookedRide, did?: string) {
    const rides = bookedRides.get(did)
    const others = rides.filter(one => one.id !== ride.id)
    // Not every answer tells its time.
    const at = ride.at || rides.find(one => one.id === ride.id)?.at || ''
    write(
      [...others, {...ride, at}].toSorted((one, other) => timeOf(one.at) - timeOf(other.at)),
      did,
    )
  },
  forget(requestId: string, did?: string) {
    const rides = bookedRides.get(did)
    const others = rides.filter(one => one.id !== requestId)
    if (others.length < rides.length) write(others, did)
  },
}

const write = (rides: BookedRide[], did = riderDid()) =>
  account.set(pathOf(did), rides.length ? rides : undefined)

export function useBookedRides(): BookedRide[] {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const [rides = NONE] = useStorage(account, pathOf(did), readRides)
  return rides
}

type Scheduled = NonNullable<RoadState['scheduled']>

export const bookedOf = ({id, scheduled_for, search}: Scheduled): BookedRide => ({
  id,
  at: search?.scheduledFor ?? scheduled_for ?? '',
})

/** What the backend has told of a request: it is booked until it begins, or is over. */
export function noteRequest({request, search}: RequestAnswer) {
  if (request.status === 'scheduled') bookedRides.keep(bookedOf({...request, search}))
  else bookedRides.forget(request.id)
}

/**
 * The road names one of them alone: each of the others is asked for. One that has begun is told of as such before it
 * goes from here.
 */
export function renewBooked({scheduled}: RoadState) {
  if (scheduled) bookedRides.keep(bookedOf(scheduled))
  const did = riderDid()
  const isRiders = whileSamePerson()
  for (const {id: requestId} of bookedRides.get(did)) {
    if (requestId === scheduled?.id) continue
    // What stands in the list stays. A ride that the rider has called off meanwhile doesn't come back.
    readRequest(requestId).then(
      ({request}) => request.status !== 'scheduled' && bookedRides.forget(requestId, did),
      error => isRiders() && kindOf(error) === 'refused' && bookedRides.forget(requestId, did),
    )
  }
}

registerKept('booked rides', did => account.remove(pathOf(did)))
