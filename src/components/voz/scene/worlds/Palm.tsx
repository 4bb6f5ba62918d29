/*
 * Draws one palm from its foot, height and lean: a curved trunk with rings, twelve fronds around
 * the crown and three dates over them. Everything is worked out from the props, so a palm can
 * stand anywhere.
 */
import {Circle, G, Path} from 'react-native-svg'
import {KSAR} from '@/lib/voz/look/scene-look'

interface Props {
  /** The foot of the trunk. */
  x: number
  base: number
  /** How high the crown stands, and how far beside the foot. */
  height: number
  /**
   * Below 0 the crown stands to the left of the foot.
   */
  lean: number
}

const FRONDS = [-150, -120, -95, -70, -40, -15, 15, 40, 70, 95, 120, 150]

export function Palm({x, base, height, lean}: Props) {
  const crown = {x: x + lean, y: base - height}
  const bend = `${x + 0.2 * lean}`
  // With the control point at half the height, y rises evenly along the curve, which lets rings
  // find its heights by a plain fraction.
  const half = base - 0.5 * height
  const trunk =
    `M${x - 7} ${base}Q${bend} ${half} ${crown.x - 4} ${crown.y}H${crown.x + 4}` +
    `Q${x + 0.2 * lean + 10} ${half} ${x + 7} ${base}Z`
  return (
    <G>
      <Path d={trunk} fill={KSAR.palmTrunk} />
      <Path d={rings(x, base, height, lean)} stroke={KSAR.palmTrunkLight} strokeWidth={1.6} />
      {FRONDS.map((angle, j) => {
        const {leaf, rib} = frond(crown, angle, 62 + 10 * (j % 3))
        return (
          <G key={angle}>
            <Path d={leaf} fill={j % 2 ? KSAR.frond : KSAR.frondDeep} />
            <Path d={rib} fill="none" stroke={KSAR.frondLight} strokeWidth={1.4} />
          </G>
        )
      })}
      {[-6, 0, 6].map(side => (
        <Circle key={side} cx={crown.x + side} cy={crown.y + 12} r={3.5} fill={KSAR.dateRed} />
      ))}
    </G>
  )
}

/** The marks that old fronds left: they follow the trunk and narrow towards the crown. */
export const rings = (x: number, base: number, height: number, lean: number) =>
  Array.from({length: 12}, (_, k) => {
    // Stops at 11/12, short of the crown. For x 330, base 312, height 210 and lean -16, k = 6
    // gives a centre of 326 and a mark from 321 207 to 331 204.
    const t = k / 12
    const cx = x + lean * t * t
    const y = base - height * t
    return `M${cx - 6 + 2 * t} ${y}L${cx + 6 - 2 * t} ${y - 3}`
  }).join('')

/** 0 degrees point up; the outer fronds droop. */
function frond({x, y}: {x: number; y: number}, degrees: number, length: number) {
  const angle = (degrees * Math.PI) / 180
  // The droop grows with the angle: 15 degrees at length 62 ends about 25 above the crown, 150
  // degrees about 104 below it.
  const tip = `${x + Math.sin(angle) * length} ${
    y - 0.55 * Math.cos(angle) * length + 0.5 * Math.abs(degrees)
  }`
  const mid = {
    x: x + 0.5 * Math.sin(angle) * length,
    y: y - 0.5 * Math.cos(angle) * length - 8,
  }
  const rib = `M${x} ${y}Q${mid.x} ${mid.y} ${tip}`
  return {rib, leaf: `${rib}Q${mid.x + 4} ${mid.y + 10} ${x} ${y + 4}Z`}
}
