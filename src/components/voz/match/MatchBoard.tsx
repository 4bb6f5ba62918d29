import type {ReactNode} from 'react'
import type {SigAction} from '@/lib/voz/engine/types'
import {MELHFA} from '@/lib/voz/look/look'
import {tenseOf} from '@/lib/voz/look/tension'
import type {SigPieces} from '@/lib/voz/seats/table'
import type {SigStage} from '@/lib/voz/stage/types'
import {tableKinds} from '@/lib/voz/table/kinds'
import {useAppState} from '@/platform/app-state'
import {useSigSettings} from '@/state/voz/settings'
import {useSigWorld} from '@/state/voz/world'
import {Board} from '../board/Board'
import type {VozFace} from '../board/types'
import {WinCheer} from '../board/WinCheer'
import type {SeatCry} from '../seats/chips'
import {useTenseSounds} from '../sound/useTenseSounds'
import {MatchEnd} from './MatchEnd'
import {useMatchEnd} from './useMatchEnd'
import type {OwnSide} from './useOwnSide'

interface Props {
  stage: SigStage
  own: OwnSide
  /** By seat. */
  names: readonly string[]
  avatars: readonly (string | null)[]
  /** The match's own number: its sticks fall alike on all phones. */
  seed: number
  /** What the first side plays with. */
  pieces?: SigPieces
  me: string | null
  /** People talk while they play: the music leaves their line alone. */
  holdsAudio?: boolean
  /** The player may act, when it is their turn. */
  isReady: boolean
  /** The last action is still on its way. */
  isAnswering: boolean
  /** What the match brought. */
  result?: Record<string, unknown> | null
  cries?: Readonly<Record<number, SeatCry>>
  // biome-ignore lint/suspicious/noConfusingVoidType: as the board takes it
  onAct: (action: SigAction) => boolean | void
  onSettled: () => void
  /** What leads on from the end, in another word. */
  again?: string
  /** After the match. */
  onGoOn?: () => void
  onLeave?: () => void
  /** Over the faces. */
  children?: ReactNode
}

/** The board of a match that people play on several phones, up to its end. */
export function MatchBoard(props: Props) {
  const {stage, own, names, avatars, seed, pieces: kind = 'twigs', me, result = null} = props
  const {holdsAudio = false, isReady, isAnswering, cries, onAct, onSettled} = props
  const {again, onGoOn, onLeave, children} = props
  const {state, feed, seat, isTurned} = own
  const {sound} = useSigSettings()
  const world = useSigWorld()
  const inFront = useAppState() === 'active'

  const isOver = state.phase === 'over'
  const {winner} = state
  const hasWon = seat !== null && winner !== null && state.seats[seat]?.team === winner
  const isLate = isOver && !feed.events.length
  const {end, finish} = useMatchEnd({state, isLate, hasWon, sound, inFront, holdsAudio})
  const playTense = useTenseSounds(sound && inFront, holdsAudio)
  const settle = () => {
    onSettled()
    finish()
  }

  const faces = names.map(
    (name, at): VozFace => ({
      name,
      avatar: avatars[at] ?? undefined,
      colour: MELHFA[at % MELHFA.length][0],
    }),
  )
  const {pieces, theirs} = tableKinds(kind)
  const winners = names.filter((_, at) => state.seats[at]?.team === winner)
  return (
    <Board
      stage={stage}
      state={state}
      feed={feed}
      seed={seed}
      kinds={isTurned ? [theirs, pieces] : [pieces, theirs]}
      faces={faces}
      world={world}
      isMine={at => at === seat}
      tense={tenseOf(state, isOver)}
      onAtyar={playTense}
      canAct={isReady && !isOver && state.turn === seat && !isAnswering}
      isAnswering={isAnswering}
      cries={cries}
      onAct={onAct}
      onSettled={settle}
    >
      {children}
      {end === 'cheer' && <WinCheer stage={stage} state={state} name={winners[0] ?? ''} />}
      {end === 'card' && (
        <MatchEnd
          winners={winners}
          hasWon={hasWon}
          me={me}
          result={result}
          again={again}
          onGoOn={onGoOn}
          onLeave={onLeave}
          isDrawn={winner === null}
        />
      )}
    </Board>
  )
}
