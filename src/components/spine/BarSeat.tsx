/*
 * Draws a round icon button in the spine's measures, with a light haptic on each press. The circle
 * is 32 wide, and the slop of 4 on every side gives the finger 40.
 */
import {Pressable} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {SPINE} from './geometry'

interface SeatProps {
  testID?: string
  label: string
  hint: string
  icon: IconComponent
  onPress: () => void
}

/** A round button on the bar. For a bar with single buttons; the app's bar has its five seats. */
export function BarSeat({testID, label, hint, icon: Icon, onPress}: SeatProps) {
  const haptic = useHaptics()
  const {color} = useTheme().atoms.text
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={4}
      onPress={() => {
        // Comes before the handler, so that a slow or failing `onPress` can't hold the haptic
        // back.
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        {width: SPINE.SEAT, height: SPINE.SEAT, borderRadius: SPINE.SEAT / 2},
        pressed && {transform: [{scale: 0.9}]},
      ]}
    >
      <Icon width={22} style={{color}} />
    </Pressable>
  )
}
