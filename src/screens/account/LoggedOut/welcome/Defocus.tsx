import Animated, {
  type SharedValue,
  useAnimatedProps,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {type BlurTint, nativeGlassViews} from '@/components/glass/native'
import {atoms as a} from '@/components/theme'

interface Props {
  amount: SharedValue<number>
  tint: BlurTint
}

/** Lies over a word that is not sharp yet, on phones that blur. Android draws none. */
export function Defocus({amount, tint}: Props) {
  const strength = useAnimatedProps(() => ({intensity: Math.max(0, amount.get())}))
  const shown = useAnimatedStyle(() => ({opacity: Math.min(1, Math.max(0, amount.get()) / 3)}))
  const BlurView = nativeGlassViews()?.BlurView
  if (!BlurView) return null
  return (
    <Animated.View style={[a.absolute, a.inset_0, a.pointer_events_none, shown]}>
      <BlurView tint={tint} animatedProps={strength} style={a.flex_1} />
    </Animated.View>
  )
}
