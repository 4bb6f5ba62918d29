import {View} from 'react-native'
import {interpolate} from 'react-native-reanimated'
import {
  Heart2_Filled_Stroke2_Corner0_Rounded as Filled,
  Heart2_Stroke2_Corner0_Rounded as Outline,
} from '@/components/icons/Heart2'
import {Appearing} from '@/components/posts/CountWheel/Appearing'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

const BEAT = 200

function pop(progress: number) {
  'worklet'
  return {transform: [{scale: interpolate(progress, [0, 0.45, 1], [0.6, 1.22, 1])}]}
}

function spread(progress: number) {
  'worklet'
  return {opacity: 0.5 * (1 - progress), transform: [{scale: 0.4 + 1.5 * progress}]}
}

interface Props {
  isLiked: boolean
  big?: boolean
  /** The reader has just pressed it: what was liked before stands still. */
  hasBeenToggled: boolean
}

/** A heart that fills with a beat. */
export function AnimatedLikeIcon({isLiked, big, hasBeenToggled}: Props) {
  const {atoms, palette} = useTheme()
  const {reduceMotionEnabled} = useA11y()
  const size = big ? 24 : 20
  if (!isLiked) return <Outline size={size} style={atoms.text_contrast_medium} />
  const heart = <Filled size={size} style={{color: palette.negative_400}} />
  if (!hasBeenToggled || reduceMotionEnabled) return heart
  return (
    <View>
      <Appearing
        frame={spread}
        duration={BEAT}
        style={[a.absolute, a.inset_0, a.rounded_full, {backgroundColor: palette.negative_400}]}
      />
      <Appearing frame={pop} duration={BEAT}>
        {heart}
      </Appearing>
    </View>
  )
}
