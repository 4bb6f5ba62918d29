import type {World} from '../../world/world'
import {moveDelivery, wantedDeliveries} from '../food/deliveries'
import {offersOf, withdrawMealOffers} from './meal-offers'
import {roadOf} from './road'

/** Nobody waits for a driver, a courier or a rider whose account is gone. */
export function leaveRoad(world: World, did: string) {
  const road = roadOf(world)
  road.withdrawOffers(did)
  withdrawMealOffers(world, did)
  const provider = road.providerOf(did)
  if (provider) provider.online = false
  const driven = road.drivenBy(did)
  if (driven) road.callOff(driven, 'driver')
  const taken = road.rideBy(did)
  if (taken) road.callOff(taken, 'rider')
  for (const request of road.requests) {
    if (request.did === did && request.status !== 'taken') road.withdraw(request)
  }
  for (const delivery of wantedDeliveries(world)) {
    if (delivery.courierDid !== did || delivery.status !== 'assigned') continue
    offersOf(world).delete(delivery.id)
    moveDelivery(world, delivery, 'open')
    delivery.courierDid = undefined
  }
}
