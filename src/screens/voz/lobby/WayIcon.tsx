/*
 * Draws the sign for a way to play as line art in a box of 24 by 24. The `Svg` sets an outline and
 * no fill for all its shapes; a drawing gives the colour as `fill` to just those parts that are to
 * be solid.
 */
import Svg, {Circle, Path, Rect} from 'react-native-svg'

export type WaySign = 'resume' | 'seat' | 'lesson' | 'quick' | 'house' | 'teams' | 'here'

/**
 * As the record is typed by `WaySign`, a new sign does not compile until it has a drawing here.
 * Coordinates are in units of the box, whatever size is asked for.
 */
const drawings: Record<WaySign, (color: string) => React.ReactNode> = {
  resume: color => <Path d="M8 5.2V18.8L19 12Z" fill={color} />,
  seat: () => (
    <>
      <Path d="M9 5L4.5 9.5L9 14" />
      <Path d="M4.5 9.5H14A5 5 0 0 1 14 19.5H8" />
    </>
  ),
  lesson: () => (
    <>
      <Path d="M12 6.6C9.8 5 6.6 4.7 3.5 5.2V18C6.6 17.5 9.8 17.9 12 19.4C14.2 17.9 17.4 17.5 20.5 18V5.2C17.4 4.7 14.2 5 12 6.6Z" />
      <Path d="M12 6.6V19.4" />
    </>
  ),
  quick: color => <Path d="M13.4 2.6L5 13.6H11.2L9.8 21.4L19 9.9H12.6Z" fill={color} />,
  house: color => (
    <>
      <Path d="M2.8 19.2L12 5L21.2 19.2" />
      <Path d="M12 11.4L15 19.2H9Z" fill={color} />
      <Path d="M1.8 19.6H22.2" />
    </>
  ),
  // There is one colour for both teams, so solid against hollow tells them apart.
  teams: color => (
    <>
      <Circle cx={6} cy={7.4} r={2.5} fill={color} />
      <Circle cx={6} cy={16.6} r={2.5} fill={color} />
      <Path d="M12 4.2V19.8" strokeDasharray="1.6 3.4" />
      <Circle cx={18} cy={7.4} r={2.5} />
      <Circle cx={18} cy={16.6} r={2.5} />
    </>
  ),
  here: color => (
    <>
      <Rect x={2.4} y={6} width={19.2} height={12} rx={2.8} />
      <Circle cx={8.4} cy={12} r={1.9} fill={color} />
      <Circle cx={15.6} cy={12} r={1.9} fill={color} />
    </>
  ),
}

/** What a way to play looks like. */
export const WayIcon = ({
  sign,
  color,
  size = 22,
}: {
  sign: WaySign
  color: string
  /**
   * The box scales to this, lines included: at 22 a stroke of 1.9 comes out at about 1.74.
   */
  size?: number
}) => (
  <Svg
    width={size}
    height={size}
    viewBox="0 0 24 24"
    fill="none"
    stroke={color}
    strokeWidth={1.9}
    strokeLinecap="round"
    strokeLinejoin="round"
  >
    {drawings[sign](color)}
  </Svg>
)
