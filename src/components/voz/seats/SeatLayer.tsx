/*
 * Lays the seats and the piles of taken pieces over the board, and times them to the plan that the
 * board is playing. The game state may already be a step ahead of what is seen, so turn, cheers
 * and kills pass through hooks that take both state and plan. What these give is handed to each
 * Seat by its number, which also indexes the faces, the cries and the stage's places.
 */
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {SigState} from '@/lib/voz/engine/types'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {SigStage} from '@/lib/voz/stage/types'
import type {IsMine} from '@/lib/voz/words/call'
import {thinChorus} from '@/lib/voz/words/chorus'
import {SAY} from '@/lib/voz/words/say'
import {trophyArt} from '../art'
import type {VozFace} from '../board/types'
import {useAfter} from '../board/usePlan'
import {KillPile, type SeatCry} from './chips'
import {Seat} from './Seat'
import {useKills} from './use-kills'

/** How long the winners cheer. */
const CONGRATS_MS = 2600

interface SeatLayerProps {
  stage: SigStage
  state: SigState
  plan: SigPlan | undefined
  /** By seat. */
  faces: readonly VozFace[]
  isMine: IsMine
  tense?: boolean
  /** What players say, by seat. */
  cries?: Readonly<Record<number, SeatCry>>
  /** Hears how wide the names are. */
  onNameFit?: (seat: number, width: number) => void
}

/** Who sits round the board, and what becomes of them. It takes no touches. */
export function SeatLayer(props: SeatLayerProps) {
  const {stage, state, plan, faces, isMine, tense = false, cries, onNameFit} = props
  const turn = useShownTurn(state, plan)
  const congrats = useCongrats(state, plan)
  const kills = useKills(state, plan)
  const partnerOf = (seat: number) => {
    // Only the first redouf declared by the seat counts. Without one the result is undefined, and
    // the seat shows no chip.
    const declared = state.redouf?.find(({by}) => by === seat)
    return declared && faces[declared.for]?.name
  }
  return (
    <View testID="sigSeats" style={[StyleSheet.absoluteFill, styles.untouched]}>
      {stage.piles?.map(
        (pile, side) =>
          kills[side] > 0 && (
            <KillPile key={side} pile={pile} count={kills[side]} trophy={trophyArt} />
          ),
      )}
      {faces.slice(0, stage.seats.length).map((face, seat) => (
        <Seat
          key={seat}
          stage={stage}
          state={state}
          seat={seat}
          face={face}
          tense={tense}
          partner={partnerOf(seat)}
          isMine={isMine(seat)}
          isActive={turn === seat}
          beat={plan?.seq ?? 0}
          cry={cries?.[seat] ?? congrats[seat]}
          onFit={onNameFit && (width => onNameFit(seat, width))}
        />
      ))}
    </View>
  )
}

/** The turn passes on once the board has shown the step that ends it. */
function useShownTurn({turn, phase}: SigState, plan: SigPlan | undefined): number | null {
  // The hook is called without a plan too, since hooks must run in the same order at every render.
  const isShown = useAfter(plan, plan?.length)
  const [shown, setShown] = useState(turn)
  // Set while rendering, so React renders again at once and the old turn does not reach the
  // screen. The comparison is what keeps this from looping.
  if (isShown && shown !== turn) setShown(turn)
  // Once the game is over no seat is active, whatever turn was last shown.
  return phase === 'over' ? null : shown
}

function useCongrats({seats}: SigState, plan: SigPlan | undefined): Record<number, SeatCry> {
  const over = plan?.over
  const hasBegun = useAfter(plan, over?.delay)
  // Counted from the start of the plan, like the beginning: with a delay of 1200 the cheers last
  // from 1200 to 3800.
  const hasEnded = useAfter(plan, over && over.delay + CONGRATS_MS)
  // The winner is compared with null, because a plain truth test would also drop a winner numbered
  // 0. Without a winner nobody cheers.
  if (!over || over.winner === null || !hasBegun || hasEnded) return {}
  // The index has to be taken here, before the losers drop out, for it is the seat number by which
  // the cheers are looked up. A player's own cry goes before the cheer of the same seat.
  const cheers = seats.flatMap(({team}, seat) =>
    team === over.winner ? [{seat, text: SAY.congrats}] : [],
  )
  return Object.fromEntries(
    thinChorus(cheers, {seats}).map(({seat, text}) => [seat, {id: 'congrats', text}]),
  )
}

const styles = StyleSheet.create({untouched: {pointerEvents: 'none'}})
