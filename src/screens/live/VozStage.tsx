import {callOf} from '@/components/live/Speaker'
import {LiveSig} from '@/components/voz/hosted/LiveSig'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {StageProps} from './stages'

/** From this height on, in widths of the box, there is room for the painted scene. */
const SCENE_FROM = 0.85

/** The board game in a live. */
export function VozStage({session, isHost, box, onSeats}: StageProps) {
  const {data: host} = useProfileQuery({did: session.hostDid})
  return (
    <LiveSig
      session={session}
      box={box}
      onSeats={onSeats}
      role={isHost ? 'host' : 'viewer'}
      scene={box.height >= SCENE_FROM * box.width}
      hostName={callOf(host)}
    />
  )
}
