import type {RideFlow} from '@/state/rides/flow'
import type {RideState} from '@/state/rides/next'

/** What every step is drawn from. */
export interface StepProps {
  flow: RideFlow
  ride: RideState
}
