import Svg, {Circle, Path} from 'react-native-svg'

interface Glyph {
  size: number
  color: string
}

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
