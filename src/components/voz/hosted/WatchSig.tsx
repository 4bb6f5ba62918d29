/*
 * Follows the match of a live on a phone that doesn't host it. The session and the signed-in
 * account make up a line, and useFollowedGame turns that line into the match to show and the calls
 * that act on it. Until there is a match, a waiting board stands in its place.
 */
import {useLingui} from '@lingui/react/macro'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {useSession} from '@/state/session'
import {liveLine} from '@/state/voz/hosted/line'
import {useFollowedGame} from '@/state/voz/hosted/useFollowedGame'
import {Offer} from '../kit/Offer'
import {useLiveStage} from '../stage/useStage'
import {LiveMound} from './LiveMound'
import type {LiveTable} from './LiveSig'
import {TWO_SEATS, Waiting} from './Waiting'

/** The match of a live for those who watch it, and for the one of them who plays. */
export function WatchSig(props: LiveTable) {
  const {session, box, scene} = props
  const {t} = useLingui()
  const me = useSession().currentAccount?.did
  const line = liveLine(session, me)
  const {shown, isAnswering, act, settle, comeBack} = useFollowedGame(line)
  // This stage of 12 holes serves only the waiting board, as LiveMound builds its own from the
  // match's rules. The hook still runs during a match, because it can't move behind the return
  // below.
  const stage = useLiveStage(12, TWO_SEATS, box, scene)
  if (!shown) return stage && <Waiting stage={stage} note={t`The game begins soon`} />
  // The offer to take the seat again needs a signed-in account, that account in the held list, and
  // a match that isn't over.
  const isHeld = !!me && shown.held.includes(me) && shown.state.phase !== 'over'
  return (
    <LiveMound
      {...props}
      me={me}
      isAnswering={isAnswering}
      match={shown}
      isReady={line.isUp}
      onAct={act}
      onSettled={() => settle(shown.seq)}
    >
      {({prompt}) =>
        isHeld && (
          <Offer
            top={prompt + PROMPT_H}
            testID="sigTakeSeat"
            label={t`Take the seat`}
            hint={t`You play on for this side`}
            onPress={comeBack}
          />
        )
      }
    </LiveMound>
  )
}
