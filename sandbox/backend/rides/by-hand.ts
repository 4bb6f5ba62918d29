import {answer, nextStep} from './other-side'
import type {Bid, Request, Road} from './road'

/** What a test makes happen on the road, to the latest request or ride of a rider. */
export interface RoadAct {
  did: string
  act:
    | 'offer'
    | 'new price'
    | 'withdrawal'
    | 'call-off'
    | 'system call-off'
    | 'expiry'
    | 'step'
    | 'due'
  /** Of the new price; without it the offer goes up by 5. */
  price?: number
  /** Which offer, the first without it. */
  at?: number
}

export function actOnRoad(road: Road, {did, act, price, at = 0}: RoadAct) {
  const request = road.requests.findLast(one => one.did === did) as Request
  const ride = road.rideBy(did)
  const bid = request?.bids[at] as Bid
  switch (act) {
    case 'offer':
      return answer(road, request)
    case 'new price':
      return road.offer(bid.did, request, price ?? bid.price + 5, bid.etaMin)
    case 'withdrawal':
      return road.withdrawOffers(bid.did)
    case 'call-off':
      return ride && road.callOff(ride, 'driver')
    case 'system call-off':
      return ride && road.callOff(ride, 'system')
    case 'expiry':
      request.endsAt = Date.now()
      return road.expire(request)
    case 'step':
      return ride && nextStep(road, ride)
    case 'due':
      request.scheduledFor = new Date().toISOString()
      request.status = 'open'
  }
}
