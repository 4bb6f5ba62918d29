import {callOf} from '@/components/live/Speaker'
import {LiveMariass} from '@/components/mariass/live/LiveMariass'
import {LiveRonda} from '@/components/ronda/live/LiveRonda'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import type {StageProps} from './stages'

const roleOf = (isHost: boolean) => (isHost ? 'host' : 'viewer')

export const MariassStage = ({session, isHost, box, onSeats}: StageProps) => (
  <LiveMariass role={roleOf(isHost)} streamId={session.streamId} box={box} onSeats={onSeats} />
)

export function RondaStage({session, isHost, box, onSeats}: StageProps) {
  const {data: host} = useProfileQuery({did: session.hostDid})
  const own = useCurrentAccountProfile()
  return (
    <LiveRonda
      session={session}
      box={box}
      onSeats={onSeats}
      role={roleOf(isHost)}
      hostName={callOf(host)}
      myName={callOf(own)}
    />
  )
}
