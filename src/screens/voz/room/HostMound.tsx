/*
 * Runs the match on the host's phone and puts it on the same board that guests see.
 * `useHostedGame` holds the live state, and two lists of seat numbers are drawn from its `dids`:
 * those long away and those thrown out. A thrown-out player's seat goes to the house by itself,
 * whereas for somebody who is merely away the host is offered the choice. Both end in
 * `houseTakes`, and both wait until nothing is being shown.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import {Offer} from '@/components/voz/kit/Offer'
import type {GameRoom} from '@/lib/games/api/rooms'
import {isolated} from '@/lib/strings/text'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {sayName} from '@/lib/voz/table/say-name'
import {useAppState} from '@/platform/app-state'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import type {HostedSigGame} from '@/state/voz/hosted/game'
import type {HostedLine} from '@/state/voz/hosted/line'
import {useHostedGame} from '@/state/voz/hosted/useHostedGame'
import {useSigSettings} from '@/state/voz/settings'
import {RoomMound} from './RoomMound'
import {useLongAway} from './useLongAway'
import type {RoomTalk} from './useRoomTalk'

interface Props {
  hook: GameRoomHook
  room: GameRoom
  talk: RoomTalk
  game: HostedSigGame
  line: HostedLine
  /** Another one: somebody has to be told how things stand. */
  presence: string
  question: {title: string; body: string; leave: string}
  onGoOn: () => void
  onLeave: () => void
  onNewGame: () => void
}

/** Whom the host throws out has no seat in this match any more, also when they come back. */
function useThrownOut(kick: GameRoomHook['kick'], dids: readonly (string | null)[]) {
  const [thrown, setThrown] = useState<readonly string[]>([])
  return {
    kick:
      kick &&
      ((did: string) => {
        kick(did)
        // Built on the previous list, so two kicks before the next render are both kept.
        setThrown(before => [...before, did])
      }),
    out: dids.flatMap((did, at) => (did && thrown.includes(did) ? at : [])),
  }
}

/** The host's board: the match runs here, for everybody. */
export function HostMound(props: Props) {
  const {hook, room, talk, game, line, presence, question, onGoOn, onLeave, onNewGame} = props
  const {t} = useLingui()
  const {inLine, listed} = useReading()
  const {pieces} = useSigSettings()
  const inFront = useAppState() === 'active'
  const match = useHostedGame({game, line, presence, inFront, code: room.code})
  const {state, feed, dids, held, isShowing, act, settle, houseTakes} = match
  const gone = useLongAway(dids, room.people)
  const isOver = state.phase === 'over'
  const {kick, out} = useThrownOut(hook.kick, dids)
  // Waits for the showing to end, so a seat does not change hands in the middle of it; after the
  // match there is nothing left to fill.
  const isEmpty = out.length > 0 && !isShowing && !isOver
  // An effect event reads the newest `out` and `houseTakes` when it is called. That lets the
  // effect below depend on `isEmpty` alone and run when it turns true, not on each render that
  // makes a new array.
  const fill = useEffectEvent(() => houseTakes(out))
  useEffect(() => {
    if (isEmpty) fill()
  }, [isEmpty])
  // Before that nothing hides the sticks.
  const isStuck = !isShowing && !isOver && gone.includes(state.turn)
  // Names everyone in `gone`, not just whoever is on turn, because the offer's press hands all
  // those seats to the house at once.
  const name = isolated(listed(gone.map(at => sayName(game.names[at] ?? ''))))
  return (
    <RoomMound
      room={room}
      talk={talk}
      onGoOn={onGoOn}
      onLeave={onLeave}
      onNewGame={onNewGame}
      hook={{...hook, kick}}
      question={isOver && room.people.length < 2 ? null : question}
      match={{...game, ...feed, state, dids, held, pieces}}
      isAnswering={false}
      onAct={act}
      onSettled={settle}
    >
      {stage =>
        isStuck && (
          <Offer
            top={stage.prompt + PROMPT_H}
            testID="sigHouseTakes"
            label={inLine(t`Let the house play for ${name}`)}
            hint={t`They get the seat back when they return`}
            onPress={() => houseTakes(gone)}
          />
        )
      }
    </RoomMound>
  )
}
