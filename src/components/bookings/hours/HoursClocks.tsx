import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {ZoneNote} from '../pick-time/ZoneNote'

interface Props {
  /** Whose shop it is, if it is somebody else's. */
  sellerDid?: string
}

const NOW: readonly string[] = []

/** Says to whoever is far away that a week's hours are those of the shop's own clocks. */
export const HoursClocks = ({sellerDid}: Props) => (
  <ZoneNote timeZone={useTeamZone({sellerDid})} at={NOW} />
)
