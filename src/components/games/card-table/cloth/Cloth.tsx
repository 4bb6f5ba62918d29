import {memo} from 'react'
import Svg, {
  Defs,
  Ellipse,
  LinearGradient,
  Path,
  Pattern,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {INK, T} from '@/lib/games/look/table'

interface Tones {
  high: string
  mid: string
  low: string
  edge: string
}

const GREEN: Tones = {high: T.feltHigh, mid: T.feltMid, low: T.feltLow, edge: T.feltEdge}

interface At {
  x: number
  y: number
}

interface ClothProps {
  width: number
  height: number
  /** Where the lamp hangs. */
  light: At
  radius?: number
  /** From its lit middle to its edge. */
  tones?: Tones
}

/** A cloth under a lamp. */
export const Cloth = memo(function Cloth(props: ClothProps) {
  const {width, height, light, radius = 34, tones = GREEN} = props
  const key = useDrawingKey()
  const {high, mid, low, edge} = tones
  const inner = {x: 7, y: 7, width: width - 14, height: height - 14}
  const curl = Math.min(1, width / 420)
  return (
    <Svg width={width} height={height}>
      <Defs>
        <RadialGradient
          id={`${key}felt`}
          cx={light.x}
          cy={light.y}
          rx={width * 0.78}
          ry={height * 0.72}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor={high} />
          <Stop offset={0.42} stopColor={mid} />
          <Stop offset={0.8} stopColor={low} />
          <Stop offset={1} stopColor={edge} />
        </RadialGradient>
        <LinearGradient id={`${key}rim`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={INK.rimHigh} />
          <Stop offset={0.5} stopColor={T.rim} />
          <Stop offset={1} stopColor={INK.rimLow} />
        </LinearGradient>
        <Pattern id={`${key}weave`} width={6} height={6} patternUnits="userSpaceOnUse">
          <Path d="M0 6L6 0M-1 1L1 -1M5 7L7 5" stroke={T.weave} strokeWidth={1} />
        </Pattern>
      </Defs>
      <Rect width={width} height={height} rx={radius + 6} fill={`url(#${key}rim)`} />
      <Rect {...inner} rx={radius} fill={`url(#${key}felt)`} />
      <Rect {...inner} rx={radius} fill={`url(#${key}weave)`} />
      <Rect {...inner} rx={radius} fill="none" stroke={T.rimLip} strokeWidth={1} />
      <Rect
        x={22}
        y={22}
        width={width - 44}
        height={height - 44}
        rx={Math.max(8, radius - 14)}
        fill="none"
        stroke={T.gold}
        strokeOpacity={0.16}
        strokeWidth={1.2}
      />
      <Ellipse
        cx={light.x}
        cy={light.y}
        rx={Math.min(width, height) * 0.26}
        ry={Math.min(width, height) * 0.2}
        fill="none"
        stroke={T.gold}
        strokeOpacity={0.1}
        strokeWidth={1}
      />
      <OrnateScroll x={34} y={34} s={curl} />
      <OrnateScroll x={width - 34} y={34} s={curl} flip />
    </Svg>
  )
})

/** An open curl in the corner of the cloth. */
const OrnateScroll = ({x, y, s = 1, flip = false}: At & {s?: number; flip?: boolean}) => (
  <Path
    d="M4 118C0 62 24 8 84 4C112 2 118 34 94 38C76 41 70 22 84 18"
    transform={`translate(${x} ${y}) scale(${flip ? -s : s} ${s})`}
    fill="none"
    stroke={T.gold}
    strokeOpacity={0.15}
    strokeWidth={8}
    strokeLinecap="round"
  />
)
