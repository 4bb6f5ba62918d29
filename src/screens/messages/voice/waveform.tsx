import {View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'

export const BAR_WIDTH = 3

interface BarProps {
  index: number
  barCount: number
  barHeight: number
  progressSV: SharedValue<number>
  playedColor: string
  unplayedColor: string
  isUnavailable: boolean
}

/** Takes the other colour when the note has come to its middle. */
export function AnimatedWaveformBar({
  index,
  barCount,
  barHeight,
  progressSV,
  playedColor,
  unplayedColor,
  isUnavailable,
}: BarProps) {
  const colored = useAnimatedStyle(() => {
    const isPlayed = !isUnavailable && progressSV.get() >= (index + 0.5) / barCount
    return {backgroundColor: isPlayed ? playedColor : unplayedColor}
  })
  return <Animated.View style={[barOf(barHeight), colored]} />
}

const barOf = (height: number) => ({width: BAR_WIDTH, height, borderRadius: 1.5})

/** A bar of a note that doesn't play: a long conversation has thousands. */
export const StillBar = ({barHeight, color}: {barHeight: number; color: string}) => (
  <View style={[barOf(barHeight), {backgroundColor: color}]} />
)

interface ScrubberProps {
  progressSV: SharedValue<number>
  barCount: number
  barWidth: number
  barGap: number
  scrubberSize: number
  color: string
}

export const spanOf = (barCount: number, barWidth: number, barGap: number) =>
  barCount * (barWidth + barGap) - barGap

/** Rides along under the bars. Sound runs from left to right, whatever one reads. */
export function AnimatedScrubber({
  progressSV,
  barCount,
  barWidth,
  barGap,
  scrubberSize,
  color,
}: ScrubberProps) {
  const span = spanOf(barCount, barWidth, barGap)
  const moved = useAnimatedStyle(() => ({
    opacity: progressSV.get() === 0 ? 0 : 1,
    transform: [{translateX: progressSV.get() * span - scrubberSize / 2}],
  }))
  return (
    <Animated.View
      style={[
        {
          position: 'absolute',
          bottom: -1,
          left: 0,
          width: scrubberSize,
          height: scrubberSize,
          borderRadius: scrubberSize / 2,
          backgroundColor: color,
          boxShadow: '0 1px 2px rgba(0,0,0,0.2)',
          pointerEvents: 'none',
        },
        moved,
      ]}
    />
  )
}
