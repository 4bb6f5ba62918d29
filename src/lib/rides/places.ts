import type {Point} from '@/lib/places/geocode'
import type {Ride, RideBid, RoadPlace} from '@/lib/rides/api/ride'

/** A pickup or a drop. One that the backend keeps can have words alone. */
export interface RidePlace extends Partial<Point> {
  label: string
  /** The label only tells the rider which place it is. Drivers go by the point. */
  isUnnamed?: boolean
  from: 'device' | 'search' | 'map' | 'saved'
  /** When the phone was there, as far as that is known. */
  measuredAt?: number
}

export const wirePlace = ({label, isUnnamed, lat, lng}: RidePlace): RoadPlace => ({
  label: isUnnamed ? '' : label,
  lat,
  lng,
})

/** A place of a request as the page knows it; nothing for one that says nothing. */
export function savedPlace(
  {label, lat, lng}: RoadPlace | undefined = {},
  pinned: string,
): RidePlace | undefined {
  const isPoint = lat !== undefined && lng !== undefined
  if (!label && !isPoint) return undefined
  const named = label ? {label} : {label: pinned, isUnnamed: true}
  return {...named, ...(isPoint && {lat, lng}), from: 'saved'}
}

export const placesOfRide = (ride: Ride): {pickup: RoadPlace; drop: RoadPlace} => ({
  pickup: {label: ride.pickup_label, lat: ride.pickup_lat, lng: ride.pickup_lng},
  drop: {label: ride.drop_label, lat: ride.drop_lat, lng: ride.drop_lng},
})

/** One driver's offer, and the driver of a ride. */
export interface DriverOffer {
  did: string
  bidId: string
  name: string
  car: string
  colour: string
  plate: string
  rating: number
  /** Until the driver is at the pickup. */
  minutes: number
  price: number
}

export const offerOf = (bid: RideBid): DriverOffer => ({
  did: bid.user_did,
  bidId: bid.id,
  name: bid.name ?? '',
  car: bid.vehicle ?? '',
  colour: bid.colour ?? '',
  plate: bid.plate ?? '',
  rating: bid.rating ?? 0,
  minutes: bid.eta_min ?? 0,
  price: bid.price ?? 0,
})

/** The driver of a ride, with what only the offer told of them. */
export function driverOfRide(ride: Ride, bids: RideBid[] = []): DriverOffer {
  const bid =
    bids.find(({id}) => id === ride.bid_id) ??
    bids.find(({user_did}) => user_did === ride.driver_did)
  const offer = bid && offerOf(bid)
  return {
    did: ride.driver_did ?? offer?.did ?? '',
    bidId: ride.bid_id ?? offer?.bidId ?? '',
    name: ride.driver_name ?? offer?.name ?? '',
    car: ride.vehicle ?? offer?.car ?? '',
    colour: ride.colour ?? offer?.colour ?? '',
    plate: ride.plate ?? offer?.plate ?? '',
    rating: ride.rating ?? offer?.rating ?? 0,
    minutes: ride.eta_min ?? offer?.minutes ?? 0,
    price: ride.fare ?? 0,
  }
}
