import {ClipPath, Defs, G, LinearGradient, Path, Stop} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {SUIT_PATH} from '@/lib/games/look/suits'
import {T} from '@/lib/games/look/table'
import type {Rank, Suit} from '@/lib/mariass/deck'
import {personOf} from './people'
import {RANK_PATH} from './rank-path'
import {Shapes} from './Shapes'

/** What the face of a card is drawn of, in its box of 100 by 140. */

interface PipProps {
  suit: Suit
  /** Its middle. */
  x: number
  y: number
  size: number
  /** Stands on its head. */
  flip?: boolean
  fill: string
}

export function Pip({suit, x, y, size, flip = false, fill}: PipProps) {
  const half = flip ? -size / 2 : size / 2
  const scale = flip ? -size / 100 : size / 100
  return (
    <Path
      d={SUIT_PATH[suit]}
      fill={fill}
      transform={`translate(${x - half} ${y - half}) scale(${scale})`}
    />
  )
}

interface LabelProps {
  rank: Rank
  /** The middle of its base line. */
  x: number
  y: number
  size: number
  fill: string
}

const Label = ({rank, x, y, size, fill}: LabelProps) => (
  <Path d={RANK_PATH[rank]} fill={fill} transform={`translate(${x} ${y}) scale(${size / 100})`} />
)

interface FaceProps {
  rank: Rank
  suit: Suit
  ink: string
}

/** What tells a card by its corner alone. */
export function Index({rank, suit, ink}: FaceProps) {
  const place = rank === 'T' ? {x: 12.5, size: 17} : {x: 12, size: 20}
  return (
    <>
      <Label rank={rank} y={21} {...place} fill={ink} />
      <Pip suit={suit} x={12} y={32} size={12} fill={ink} />
    </>
  )
}

const ARCH =
  'M18 104V52C18 34 36 23 50 12C64 23 82 34 82 52V104C82 119 74 128 60 128H40C26 128 18 119 18 104Z'
const INNER_ARCH =
  'M24 104V54C24 38 39 29 50 20C61 29 76 38 76 54V104C76 115 70 122 60 122H40C30 122 24 115 24 104Z'
const NICHE =
  'M25.2 104V54.4C25.2 39.2 39.6 30.4 50 21.9C60.4 30.4 74.8 39.2 74.8 54.4V104C74.8 114.2 69.4 120.8 60 120.8H40C30.6 120.8 25.2 114.2 25.2 104Z'

/** A jack, a queen or a king in a golden niche, with rank and suit on the shirt. */
export function Court({rank, suit, ink}: FaceProps) {
  const key = useDrawingKey()
  const gold = `courtGold${key}`
  const niche = `courtNiche${key}`
  return (
    <>
      <Defs>
        <LinearGradient id={gold} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={T.goldBright} />
          <Stop offset="0.5" stopColor={T.gold} />
          <Stop offset="1" stopColor={T.goldDeep} />
        </LinearGradient>
        <ClipPath id={niche}>
          <Path d={NICHE} />
        </ClipPath>
      </Defs>
      <Path d={ARCH} fill={`url(#${gold})`} />
      <Path
        d={INNER_ARCH}
        fill={T.paper}
        stroke={T.goldDeep}
        strokeWidth={0.8}
        strokeOpacity={0.7}
      />
      <G clipPath={`url(#${niche})`}>
        <Shapes shapes={personOf(rank, suit)} />
      </G>
      {/* A phone cuts off in whole pixels: the line smooths the edge. */}
      <Path d={NICHE} fill="none" stroke={T.paper} strokeWidth={0.6} />
      <Label rank={rank} x={50} y={84} size={38} fill={ink} />
      <Pip suit={suit} x={50} y={104} size={22} fill={ink} />
    </>
  )
}
