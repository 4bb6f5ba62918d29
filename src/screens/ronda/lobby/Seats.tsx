/*
 * Draws a small table with a dot for each seat, as the mark of a mode; whether it is chosen shows
 * in the colours alone.
 */
import Svg, {Circle, Rect} from 'react-native-svg'
import {R} from '@/lib/ronda/look'
import type {RondaMode} from '@/state/ronda/settings'

/**
 * Points within the 40 by 40 viewBox, and their order matters: index 0 is drawn at full opacity,
 * and in teams index 2, straight across, takes the colour R.us when chosen.
 */
const POINTS: Record<RondaMode, readonly (readonly [number, number])[]> = {
  duel: [
    [20, 33],
    [20, 7],
  ],
  three: [
    [20, 33],
    [34, 12],
    [6, 12],
  ],
  teams: [
    [20, 33],
    [35, 20],
    [20, 7],
    [5, 20],
  ],
}

/** Who sits at a table of that kind; the player's seat is the near one. */
export function Seats({mode, on}: {mode: RondaMode; on: boolean}) {
  const ink = on ? R.goldBright : R.textFaint
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40">
      <Rect
        x={9}
        y={12}
        width={22}
        height={16}
        rx={5}
        fill={on ? R.feltHigh : R.chip}
        stroke={ink}
        strokeWidth={1}
      />
      {POINTS[mode].map(([x, y], seat) => (
        <Circle
          key={seat}
          cx={x}
          cy={y}
          r={3.6}
          fill={mode === 'teams' && seat === 2 && on ? R.us : ink}
          opacity={seat === 0 ? 1 : 0.8}
        />
      ))}
    </Svg>
  )
}
