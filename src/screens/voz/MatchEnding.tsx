import {useLingui} from '@lingui/react/macro'
import {WinCheer} from '@/components/voz/board/WinCheer'
import {EndCard} from '@/components/voz/match/EndCard'
import type {useMatchEnd} from '@/components/voz/match/useMatchEnd'
import type {SigState} from '@/lib/voz/engine/types'
import type {SigStage} from '@/lib/voz/stage/types'
import type {LocalSigGame} from './local-game'

interface Props {
  game: LocalSigGame
  state: SigState
  stage: SigStage
  end: ReturnType<typeof useMatchEnd>['end']
  onAgain: () => void
  onLeave?: () => void
}

/** Who has won: first a cheer over the board, then what one can do now. */
export function MatchEnding({game, state, stage, end, ...ways}: Props) {
  const {t} = useLingui()
  const {me} = game
  const {winner} = state
  const winners = winner === null ? '' : sideName(game, state, winner)
  const won = me !== null && winner === state.seats[me]?.team
  if (end === 'cheer') {
    return winner !== null && <WinCheer stage={stage} state={state} name={winners} />
  }
  return (
    end === 'card' && (
      <EndCard
        {...ways}
        title={winner === null ? t`Nobody wins` : won ? t`You win!` : t`Won by ${winners}`}
      />
    )
  )
}

/** A side is called by its name, or by who plays there. */
function sideName({sideNames, names}: LocalSigGame, {seats}: SigState, team: 0 | 1): string {
  if (sideNames) return sideNames[team]
  const seat = seats.findIndex(one => one.team === team)
  return names[seat] ?? ''
}
