/*
 * Shows a guest either the room's lobby or the match being followed, depending on whether
 * `useFollowedGame` has something to show. Moves and seat requests go through that hook, since the
 * match itself is not run here.
 */
import {useLingui} from '@lingui/react/macro'
import type {GameRoom} from '@/lib/games/api/rooms'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {roomLine} from '@/state/voz/hosted/line'
import {useFollowedGame} from '@/state/voz/hosted/useFollowedGame'
import {RoomFrame} from './RoomFrame'
import {RoomLobby} from './RoomLobby'
import {RoomMound} from './RoomMound'
import type {RoomTalk} from './useRoomTalk'

interface Props {
  hook: GameRoomHook
  room: GameRoom
  talk: RoomTalk
}

/** A room on somebody else's phone. */
export function GuestRoom({hook, room, talk}: Props) {
  const {t} = useLingui()
  const game = useFollowedGame(roomLine(hook))
  const {shown, lobby, isAnswering, act, settle, sit, goOn} = game
  if (!shown) {
    return (
      <RoomFrame hook={hook} talk={talk} question={null}>
        <RoomLobby hook={hook} room={room} talk={talk} {...lobby} onSit={sit} />
      </RoomFrame>
    )
  }
  // True for somebody with a seat in a match that is not over. Watchers, and players after the
  // end, get a null `question`, as there is no seat to be taken back to.
  const plays = !!hook.me && shown.dids.includes(hook.me) && shown.state.phase !== 'over'
  return (
    <RoomMound
      hook={hook}
      room={room}
      talk={talk}
      isAnswering={isAnswering}
      match={shown}
      question={plays ? {body: t`The room’s code takes you back to your seat.`} : null}
      onAct={act}
      onSettled={() => settle(shown.seq)}
      onGoOn={goOn}
    />
  )
}
