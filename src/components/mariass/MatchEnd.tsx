/*
 * Turns the final view of a match into what the shared end board shows: a title, both scores, the
 * player's level and a few winning cards. Everything is told from the side given as us, except
 * that names in winners replace the title for an onlooker. Size, buttons and payout pass through
 * untouched.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {CardFace} from '@/components/games/cards/CardFace'
import {useReading} from '@/components/kit/reading'
import {levelOf} from '@/lib/games/levels'
import {CARD_RATIO} from '@/lib/games/look/table'
import {type Team, teamOf} from '@/lib/mariass/seats'
import type {MariassView} from '@/lib/mariass/view'
import {isolated} from '@/lib/strings/text'
import {useGamerStats} from '@/state/games/stats'
import {MatchEndBoard} from '../games/card-table/ending/MatchEndBoard'

const SHOWN = 5
const CARD = 74

interface Props {
  view: MariassView
  us: Team
  /** For somebody who only looks on: the names of who won. */
  winners?: readonly string[]
  width: number
  onAgain?: () => void
  onLeave?: () => void
  payout?: ReactNode
}

/** The match is over, and these cards of the last hand won tricks. */
export function MatchEnd({view, us, winners, ...board}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  // Matches with friends count, too.
  const level = levelOf(useGamerStats())
  const {winner, scores, endReason, hand} = view
  const won = winner === us
  // The pair of empty strings only keeps the destructuring valid; the title reads these names only
  // when winners is given.
  const [first, second] = (winners ?? ['', '']).map(isolated)
  // From each trick that one's side won, the card of the winning seat is taken, and a trick
  // without such a play adds nothing. The last SHOWN remain in playing order: of seven won tricks,
  // the third to the seventh.
  const cards = hand.tricks
    .filter(trick => teamOf(trick.winner) === us)
    .flatMap(({plays, winner: seat}) => plays.find(play => play.seat === seat)?.card ?? [])
    .slice(-SHOWN)
  return (
    <MatchEndBoard
      {...board}
      testID="mariassMatchEnd"
      won={won}
      title={
        winners
          ? inLine(t`${first} and ${second} win`)
          : won
            ? t`You win the match!`
            : t`The match is lost`
      }
      scores={[scores[us], scores[1 - us]]}
      line={endReason === 'teis' ? t`A teis ends the match at once` : undefined}
      level={level}
      step={34}
      card={{width: CARD, height: CARD * CARD_RATIO}}
      cards={cards.map(card => ({key: card, face: <CardFace card={card} width={CARD} />}))}
    />
  )
}
