/*
 * Draws a small cross that gives a light haptic tick and then calls the handler it was given. It
 * keeps no state, so taking the thing away is up to onPress.
 */
import {Pressable, StyleSheet} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {G} from '@/lib/games/look/hub'

interface Props {
  testID: string
  label: string
  hint?: string
  onPress: () => void
}

/** Takes away what waits for an answer. */
export function AwayButton({testID, label, hint, onPress}: Props) {
  const haptics = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={6}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={({pressed}) => [styles.away, pressed && {opacity: 0.6}]}
    >
      <Cross size="sm" fill={G.textQuiet} />
    </Pressable>
  )
}

/**
 * The box is 36 by 40, and the hitSlop of 6 on each side widens the touch area to 48 by 52.
 */
const styles = StyleSheet.create({
  away: {width: 36, height: 40, alignItems: 'center', justifyContent: 'center'},
})
