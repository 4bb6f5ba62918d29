/*
 * Prepares the end of a match for `MatchEndBoard`: the title, the scores, the level and a few won
 * cards, seen from one's own side or from that of a watcher.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {levelOf} from '@/lib/games/levels'
import {RONDA_RATIO} from '@/lib/ronda/look'
import type {RondaView} from '@/lib/ronda/view'
import {isolated} from '@/lib/strings/text'
import {useGamerStats} from '@/state/games/stats'
import {MatchEndBoard} from '../games/card-table/ending/MatchEndBoard'
import {CardFace} from './art/CardFace'
import type {SideLook} from './HandOver'

/**
 * The most cards that are shown from a pile.
 */
const SHOWN = 5
const CARD = 76

interface Props {
  view: RondaView
  sides: readonly SideLook[]
  us: number
  watching: boolean
  width: number
  onAgain?: () => void
  onLeave?: () => void
}

export function MatchEnd({view, sides, us, watching, ...board}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  // Matches with friends count, too.
  const level = levelOf(useGamerStats())
  const {winner, scores, hand} = view
  // For a watcher this says little, so the board gets `won || watching` and the title names the
  // winner instead.
  const won = winner === us
  const winnerName = isolated(sides[winner ?? 0].name)
  // One's own first, whichever seat it is.
  const own = watching ? 0 : us
  // With `us` at 1 and scores of 21 and 18, this gives 18, 21. A watcher keeps the order of the
  // sides.
  const told = [scores[own], ...sides.flatMap((_, side) => (side === own ? [] : scores[side]))]
  // The last cards of the pile, fewer if it is short and none if it is missing. Watchers see the
  // winner's.
  const cards = (hand.piles[watching ? (winner ?? 0) : us] ?? []).slice(-SHOWN)
  return (
    <MatchEndBoard
      {...board}
      testID="rondaMatchEnd"
      won={won || watching}
      title={
        watching
          ? inLine(t`${winnerName} wins the match`)
          : won
            ? t`You win the match!`
            : t`The match is lost`
      }
      scores={told}
      level={level}
      step={36}
      card={{width: CARD, height: CARD * RONDA_RATIO}}
      cards={cards.map(card => ({key: card, face: <CardFace card={card} width={CARD} />}))}
    />
  )
}
