/*
 * Draws one of eight line signs as a single SVG path, chosen by the seed of a slug. The same slug
 * picks the same sign each time, as long as the list keeps its length and order: adding or moving
 * a sign changes which one documents get.
 */
import Svg, {Path} from 'react-native-svg'
import {coverSeed} from '@/lib/library/look'

/** Star, palm, wave, eye, gate, jar, moon and seed. */
export const SIGNS = [
  'M5.7 5.7H18.3V18.3H5.7ZM12 3L21 12L12 21L3 12Z',
  'M12.5 21C11.4 17 11.4 13 12 9M12 9C11 5.6 7.6 4.4 5 6.4C8 6.2 10 7 12 9M12 9C13 5.6 16.4 4.4 19 6.4C16 6.2 14 7 12 9M12 9C8.6 8.4 5.6 10.4 5.4 13.8C7.2 11.2 9.2 9.8 12 9M12 9C15.4 8.4 18.4 10.4 18.6 13.8C16.8 11.2 14.8 9.8 12 9',
  'M3 8C6 4.6 9 4.6 12 8S18 11.4 21 8M3 12.5C6 9.1 9 9.1 12 12.5S18 15.9 21 12.5M3 17C6 13.6 9 13.6 12 17S18 20.4 21 17',
  'M3 12C7 6 17 6 21 12C17 18 7 18 3 12ZM9.5 12A2.5 2.5 0 1 0 14.5 12A2.5 2.5 0 1 0 9.5 12',
  'M5 21V11A7 7 0 0 1 19 11V21M9 21V12A3 3 0 0 1 15 12V21M3.5 21H20.5',
  'M9 3H15M10.2 3V6.4C7 7.6 5.5 10 5.5 13C5.5 16.6 7.6 19.4 10 21H14C16.4 19.4 18.5 16.6 18.5 13C18.5 10 17 7.6 13.8 6.4V3M5.8 11.5H18.2',
  'M15 3.5A9 9 0 1 0 20.5 15A7.5 7.5 0 0 1 15 3.5Z',
  'M12 3C18 8 18 16 12 21C6 16 6 8 12 3ZM12 8V21M12 13L14.6 10.6M12 17L9.6 14.8',
]

interface Props {
  /**
   * Without a slug the seed is asked for undefined, and the sign follows from that.
   */
  slug?: string
  /**
   * The paths are drawn on a 24 by 24 box and scaled, lines included: a stroke of 1.6 comes out
   * 3.2 thick at size 48.
   */
  size?: number
  color?: string
  /** How thick its lines are, of 24. */
  stroke?: number
}

/** A small sign in the margin. A document keeps its own. */
export function Hieroglyph({slug, size = 24, color = '#FFFFFF', stroke = 1.6}: Props) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <Path
        d={SIGNS[coverSeed(slug) % SIGNS.length]}
        fill="none"
        stroke={color}
        strokeWidth={stroke}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}
