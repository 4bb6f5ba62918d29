import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {PhonesClocks, type Props as PhonesProps} from './PhonesClocks'

interface Props extends Omit<PhonesProps, 'place'> {
  /** Whose shop it is. Without it, one's own. */
  sellerDid?: string
}

/** The same once for a whole list or page of a seller's. Where nothing is at a certain hour, nobody is asked. */
export const TeamClocks = (props: Props) => (props.at.length > 0 ? <Clocks {...props} /> : null)

const Clocks = ({sellerDid, ...props}: Props) => (
  <PhonesClocks place={useTeamZone({sellerDid})} {...props} />
)
