/*
 * Draws the heart of the like button, and lets it beat only when the reader has just liked the
 * post.
 */
import {View} from 'react-native'
import Animated, {Keyframe} from 'react-native-reanimated'
import {
  Heart2_Filled_Stroke2_Corner0_Rounded as Filled,
  Heart2_Stroke2_Corner0_Rounded as Outline,
} from '@/components/icons/Heart2'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

/**
 * The heart overshoots to 1.22 after 90 of the 200 ms and then settles at its own size.
 */
const pop = new Keyframe({
  0: {transform: [{scale: 0.6}]},
  45: {transform: [{scale: 1.22}]},
  100: {transform: [{scale: 1}]},
}).duration(200)

/**
 * Lasts as long as the beat, so the disc has faded when the heart comes to rest.
 */
const spread = new Keyframe({
  0: {opacity: 0.5, transform: [{scale: 0.4}]},
  100: {opacity: 0, transform: [{scale: 1.9}]},
}).duration(200)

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
  // The outline replaces the whole tree, so the next like mounts the animated views anew and their
  // entering runs again. Taking a like back has no animation.
  if (!isLiked) return <Outline size={size} style={atoms.text_contrast_medium} />
  const heart = <Filled size={size} style={{color: palette.negative_400}} />
  if (!hasBeenToggled || reduceMotionEnabled) return heart
  return (
    <View>
      <Animated.View
        entering={spread}
        style={[a.absolute, a.inset_0, a.rounded_full, {backgroundColor: palette.negative_400}]}
      />
      <Animated.View entering={pop}>{heart}</Animated.View>
    </View>
  )
}
