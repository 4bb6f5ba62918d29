import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {readingOf, useReading} from '@/components/kit/reading'

interface Props {
  count: number
  /** The one that moves; those before it are full. */
  at: number
  progress: SharedValue<number>
}

/** A line for each story of the author. */
export function ProgressBar({count, at, progress}: Props) {
  const {row, rtl} = useReading()
  return (
    <View aria-hidden testID="storyProgress" style={[row, {gap: count > 20 ? 2 : 4}]}>
      {Array.from({length: count}, (_, index) => (
        <View key={index} style={styles.segment}>
          {index < at && <View style={[StyleSheet.absoluteFill, styles.fill]} />}
          {index === at && <AnimatedProgressFill progress={progress} isArabic={rtl} />}
        </View>
      ))}
    </View>
  )
}

interface FillProps {
  /** 0 to 1. */
  progress: SharedValue<number>
  isArabic: boolean
}

export function AnimatedProgressFill({progress, isArabic}: FillProps) {
  const grown = useAnimatedStyle(() => ({width: `${100 * progress.get()}%`}))
  return (
    <Animated.View
      testID="storyProgressFill"
      style={[styles.part, styles.fill, readingOf(isArabic).atStart(0), grown]}
    />
  )
}

const styles = StyleSheet.create({
  segment: {
    flex: 1,
    height: 2.5,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.35)',
  },
  part: {position: 'absolute', top: 0, bottom: 0},
  fill: {backgroundColor: '#FFFFFF'},
})
