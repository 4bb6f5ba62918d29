/*
 * Draws a round chip: a disc with a gold gradient, pale notches in the rim, a darker inner disc
 * and the mark on top. The path holds one pair of notches, and turning it by 0, 60 and 120 degrees
 * fills all six places.
 */
import Svg, {Circle, Defs, G, LinearGradient, Path, Stop} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {MARK_PATH} from '@/components/star/star'
import {G as LOOK} from '@/lib/games/look/hub'

/** Two of the six notches in the rim, opposite each other. */
const NOTCH = 'M43 2.6H57L55.4 15.4H44.6ZM43 97.4H57L55.4 84.6H44.6Z'

/** A chip to play for. */
export function ChipIcon({size = 18}: {size?: number}) {
  // The key names the gradient, so that each chip on a screen refers to its own and not to
  // another's.
  const key = useDrawingKey()
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <LinearGradient id={key} x1="0" y1="0" x2="0.6" y2="1">
          <Stop offset="0" stopColor={LOOK.goldHigh} />
          <Stop offset="0.5" stopColor={LOOK.gold} />
          <Stop offset="1" stopColor={LOOK.goldDeep} />
        </LinearGradient>
      </Defs>
      <Circle cx={50} cy={50} r={49} fill={`url(#${key})`} />
      {[0, 60, 120].map(turn => (
        <Path key={turn} d={NOTCH} fill="#FFF7E0" transform={`rotate(${turn} 50 50)`} />
      ))}
      <Circle cx={50} cy={50} r={33} fill={LOOK.goldDeep} fillOpacity={0.5} />
      <G transform="translate(23 23) scale(0.54)">
        <Path d={MARK_PATH} fill="#FFF7E0" />
      </G>
    </Svg>
  )
}
