/*
 * Fits the live room's stage props to two card games, turning the host flag into the role that
 * each game expects.
 */
import {LiveMariass} from '@/components/games/mariass/live/LiveMariass'
import {LiveRonda} from '@/components/games/ronda/live/LiveRonda'
import {callOf} from '@/components/live/Speaker'
import {useCurrentAccountProfile} from '@/components/UserAvatar/useCurrentAccountProfile'
import {useProfileQuery} from '@/state/queries/profile/query'
import type {StageProps} from './stages'

const roleOf = (isHost: boolean) => (isHost ? 'host' : 'viewer')

export const MariassStage = ({session, isHost, box, onSeats}: StageProps) => (
  <LiveMariass role={roleOf(isHost)} streamId={session.streamId} {...{box, onSeats}} />
)

/**
 * This game takes the whole session and two names, one from the host's profile and one from the
 * signed-in account. Until the host's profile has loaded, callOf is given undefined.
 */
export function RondaStage({session, isHost, box, onSeats}: StageProps) {
  const {data: host} = useProfileQuery({did: session.hostDid})
  const own = useCurrentAccountProfile()
  return (
    <LiveRonda
      {...{session, box, onSeats}}
      role={roleOf(isHost)}
      hostName={callOf(host)}
      myName={callOf(own)}
    />
  )
}
