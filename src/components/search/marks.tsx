/*
 * Builds icons from strokes and circles on a square grid: Drawing sets the grid, Line rounds the
 * stroke ends, and a mark gives its shape in grid units, so that size scales everything, strokes
 * included. Three further marks wrap ready-made icons behind the same size and color props.
 * TinyMark chooses among the marks by a kind.
 */
import type {ReactNode} from 'react'
import type {ColorValue} from 'react-native'
import Svg, {Circle, Path, type PathProps} from 'react-native-svg'
import {MirvakRideGlyph} from '@/components/icons/MirvakRideGlyph'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {SPINE_PRIMARY} from '@/components/kit/tokens'

// The small glyphs of everything that is typed and searched.

interface MarkProps {
  color: ColorValue
  size?: number
}

interface DrawingProps {
  /**
   * The edge of the icon as laid out, independent of the grid. A magnifier of size 18 on a side of
   * 28 shows its 2.4 stroke about 1.5 wide.
   */
  size: number
  /** The side of the square in which it is drawn. */
  side: number
  children: ReactNode
}

const Drawing = ({size, side, children}: DrawingProps) => (
  <Svg width={size} height={size} viewBox={`0 0 ${side} ${side}`} fill="none">
    {children}
  </Svg>
)

/**
 * The props are spread last, so a caller can still override the round ends.
 */
const Line = (props: PathProps) => <Path strokeLinecap="round" strokeLinejoin="round" {...props} />

export const MagnifierMark = ({size = 18, color}: MarkProps) => (
  <Drawing size={size} side={28}>
    <Circle cx={12.5} cy={12.5} r={8.2} stroke={color} strokeWidth={2.4} />
    <Line d="M18.7 18.7 24 24" stroke={color} strokeWidth={2.6} />
  </Drawing>
)

/**
 * The only mark here whose colour may be left out.
 */
export const TagMark = ({size = 18, color = SPINE_PRIMARY}: Partial<MarkProps>) => (
  <Drawing size={size} side={28}>
    <Line
      d="M4.5 6.5a2 2 0 0 1 2-2h7.2a2 2 0 0 1 1.4.6l8.3 8.3a2 2 0 0 1 0 2.8l-7.2 7.2a2 2 0 0 1-2.8 0l-8.3-8.3a2 2 0 0 1-.6-1.4Z"
      stroke={color}
      strokeWidth={2.2}
    />
    <Circle cx={9.8} cy={9.8} r={1.7} fill={color} />
  </Drawing>
)

export const PlusMark = ({size = 13, color}: MarkProps) => (
  <Drawing size={size} side={13}>
    <Line d="M6.5 1v11M1 6.5h11" stroke={color} strokeWidth={1.6} />
  </Drawing>
)

/**
 * Heights of the bars in grid units, round caps included.
 */
const BARS = [5, 11, 17, 11, 5]

/**
 * Bars stand 3.5 apart and are centred on 9. The stroke is 2 wide, so its round caps add 1 at
 * either end and the path is drawn 2 shorter than the bar. The middle one, 17 high at index 2,
 * becomes “M9 1.5v15” and is seen from 0.5 to 17.5.
 */
export const WaveMark = ({size = 18, color}: MarkProps) => (
  <Drawing size={size} side={18}>
    <Line
      d={BARS.map(
        (height, index) => `M${2 + index * 3.5} ${9 - height / 2 + 1}v${height - 2}`,
      ).join('')}
      stroke={color}
      strokeWidth={2}
    />
  </Drawing>
)

/**
 * A filled disc whose hands are white in every theme, so the colour given has to stand out from
 * white.
 */
export const ClockMark = ({size = 15, color}: MarkProps) => (
  <Drawing size={size} side={16}>
    <Circle cx={8} cy={8} r={8} fill={color} />
    <Line d="M8 4v4.2l2.7 1.7" stroke="#FFFFFF" strokeWidth={1.7} />
  </Drawing>
)

/**
 * The outlined clock. Its radius of 6.5 and half the stroke reach 7.5 from the centre, just inside
 * the grid's 8, so the ring is not cut off.
 */
export const ClockGlyph = ({size = 16, color}: MarkProps) => (
  <Drawing size={size} side={16}>
    <Circle cx={8} cy={8} r={6.5} stroke={color} strokeWidth={2} />
    <Line d="M8 4.8V8l2 1.3" stroke={color} strokeWidth={2} />
  </Drawing>
)

export const CrossMark = ({size = 13, color}: MarkProps) => (
  <Drawing size={size} side={13}>
    <Line d="m2 2 9 9m0-9-9 9" stroke={color} strokeWidth={1.4} />
  </Drawing>
)

/** Puts a text into the field: it points up to where reading begins. */
export const ArrowMark = ({size = 13, color}: MarkProps) => (
  <Drawing size={size} side={13}>
    <Line d="M11.5 11.5 2 2m0 7V2h7" stroke={color} strokeWidth={1.4} />
  </Drawing>
)

/**
 * The cast here and in the next two marks converts nothing: pass a plain colour string, not a
 * platform colour object.
 */
export const SparkleMark = ({size = 18, color}: MarkProps) => (
  <Sparkle width={size} fill={color as string} />
)
export const RideMark = ({size = 18, color}: MarkProps) => (
  <MirvakRideGlyph size={size} color={color as string} />
)
export const TicketMark = ({size = 18, color}: MarkProps) => (
  <Ticket width={size} fill={color as string} />
)

const TINY = 10

/** Tells what came of a talk or a search, as small as an exponent. */
export function TinyMark({kind, color}: {kind: string; color: ColorValue}) {
  const tiny = {size: TINY, color}
  if (kind === 'search') return <MagnifierMark {...tiny} />
  if (kind === 'ride') return <RideMark {...tiny} />
  if (kind === 'book') return <TicketMark {...tiny} />
  // Any kind not named above ends as the sparkle, so an unknown one still draws something.
  return kind === 'buy' ? <TagMark {...tiny} /> : <SparkleMark {...tiny} />
}
