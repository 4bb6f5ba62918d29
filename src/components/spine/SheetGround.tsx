/*
 * Lays a gradient over the foot of its container, clear at the top and at `GROUND_MAX` at the
 * bottom. It takes no touches.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {atoms as a, useTheme} from '@/components/theme'
import {BAR_GAP, SPINE} from './geometry'
import {GROUND_MAX, groundColors, groundStops, groundTint} from './ground'

/**
 * The ramp doesn't depend on theme or props, so it is worked out once; a render only tints it.
 */
const stops = groundStops(GROUND_MAX)

/** What scrolls under the spine fades out in it. */
export function SheetGround({bottomInset, color}: {bottomInset: number; color?: string}) {
  const {backgroundColor} = useTheme().atoms.bg
  const colors = groundColors(stops, alpha => groundTint(color ?? backgroundColor, alpha))
  return (
    <LinearGradient
      colors={colors as [string, string, ...string[]]}
      locations={stops.locations as [number, number, ...number[]]}
      style={[
        a.absolute,
        a.pointer_events_none,
        {left: 0, right: 0, bottom: 0, height: bottomInset + BAR_GAP + SPINE.PILL_H + 6},
      ]}
    />
  )
}
