import {G, Path, Rect} from 'react-native-svg'
import {MARK_PATH, STAR_BASE} from '@/components/star/star'
import {encodeQr} from './encode'
import {codePath, MARK_SHARE} from './path'

const INK = '#0B0D11'

/** A code's cells with the star in their middle, `size` wide, for use inside a drawing. */
export function Code({
  link,
  x = 0,
  y = 0,
  size,
}: {
  link: string
  x?: number
  y?: number
  size: number
}) {
  const cells = encodeQr(link)
  const count = cells.length
  const star = (count * MARK_SHARE) / 100
  const starAt = (count - star * 100) / 2
  const corners = [
    [0, 0],
    [count - 7, 0],
    [0, count - 7],
  ]
  return (
    <G transform={`translate(${x} ${y}) scale(${size / count})`}>
      <Path d={codePath(cells)} fill={INK} />
      {corners.map(([left, top]) => (
        <G key={`${left} ${top}`}>
          <Rect
            x={left + 0.5}
            y={top + 0.5}
            width={6}
            height={6}
            rx={1.7}
            fill="none"
            stroke={INK}
            strokeWidth={1}
          />
          <Rect x={left + 2} y={top + 2} width={3} height={3} rx={0.9} fill={INK} />
        </G>
      ))}
      <G transform={`translate(${starAt} ${starAt}) scale(${star})`}>
        <Path d={MARK_PATH} fill={STAR_BASE} />
      </G>
    </G>
  )
}
