/*
 * Draws the small signs of a table as vector pictures without state: what they show follows from
 * their props. Most take their stroke settings from a shared set and add a colour of their own.
 * They carry no labels or touch handling, so the button around them has to supply both.
 */
import Svg, {Circle, Path, Rect} from 'react-native-svg'
import {T} from '@/lib/games/look/table'

/**
 * Equals the side of the view boxes it is used with, so one unit of a path is one point on screen.
 */
const SIDE = 20
/**
 * Spread before the other attributes, so a mark can override a setting, as the microphone does
 * with `fill`.
 */
const line = {fill: 'none', strokeWidth: 1.6, strokeLinecap: 'round'} as const
const strike = {...line, strokeWidth: 1.7}

/** The menu of a table. */
export const DotsMark = () => (
  <Svg width={SIDE} height={SIDE} viewBox="0 0 20 20">
    {[4.5, 10, 15.5].map(x => (
      <Circle key={x} cx={x} cy={10} r={1.5} fill={T.text} />
    ))}
  </Svg>
)

interface MicProps {
  on: boolean
  busy: boolean
  /** The phone doesn't let the app listen. */
  denied: boolean
}

/** For a table that draws its own microphone; the app's own road is `MicButton`. */
export function MicMark({on, busy, denied}: MicProps) {
  // A denied microphone is gold even if `on` is set; `on` still decides the filling and whether
  // the stroke across is drawn.
  const stroke = denied ? T.gold : on ? T.us : T.text
  return (
    <Svg width={SIDE} height={SIDE} viewBox="0 0 20 20" opacity={busy ? 0.5 : 1}>
      <Rect
        x={7}
        y={2.5}
        width={6}
        height={10}
        rx={3}
        {...line}
        stroke={stroke}
        fill={on ? T.us : 'none'}
      />
      <Path d="M4.5 9.5A5.5 5.5 0 0 0 15.5 9.5M10 15V17.5" {...line} stroke={stroke} />
      {!on && <Path d="M3.5 3L16.5 17" {...strike} stroke={denied ? T.gold : T.them} />}
    </Svg>
  )
}

export const SoundMark = ({on}: {on: boolean}) => (
  <Svg width={SIDE} height={SIDE} viewBox="0 0 20 20">
    <Path
      d="M3 7.500H5.500L9.5 4V16L5.5 12.500H3Z"
      {...line}
      strokeLinejoin="round"
      stroke={T.text}
    />
    {on ? (
      <Path
        d="M12.5 7.500A3.5 3.5 0 0 1 12.5 12.500M15 5A7 7 0 0 1 15 15"
        {...line}
        stroke={T.text}
      />
    ) : (
      <Path d="M13 7.500L17.5 12.500M17.5 7.500L13 12.5" {...strike} stroke={T.them} />
    )}
  </Svg>
)

/**
 * With `upright`, the circles at (8, 3) and (8, 13) are large and coloured, while (3, 8) and (13,
 * 8) are small and faint; `across` swaps them.
 */
interface PartnersProps {
  /** The two above and below, or the two at the sides. */
  sit: 'upright' | 'across'
  color: string
}

/** Which two of four at a table play together. */
export const PartnersMark = ({sit, color}: PartnersProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16">
    {[3, 13].map(at => (
      <Circle key={at} cx={8} cy={at} {...(sit === 'upright' ? {r: 3, fill: color} : OTHERS)} />
    ))}
    {[3, 13].map(at => (
      <Circle key={at} cx={at} cy={8} {...(sit === 'across' ? {r: 3, fill: color} : OTHERS)} />
    ))}
  </Svg>
)

/**
 * Holds both radius and fill, so a circle takes either this whole set or the partners' one.
 */
const OTHERS = {r: 1.5, fill: T.textFaint}

interface DoorProps {
  face: 'back' | 'close' | 'lines'
  color?: string
}

/**
 * Keyed by the values of `face`; a new face needs an entry here, which the type check on the
 * lookup enforces.
 */
const DOORS = {
  back: 'M12.5 4L6.5 10L12.5 16',
  close: 'M5 5L15 15M15 5L5 15',
  lines: 'M4 6H16M4 10H16M4 14H11',
}

/** A way out. */
export const DoorMark = ({face, color = T.text}: DoorProps) => (
  <Svg width={SIDE} height={SIDE} viewBox="0 0 20 20">
    <Path d={DOORS[face]} {...line} strokeWidth={2} strokeLinejoin="round" stroke={color} />
  </Svg>
)
