/*
 * Draws the front of a card in a box of 100 by 140 and scales it to the width. placesOf gives the
 * pips of a number card as shares from 0 to 1, which the component lays onto FIELD, while aces and
 * court cards have drawings of their own. The corner index is built once and drawn twice, the
 * second time turned by 180 degrees about the middle.
 */
import {memo} from 'react'
import Svg, {G, Rect} from 'react-native-svg'
import {CARD_RATIO, SUIT_INK, T} from '@/lib/games/look/table'
import {type Card, type Rank, rankOf, suitOf} from '@/lib/mariass/deck'
import {Court, Index, Pip} from './pieces'

const THREE = [0, 1 / 2, 1]
const FOUR = [0, 1 / 3, 2 / 3, 1]

/** How far down the pips of the number cards stand, in shares of their field. */
const PIPS: Partial<Record<Rank, {sides: number[]; middle: number[]}>> = {
  7: {sides: THREE, middle: [1 / 4]},
  8: {sides: THREE, middle: [1 / 4, 3 / 4]},
  9: {sides: FOUR, middle: [1 / 2]},
  T: {sides: FOUR, middle: [1 / 6, 5 / 6]},
}

/**
 * Each height in sides gives a left and a right pip, each in middle a single one: a 7 has 3 * 2 +
 * 1, a T has 4 * 2 + 2. A rank without an entry gets an empty list.
 */
function placesOf(rank: Rank) {
  const {sides = [], middle = []} = PIPS[rank] ?? {}
  return [
    ...sides.flatMap(y => [
      {x: 0, y},
      {x: 1, y},
    ]),
    ...middle.map(y => ({x: 1 / 2, y})),
  ]
}

/** The field leaves the corners to the index. */
const FIELD = {x: 32, y: 30, width: 36, height: 80}
/**
 * Places are the middles of pips, so the top row at y 30 begins at 21.5.
 */
const PIP = 17
const ACE_PIP = 44

interface Props {
  card: Card
  width: number
}

export const CardFace = memo(function CardFace({card, width}: Props) {
  const rank = rankOf(card)
  const suit = suitOf(card)
  const ink = SUIT_INK[suit]
  const index = <Index rank={rank} suit={suit} ink={ink} />
  return (
    <Svg width={width} height={CARD_RATIO * width} viewBox="0 0 100 140">
      <Rect width={100} height={140} rx={8} fill={T.back} />
      <Rect x={0.5} y={0.5} width={99} height={139} rx={7.5} fill={T.paperEdge} />
      <Rect x={1.5} y={1.5} width={97} height={137} rx={6.5} fill={T.paper} />
      {placesOf(rank).map(({x, y}) => (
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
