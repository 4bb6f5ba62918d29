import type {RideFlow, RideState} from '@/state/rides/flow'

/** What every step is drawn from. */
export interface StepProps {
  flow: RideFlow
  ride: RideState
}
