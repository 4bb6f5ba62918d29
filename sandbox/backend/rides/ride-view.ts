import {CURRENCY, type Ride, type Road} from './road'

/** A driver sees where somebody lives only while the ride runs. */
export function rideView(road: Road, ride: Ride, reader: string) {
  const {id, requestId, status, driverDid, bid, etaMin, cancelledBy} = ride
  const {pickup, drop} = road.requestOf(requestId)
  const {name, vehicle, colour, plate, rating} = road.providerOf(driverDid)!
  const maySeePlaces = reader === ride.did || road.isLive(ride)
  return {
    id,
    status,
    cancelled_by: cancelledBy,
    fare: bid.price,
    currency: CURRENCY,
    driver_did: driverDid,
    bid_id: bid.id,
    driver_name: name,
    vehicle,
    colour,
    plate,
    rating,
    eta_min: etaMin,
    ...(maySeePlaces && {
      pickup_label: pickup.label,
      pickup_lat: pickup.lat,
      pickup_lng: pickup.lng,
      drop_label: drop.label,
      drop_lat: drop.lat,
      drop_lng: drop.lng,
    }),
  }
}
