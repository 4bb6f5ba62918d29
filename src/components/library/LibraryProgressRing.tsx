/*
 * Draws reading progress as an arc over a full grey track, using one dash of the right length.
 */
import Svg, {Circle, Path} from 'react-native-svg'
import {useTheme} from '@/components/theme'
import {libraryColors} from './colors'

const RADIUS = 9
/**
 * The circumference, about 56.5. A progress of 0.25 gives a dash of about 14.1, followed by a gap
 * long enough that no second dash shows.
 */
const LENGTH = 2 * Math.PI * RADIUS

/** How much of a text was read, from 0 to 1. A finished one has a check. */
export function LibraryProgressRing({progress, size = 24}: {progress: number; size?: number}) {
  const {progressTrack, accent} = libraryColors(useTheme())
  // Progress above 1 counts as done too, and the arc is capped at a full circle.
  const isDone = progress >= 1
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <Circle cx={12} cy={12} r={RADIUS} fill="none" stroke={progressTrack} strokeWidth={2.4} />
      <Circle
        cx={12}
        cy={12}
        r={RADIUS}
        fill="none"
        stroke={accent}
        strokeWidth={2.4}
        strokeLinecap="round"
        strokeDasharray={`${LENGTH * Math.min(1, progress)} ${LENGTH}`}
        transform="rotate(-90 12 12)"
      />
      {isDone && (
        <Path
          d="M8.4 12.2l2.5 2.4l4.7-5"
          fill="none"
          stroke={accent}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  )
}
