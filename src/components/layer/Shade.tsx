import {Pressable, StyleSheet} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {useIsBehind} from '@/state/shell/layers'

interface Props {
  /** How far the layer is there, 0 to 1. */
  shown: SharedValue<number>
  /** A tap beside the layer. */
  onPress: () => void
  /** What the tap does, where a screen reader has no other way out. */
  label?: string
  /** How dark it is once the layer is there, where that is not for the theme to say. */
  depth?: number
}

/** Darkens what lies behind a layer, and takes the taps there. */
export function Shade({shown, onPress, label, depth}: Props) {
  const {scheme} = useTheme()
  const full = depth ?? (scheme === 'light' ? 0.36 : 0.6)
  // Under another layer just enough stays to tell this one from what lies behind it.
  const isBehind = useIsBehind()
  const part = useDerivedValue(() => withTiming(isBehind ? 0.4 : 1, {duration: 200}))
  const shade = useAnimatedStyle(() => ({
    opacity: full * part.get() * Math.min(1, Math.max(0, shown.get())),
  }))
  const hidden = label === undefined
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.black, shade]}>
      <Pressable
        role={hidden ? undefined : 'button'}
        accessible={!hidden}
        aria-hidden={hidden}
        tabIndex={hidden ? -1 : undefined}
        accessibilityLabel={label}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({black: {backgroundColor: '#000'}})
