import {callOf} from '@/components/live/Speaker'
import {LiveSig} from '@/components/sig/hosted/LiveSig'
import {useProfileQuery} from '@/state/queries/profile/query'
import type {StageProps} from './stages'

/** The board game in a live. Upright there is room for the painted scene. */
export function SigStage({session, isHost, box, onSeats}: StageProps) {
  const {data: host} = useProfileQuery({did: session.hostDid})
  return (
    <LiveSig
      {...{session, box, onSeats}}
      role={isHost ? 'host' : 'viewer'}
      scene={box.height > box.width}
      hostName={callOf(host)}
    />
  )
}
