import {otherSideOf} from '../../controls/other-side'
import {didOf} from '../../world/identities'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {type Delivery, moveDelivery, wantedDeliveries} from '../food/deliveries'
import {moveMeal} from '../food/steps'
import {tell} from '../news'
import type {Realtime} from '../socket'
import {offersOf} from './meal-offers'
import {type Bid, fareOf, pointOf, type Request, type Ride, type Road, roadOf, STAGES} from './road'

/** Asks for a ride whenever somebody who is signed in waits for one. */
const RIDER = didOf('soukaina')
const WAY = {
  pickup: {label: 'Gare de Rabat Ville', lat: 34.0163, lng: -6.8353},
  drop: {label: 'Kasbah des Oudayas, Rabat', lat: 34.0312, lng: -6.8365},
}
/** So soon somebody has looked at the details of who signs up here. */
const LOOK_MS = 20_000
/** So many drivers answer an ask by themselves. */
const ANSWERS = 2

/** Riders, drivers and couriers act by themselves, but for those who are signed in somewhere. */
export function playRoad(world: World, realtime: Realtime) {
  const road = roadOf(world)
  const actsAlone = (did: string) => !realtime.isOnline(did)

  otherSideOf(world).join('rides', () => {
    for (const request of road.requests) {
      const isDue = request.scheduledFor && Date.parse(request.scheduledFor) <= Date.now()
      if (request.status === 'scheduled' && isDue) request.status = 'open'
      if (request.endsAt <= Date.now()) road.expire(request)
    }
    for (const one of road.providers) {
      const isDue = one.appliedAt && one.appliedAt + LOOK_MS <= Date.now()
      if (one.status !== 'pending' || !isDue) continue
      one.status = 'approved'
      tell(world, one.did, 'driver.approved', {title: one.welcome})
    }
    answerRiders(road, actsAlone)
    driveOn(road, actsAlone)
    rideAlong(road, actsAlone)
  })

  otherSideOf(world).join('couriers', () => {
    cookForCouriers(world, road, actsAlone)
    for (const delivery of wantedDeliveries(world)) {
      const {id, status, courierDid} = delivery
      if (status === 'open') {
        const [offer] = offersOf(world).get(id) ?? []
        const couriers = road.providers.filter(one => one.online && one.deliveries)
        // They leave it to whoever waits for one by hand.
        const house = couriers.every(one => actsAlone(one.did)) ? couriers[0] : undefined
        const did = offer?.did ?? house?.did
        if (!did) continue
        delivery.courierDid = did
        if (offer) takeOffer(delivery, offer.price)
        moveDelivery(world, delivery, 'assigned')
      } else if (courierDid && actsAlone(courierDid)) {
        if (status === 'assigned') moveDelivery(world, delivery, 'picked_up')
        if (status === 'picked_up') moveDelivery(world, delivery, 'delivered')
      }
    }
  })
}

/** The buyer pays what was agreed with the kitchen: what the courier gets of it, the kitchen does not. */
function takeOffer(delivery: Delivery, price: number) {
  if (delivery.settle) delivery.settle = Math.max(0, delivery.settle + delivery.fee - price)
  delivery.fee = price
}

type ActsAlone = (did: string) => boolean

/** A guest orders the same again, paid in cash, whenever who is signed in waits for a meal to bring. */
function cookForCouriers(world: World, road: Road, actsAlone: ActsAlone) {
  const {orders} = world.market
  const isWaiting = road.providers.some(one => one.online && one.deliveries && !actsAlone(one.did))
  const last = orders.find(
    ({fulfillment, paymentMethod, buyerDid}) =>
      fulfillment === 'delivery' && paymentMethod === 'cod' && !world.accounts.get(buyerDid),
  )
  if (!isWaiting || !last || wantedDeliveries(world).some(({status}) => status !== 'delivered'))
    return
  const order: Order = {
    ...last,
    id: road.id('next-meal'),
    orderNumber: String(9950 + orders.length),
    paidAt: undefined,
    deliveredAt: undefined,
    status: 'preparing',
    createdAt: new Date().toISOString(),
  }
  orders.unshift(order)
  moveMeal(world, order, 'ready')
}

function answerRiders(road: Road, actsAlone: ActsAlone) {
  for (const request of road.requests) {
    const {status, bids, did} = request
    if (status !== 'open' || did === RIDER || bids.length >= ANSWERS) continue
    answer(road, request, actsAlone)
  }
}

/** The next driver who may names a price and a time. */
export function answer(road: Road, request: Request, may: ActsAlone = () => true) {
  const {did: rider, bids, pickup, drop, reachKm, offerPrice} = request
  const hasAnswered = (did: string) => bids.some(bid => bid.did === did)
  const driver = road
    .driversNear(rider, pointOf(pickup), reachKm)
    .find(({did}) => did !== rider && !hasAnswered(did) && may(did))
  if (!driver) return
  const fare = offerPrice ?? fareOf(pickup, drop)
  const count = bids.length
  return road.offer(driver.did, request, Math.round(fare * (1 + count * 0.15)), 4 + count * 3)
}

function driveOn(road: Road, actsAlone: ActsAlone) {
  for (const ride of road.rides) {
    if (!road.isLive(ride) || !actsAlone(ride.driverDid)) continue
    nextStep(road, ride)
  }
}

/** The minutes go by on the way to the rider, two at a time. */
export function nextStep(road: Road, ride: Ride) {
  if (ride.status === 'arriving' && ride.etaMin > 2) ride.etaMin -= 2
  else road.move(ride, STAGES[STAGES.indexOf(ride.status) + 1])
}

function rideAlong(road: Road, actsAlone: ActsAlone) {
  const isWaiting = road.providers.some(
    ({did, kind, online}) =>
      online && kind === 'driver' && !actsAlone(did) && did !== RIDER && !road.drivenBy(did),
  )
  const request = road.openOf(RIDER)
  const byHand = (bid: Bid) => !actsAlone(bid.did)
  const offer = request?.bids.find(byHand)
  if (request && offer) road.take(request, offer.id)
  else if (!request && isWaiting && !road.rideBy(RIDER)) {
    road.ask(RIDER, {...WAY, offerPrice: 25})
  }
}
