import {memo} from 'react'
import Svg, {Circle, G, Path, Rect, Text} from 'react-native-svg'
import {type Card, rankOf, type Suit, suitOf} from '@/lib/ronda/deck'
import {R, RONDA_RATIO} from '@/lib/ronda/look'

const INKS: Record<Suit, string> = {O: '#B9841F', C: '#B3261E', E: '#27548A', B: '#2E7A3C'}

/** Where the signs of the number cards stand, in shares of their field. */
const PIPS: Record<number, readonly (readonly [number, number])[]> = {
  1: [[0.5, 0.5]],
  2: [
    [0.5, 0],
    [0.5, 1],
  ],
  3: [
    [0.5, 0],
    [0.5, 0.5],
    [0.5, 1],
  ],
  4: [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ],
  5: [
    [0, 0],
    [1, 0],
    [0.5, 0.5],
    [0, 1],
    [1, 1],
  ],
  6: [
    [0, 0],
    [1, 0],
    [0, 0.5],
    [1, 0.5],
    [0, 1],
    [1, 1],
  ],
  7: [
    [0, 0],
    [1, 0],
    [0.5, 0.25],
    [0, 0.5],
    [1, 0.5],
    [0, 1],
    [1, 1],
  ],
}

function Sign({suit, x, y, size}: {suit: Suit; x: number; y: number; size: number}) {
  const ink = INKS[suit]
  return (
    <G transform={`translate(${x} ${y}) scale(${size / 100}) translate(-50 -50)`}>
      {suit === 'O' && (
        <>
          <Circle cx={50} cy={50} r={46} fill={ink} />
          <Circle cx={50} cy={50} r={34} fill={R.goldBright} />
          <Circle cx={50} cy={50} r={16} fill={ink} />
        </>
      )}
      {suit === 'C' && (
        <Path d="M18 10H82C82 44 70 56 57 60V78L74 90H26L43 78V60C30 56 18 44 18 10Z" fill={ink} />
      )}
      {suit === 'E' && <Path d="M50 2L60 16V66H78V76H57V92H43V76H22V66H40V16Z" fill={ink} />}
      {suit === 'B' && (
        <Path d="M36 96C34 70 28 46 32 22C36 4 66 2 68 22C72 46 64 70 62 96Z" fill={ink} />
      )}
    </G>
  )
}

interface Props {
  card: Card
  width: number
}

export const CardFace = memo(function CardFace({card, width}: Props) {
  const [rank, suit] = [rankOf(card), suitOf(card)]
  const index = (
    <G>
      <Text
        x={13.6}
        y={20.5}
        fontSize={rank > 9 ? 13.5 : 16}
        fontWeight="800"
        textAnchor="middle"
        fill={INKS[suit]}
      >
        {rank}
      </Text>
      <Sign suit={suit} x={13.6} y={28.5} size={10.5} />
    </G>
  )
  const size = rank === 1 || rank > 9 ? 52 : 24
  return (
    <Svg width={width} height={width * RONDA_RATIO} viewBox="0 0 100 152">
      <Rect width={100} height={152} rx={7} fill={R.paper} />
      <Rect
        x={0.6}
        y={0.6}
        width={98.8}
        height={150.8}
        rx={6.6}
        fill="none"
        stroke={R.paperEdge}
        strokeWidth={1.2}
      />
      {(PIPS[rank] ?? PIPS[1]).map(([x, y]) => (
        <Sign key={`${x} ${y}`} suit={suit} x={32 + 36 * x} y={34 + 84 * y} size={size} />
      ))}
      {index}
      <G transform="rotate(180 50 76)">{index}</G>
    </Svg>
  )
})

export const CardBack = memo(function CardBack({width}: {width: number}) {
  return (
    <Svg width={width} height={width * RONDA_RATIO} viewBox="0 0 100 152">
      <Rect width={100} height={152} rx={7} fill={R.paper} />
      <Rect x={4} y={4} width={92} height={144} rx={5} fill={R.back} />
      <Rect
        x={8}
        y={8}
        width={84}
        height={136}
        rx={3.4}
        fill="none"
        stroke={R.gold}
        strokeOpacity={0.6}
        strokeWidth={0.9}
      />
      <Circle cx={50} cy={76} r={17} fill="none" stroke={R.gold} strokeOpacity={0.7} />
    </Svg>
  )
})
