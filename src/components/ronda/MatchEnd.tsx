import {useLingui} from '@lingui/react/macro'
import {levelAt} from '@/lib/games/levels'
import {RONDA_RATIO} from '@/lib/ronda/look'
import type {RondaView} from '@/lib/ronda/view'
import {useRecord} from '@/state/games/ronda/record'
import {MatchEndBoard} from '../card-table/ending/MatchEndBoard'
import {CardFace} from './art/CardFace'
import type {SideLook} from './HandOver'

const SHOWN = 5
const CARD = 76

interface Props {
  view: RondaView
  sides: readonly SideLook[]
  us: number
  width: number
  onAgain?: () => void
  onLeave?: () => void
}

export function MatchEnd({view, sides, us, ...board}: Props) {
  const {t, i18n} = useLingui()
  const {xp} = useRecord()
  const {winner, scores, hand} = view
  const won = winner === us
  const cards = (hand.piles[us] ?? []).slice(-SHOWN)
  return (
    <MatchEndBoard
      {...board}
      testID="rondaMatchEnd"
      won={won}
      title={won ? t`You win the match!` : t`The match is lost`}
      scores={sides.map((_, side) => i18n.number(scores[side])).join(' : ')}
      level={levelAt(xp)}
      step={36}
      card={{width: CARD, height: CARD * RONDA_RATIO}}
      cards={cards.map(card => ({key: card, face: <CardFace card={card} width={CARD} />}))}
    />
  )
}
