/*
 * Three small marks for a table, each drawn in one colour and scaled from a 24 by 24 box to the
 * size asked for.
 */
import Svg, {Circle, Path} from 'react-native-svg'

/**
 * Stroke widths scale with size as well: 2.6 in the box is drawn as 1.3 at a size of 12, so lines
 * get thin on small marks.
 */
interface Glyph {
  size: number
  color: string
}

/** A tent: the house plays here. */
export const HouseGlyph = ({size, color}: Glyph) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path d="M12 4L22 20H15L12 13L9 20H2Z" fill={color} />
  </Svg>
)

/** A line that is down. */
export const OfflineMark = ({size, color}: Glyph) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      d="M4.5 10C9 6 15 6 19.5 10M8 14C10.5 12 13.5 12 16 14M4 4L20 20"
      fill="none"
      stroke={color}
      strokeWidth={2.6}
      strokeLinecap="round"
    />
    <Circle cx={12} cy={18.2} r={1.8} fill={color} />
  </Svg>
)

/** Somebody looks on. */
export const EyeMark = ({size, color}: Glyph) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      d="M2 12C5 7.1 8.5 4.6 12 4.6C15.5 4.6 19 7.1 22 12C19 16.9 15.5 19.4 12 19.4C8.5 19.4 5 16.9 2 12Z"
      fill="none"
      stroke={color}
      strokeWidth={2.2}
      strokeLinejoin="round"
    />
    <Circle cx={12} cy={12} r={3.6} fill={color} />
  </Svg>
)
