/*
 * Draws the small picture for a door in one colour, by looking up its kind in a table of drawings
 * that share a box of 18 by 18 units.
 */
import Svg, {Path, Rect} from 'react-native-svg'
import {DOOR_ICON} from '@/lib/voz/screen/lobby'

export type Door = 'world' | 'room' | 'rules'

/**
 * This and the next are whole closed outlines that begin with an absolute move, so they can be
 * joined into one path.
 */
const DUNE = 'M1 15C3 11.5 4 9.5 6 9C8 8.6 8.5 11.6 10 12C12.5 12.6 14.5 11.2 17 11V16H1Z'
const MOON = 'M12 2A4 4 0 1 0 15 8A3 3 0 0 1 12 2Z'

const drawings = {
  world: (color: string) => <Path d={`${DUNE}${MOON}`} fill={color} />,
  room: (color: string) => (
    <>
      <Path d="M5 7Q5.4 2.6 9 1Q12.6 2.6 13 7Z" fill={color} />
      <Rect
        x={5.5}
        y={7}
        width={7}
        height={8}
        rx={1}
        fill="none"
        stroke={color}
        strokeWidth={1.6}
      />
      <Path d="M9 9V13" stroke={color} strokeWidth={1.6} />
    </>
  ),
  // Each x is the middle of a bar 2.4 wide: 4 gives a bar from 2.8 to 5.2.
  rules: (color: string) =>
    [4, 9, 14].map(x => (
      <Rect key={x} x={x - 1.2} y={2} width={2.4} height={14} rx={1.2} fill={color} />
    )),
}

export const DoorIcon = ({kind, color}: {kind: Door; color: string}) => (
  <Svg width={DOOR_ICON} height={DOOR_ICON} viewBox="0 0 18 18">
    {drawings[kind](color)}
  </Svg>
)
