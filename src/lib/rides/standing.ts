import {
  type AskAnswer,
  type AskForRide,
  hasOpenRequest,
  isLiveRide,
  isNetworkTrouble,
  type Ride,
  type RoadPlace,
  type RoadState,
} from '@/lib/rides/api/ride'

export interface StandingAnswer extends AskAnswer {
  /** Where it goes, when somebody had asked for another ride before. Empty for a place without a name. */
  elsewhere?: string
}

const isSame = (one: RoadPlace, other: RoadPlace) =>
  one.lat === other.lat &&
  one.lng === other.lng &&
  (one.lat !== undefined || one.label === other.label)

const dropOf = ({drop_label: label, drop_lat: lat, drop_lng: lng}: Ride): RoadPlace => ({
  label,
  lat,
  lng,
})

/** Whether the answer to an ask that failed may stand on the road. A ride for later never does. */
export const mayStand = ({scheduledFor}: Pick<AskForRide, 'scheduledFor'>, error: unknown) =>
  !scheduledFor && (isNetworkTrouble(error) || hasOpenRequest(error))

/** What came of an ask whose answer was lost, or that came after another one. */
export function standingAnswer(
  {drop}: Pick<AskForRide, 'drop'>,
  {request, ride}: RoadState,
): StandingAnswer | undefined {
  const open = request?.status === 'open' ? request : undefined
  const goal = open?.drop ?? (isLiveRide(ride) ? dropOf(ride) : undefined)
  if (!goal) return
  const elsewhere = isSame(goal, drop) ? undefined : (goal.label ?? '')
  return {verdict: 'asked', ...(open && {request: open}), elsewhere}
}
