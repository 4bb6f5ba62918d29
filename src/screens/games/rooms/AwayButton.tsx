import {Pressable, StyleSheet} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {G} from '@/lib/games/look/hub'
import {useHaptics} from '@/state/preferences/useHaptics'
import {catchSecondTap} from '@/state/shell/layers'

interface Props {
  testID: string
  label: string
  hint?: string
  /** Whoever carries it out has the phone answer the finger. */
  silent?: boolean
  onPress: () => void
}

/** Takes away what waits for an answer. */
export function AwayButton({testID, label, hint, silent = false, onPress}: Props) {
  const haptics = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={6}
      onPress={() => {
        if (!silent) haptics('Light')
        // What stands below comes up under the finger.
        catchSecondTap()
        onPress()
      }}
      style={({pressed}) => [styles.away, pressed && {opacity: 0.6}]}
    >
      <Cross size="sm" fill={G.textQuiet} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  away: {width: 36, height: 40, alignItems: 'center', justifyContent: 'center'},
})
