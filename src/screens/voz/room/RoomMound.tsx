import type {ReactNode} from 'react'
import {useEffect} from 'react'
import {useReading} from '@/components/kit/reading'
import {skinOf} from '@/components/people/InitialsFace/skin'
import {MatchBoard} from '@/components/voz/match/MatchBoard'
import {useHostedSide} from '@/components/voz/match/useOwnSide'
import {useRailStage} from '@/components/voz/rail/useRailStage'
import type {GameRoom} from '@/lib/games/api/rooms'
import type {SigAction} from '@/lib/voz/engine/types'
import {hostedNames} from '@/lib/voz/hosted/names'
import {hostedTable} from '@/lib/voz/hosted/table'
import type {SigStage} from '@/lib/voz/stage/types'
import {setRecentGame} from '@/state/games/recent'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {forgetRoom} from '@/state/voz/hosted/forget-room'
import type {HostedMatch} from '@/state/voz/hosted/wire'
import {openSigProfile} from '@/state/voz/profile-target'
import {useSigSettings} from '@/state/voz/settings'
import {OnlineFaces} from '../table/faces/OnlineFaces'
import {useLineNews} from '../table/useLineNews'
import {openPerson} from './open-person'
import {RoomFrame} from './RoomFrame'
import type {RoomTalk} from './useRoomTalk'

interface Props {
  hook: GameRoomHook
  room: GameRoom
  talk: RoomTalk
  match: HostedMatch
  isAnswering: boolean
  question: {title?: string; body: string; leave?: string} | null
  // biome-ignore lint/suspicious/noConfusingVoidType: as the board takes it
  onAct: (action: SigAction) => boolean | void
  onSettled: () => void
  /** Back to the others, after the match. */
  onGoOn: () => void
  onLeave?: () => void
  onNewGame?: () => void
  /** Over the board. */
  children?: (stage: SigStage) => ReactNode
}

/** The match of a room, on its host's phone and on all others. */
export function RoomMound(props: Props) {
  const {hook, room, talk, match, isAnswering, question, children} = props
  const {onAct, onSettled, onGoOn, onLeave, onNewGame} = props
  const {key, salt, pieces, avatars} = match
  const {rtl} = useReading()
  const {board, level} = useSigSettings()
  const me = hook.me ?? null
  const own = useHostedSide(match, me)
  const {state} = own
  const stage = useRailStage(state.rules.holes, state.seats, board)
  const table = hostedTable(room, match)
  const {notice, settling} = useLineNews(table, me)
  const names = hostedNames(match, rtl)
  const {code} = room
  const plays = own.seat !== null && state.phase !== 'over'
  useEffect(() => {
    // Also for whoever comes back after the app was closed.
    if (plays) setRecentGame({game: 'sig', params: {code, room: true}})
    else forgetRoom()
  }, [plays, code])
  return (
    <RoomFrame
      hook={hook}
      talk={talk}
      question={question}
      notice={notice}
      onLeave={onLeave}
      onNewGame={onNewGame}
      rules={state.rules}
    >
      {stage && (
        <MatchBoard
          key={key}
          stage={stage}
          own={own}
          names={names}
          avatars={avatars}
          pieces={pieces}
          me={me}
          isAnswering={isAnswering}
          onAct={onAct}
          onGoOn={onGoOn}
          holdsAudio
          seed={key + salt}
          isReady={hook.status === 'open'}
          onSettled={onSettled}
        >
          <OnlineFaces
            stage={stage}
            table={table}
            me={me}
            names={names}
            settling={settling}
            micOf={talk.micOf}
            isHeld={state.turn === own.seat && state.phase === 'throwing'}
            onPerson={(person, departed) => openPerson(hook, person, departed)}
            onHouse={name =>
              openSigProfile({
                kind: 'house',
                table: room.code,
                // How well the house plays is known on its host's phone.
                house: {name, level: room.host === me ? level : -1, skin: skinOf(name)},
              })
            }
          />
          {children?.(stage)}
        </MatchBoard>
      )}
    </RoomFrame>
  )
}
