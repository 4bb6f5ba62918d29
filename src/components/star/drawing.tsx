import {useId} from 'react'
import Svg, {Circle, ClipPath, Defs, G, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {
  MARK_PATH,
  STAR_BASE,
  STAR_BLOBS,
  STAR_BOX,
  STAR_CX,
  STAR_CY,
  STAR_LEFT,
  STAR_SIDE,
  STAR_STOPS,
  STAR_TOP,
} from './star'

/** Definitions are found by name across the whole screen, so each drawing names its own. */
export const useDrawingKey = () => useId().replace(/[^A-Za-z0-9]/g, '')

export function StarGradient({id, color}: {id: string; color: string}) {
  return (
    <RadialGradient id={id} cx="50%" cy="50%" r="50%">
      {STAR_STOPS.map(({offset, opacity}) => (
        <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
      ))}
    </RadialGradient>
  )
}

const gradients = (key: string) =>
  STAR_BLOBS.map(({id, color}) => <StarGradient key={id} id={key + id} color={color} />)

const glows = (key: string) =>
  STAR_BLOBS.map(({id, cx, cy, r}) => (
    <Circle key={id} cx={cx} cy={cy} r={r} fill={`url(#${key}${id})`} />
  ))

/** Half as wide again as the star, so that it covers the outline at every angle. */
const WIDE = 1.5 * STAR_SIDE
const wide = {x: STAR_CX - WIDE / 2, y: STAR_CY - WIDE / 2, width: WIDE, height: WIDE}
const wideBox = `${wide.x} ${wide.y} ${WIDE} ${WIDE}`

/** The colours that turn behind the outline. */
export function Field({size}: {size: number}) {
  const key = useDrawingKey()
  return (
    <Svg width={size} height={size} viewBox={wideBox}>
      <Defs>{gradients(key)}</Defs>
      <Rect {...wide} fill={STAR_BASE} />
      {glows(key)}
    </Svg>
  )
}

/** The star at rest, for a drawing whose box is the star's own. */
export function StarAtRest() {
  const key = useDrawingKey()
  return (
    <>
      <Defs>
        <ClipPath id={`${key}clip`}>
          <Path d={MARK_PATH} />
        </ClipPath>
        {gradients(key)}
      </Defs>
      <G clipPath={`url(#${key}clip)`}>
        <Rect x={STAR_LEFT} y={STAR_TOP} width={STAR_SIDE} height={STAR_SIDE} fill={STAR_BASE} />
        {glows(key)}
      </G>
    </>
  )
}

export const AskMirvakStill = ({size = 26}: {size?: number}) => (
  <Svg width={size} height={size} viewBox={STAR_BOX}>
    <StarAtRest />
  </Svg>
)
