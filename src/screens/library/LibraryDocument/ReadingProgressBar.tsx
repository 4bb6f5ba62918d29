/*
 * Shows a share as the filled part of a rounded track. The shared value starts at the first
 * progress, so the bar opens at its width without moving, and later changes glide there in 300 ms.
 * Colours that aren't given come from the library's.
 */
import {useEffect} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {clamp} from '@/base/between'
import {useReading} from '@/components/kit/reading'
import {libraryColors} from '@/components/library/colors'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** From 0 to 1. */
  progress: number
  height?: number
  style?: StyleProp<ViewStyle>
  trackColor?: string
  fillColor?: string
}

/** How far a text was read. */
export function ReadingProgressBar({progress, height = 3, style, trackColor, fillColor}: Props) {
  const colors = libraryColors(useTheme())
  const {selfStart} = useReading()
  const share = useSharedValue(clamp(progress))
  useEffect(() => {
    share.set(withTiming(clamp(progress), {duration: 300}))
  }, [progress, share])
  // A share of 0.42 fills 42% of the track, whatever its width.
  const width = useAnimatedStyle(() => ({width: `${share.get() * 100}%`}))
  // Track and filling share height and radius, so the ends of both are round.
  const line = {height, borderRadius: height / 2}
  return (
    <View
      style={[
        a.w_full,
        a.overflow_hidden,
        line,
        {backgroundColor: trackColor ?? colors.progressTrack},
        style,
      ]}
    >
      <Animated.View
        style={[line, selfStart, {backgroundColor: fillColor ?? colors.progressFill}, width]}
      />
    </View>
  )
}
