import {
  type AskAnswer,
  type AskForRide,
  bookedFor,
  isLiveRide,
  type Ride,
  type RoadPlace,
  type RoadState,
} from '@/lib/api/mirvak/ride'

export interface StandingAnswer extends AskAnswer {
  /** Where it goes, when somebody had asked for another ride before. Empty for a place without a name. */
  elsewhere?: string
}

const isSame = (one: RoadPlace, other: RoadPlace) =>
  one.lat === other.lat &&
  one.lng === other.lng &&
  (one.lat !== undefined || one.label === other.label)

const dropOf = ({drop_label: label, drop_lat: lat, drop_lng: lng}: Ride): RoadPlace => ({
  ...{label, lat, lng},
})

/** What came of an ask whose answer was lost, or that came after another one. */
export function standingAnswer(
  {pickup, drop, scheduledFor}: AskForRide,
  road: RoadState,
): StandingAnswer | undefined {
  const {request, ride} = road
  // One that was booked for another time before says nothing about this one.
  const booked = bookedFor(road, scheduledFor)
  if (booked) {
    return {verdict: 'scheduled', request: {id: booked.id, status: 'scheduled', pickup, drop}}
  }
  const open = request?.status === 'open' ? request : undefined
  const goal = open?.drop ?? (isLiveRide(ride) ? dropOf(ride) : undefined)
  if (!goal) return
  const elsewhere = isSame(goal, drop) ? undefined : (goal.label ?? '')
  return {verdict: 'asked', ...(open && {request: open}), elsewhere}
}
