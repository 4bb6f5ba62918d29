import {memo} from 'react'
import Svg, {G, Rect} from 'react-native-svg'
import {CARD_RATIO, SUIT_INK, T} from '@/lib/games/look/table'
import {type Card, type Rank, rankOf, suitOf} from '@/lib/mariass/deck'
import {Court, Index, Pip} from './pieces'

type Places = readonly (readonly [x: number, y: number])[]

const THIRD = 1 / 3

/** Where the pips stand, in shares of their field. */
const PIPS: Partial<Record<Rank, Places>> = {
  7: [
    [0, 0],
    [1, 0],
    [0.5, 0.25],
    [0, 0.5],
    [1, 0.5],
    [0, 1],
    [1, 1],
  ],
  8: [
    [0, 0],
    [1, 0],
    [0.5, 0.25],
    [0, 0.5],
    [1, 0.5],
    [0.5, 0.75],
    [0, 1],
    [1, 1],
  ],
  9: [
    [0, 0],
    [1, 0],
    [0, THIRD],
    [1, THIRD],
    [0.5, 0.5],
    [0, 2 * THIRD],
    [1, 2 * THIRD],
    [0, 1],
    [1, 1],
  ],
  T: [
    [0, 0],
    [1, 0],
    [0.5, THIRD / 2],
    [0, THIRD],
    [1, THIRD],
    [0, 2 * THIRD],
    [1, 2 * THIRD],
    [0.5, 5 / 6],
    [0, 1],
    [1, 1],
  ],
}

/** The field leaves the corners to the index. */
const FIELD = {x: 32, y: 30, width: 36, height: 80}
const PIP = 17
const ACE_PIP = 44

interface Props {
  card: Card
  width: number
}

export const CardFace = memo(function CardFace({card, width}: Props) {
  const [rank, suit] = [rankOf(card), suitOf(card)]
  const ink = SUIT_INK[suit]
  const index = <Index rank={rank} suit={suit} ink={ink} />
  return (
    <Svg width={width} height={CARD_RATIO * width} viewBox="0 0 100 140">
      <Rect width={100} height={140} rx={8} fill={T.back} />
      <Rect x={0.5} y={0.5} width={99} height={139} rx={7.5} fill={T.paperEdge} />
      <Rect x={1.5} y={1.5} width={97} height={137} rx={6.5} fill={T.paper} />
      {PIPS[rank]?.map(([x, y]) => (
        <Pip
          key={`${x} ${y}`}
          suit={suit}
          x={FIELD.x + FIELD.width * x}
          y={FIELD.y + FIELD.height * y}
          size={PIP}
          flip={y > 0.5}
          fill={ink}
        />
      ))}
      {rank === 'A' && <Pip suit={suit} x={50} y={70} size={ACE_PIP} fill={ink} />}
      {'JQK'.includes(rank) && <Court rank={rank} suit={suit} ink={ink} />}
      {index}
      <G transform="rotate(180 50 70)">{index}</G>
    </Svg>
  )
})
