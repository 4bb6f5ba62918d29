import {memo} from 'react'
import Svg, {ClipPath, Defs, G, Path, Rect} from 'react-native-svg'
import {StarAtRest, useDrawingKey} from '@/components/star/drawing'
import {CARD_RATIO, T} from '@/lib/games/look/table'
import {diamond} from './shape'

const ROWS = 12
const REACH = 3
/** What lies nearer to the middle makes room for the star. */
const CLEAR = 23
/** Of the lattice, so that it lies evenly about the middle. */
const SHIFT = {x: 1, y: -2}
const STAR = 38

const row = (r: number) =>
  Array.from({length: 8}, (_, i) => [14 * i + (r % 2) * 7, 12 * r])
    .filter(([x, y]) => Math.hypot(x + SHIFT.x - 50, y + SHIFT.y - 70) > CLEAR)
    .map(([x, y]) => diamond(x, y, REACH))
const LATTICE = Array.from({length: ROWS}, (_, r) => row(r))
  .flat()
  .join('')

/** Within the border. */
const FIELD = {x: 8, y: 10, width: 84, height: 120}

/** The back of every card that nobody has given another. */
export const ClassicBack = memo(function ClassicBack({width}: {width: number}) {
  const field = useDrawingKey()
  return (
    <Svg width={width} height={CARD_RATIO * width} viewBox="0 0 100 140">
      <Defs>
        <ClipPath id={field}>
          <Rect {...FIELD} />
        </ClipPath>
      </Defs>
      <Rect width={100} height={140} rx={8} fill={T.back} />
      <G clipPath={`url(#${field})`}>
        <Path d={LATTICE} fill={T.gold} transform={`translate(${SHIFT.x} ${SHIFT.y})`} />
      </G>
      <Rect {...FIELD} fill="none" stroke={T.gold} strokeWidth={0.8} />
      <Rect
        x={4}
        y={4}
        width={92}
        height={132}
        rx={5}
        fill="none"
        stroke={T.gold}
        strokeWidth={1}
      />
      <G transform={`translate(${50 - STAR / 2} ${70 - STAR / 2}) scale(${STAR / 100})`}>
        <StarAtRest />
      </G>
    </Svg>
  )
})
