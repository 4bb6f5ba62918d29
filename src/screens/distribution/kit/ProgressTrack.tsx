/*
 * Draws a bar that is filled from the side where reading begins. shareOf turns value and total
 * into the width of the fill. The bar is hidden from screen readers, so the figures have to stand
 * beside it, as in AgentRow.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  value: number
  total: number
  height?: number
  muted?: boolean
}

/** In per cent. A beginning can be seen, however small it is. */
export function shareOf(value: number, total: number): number {
  // Without a total there is no division. Otherwise the fraction is held between 0 and 1: 12 of 10
  // gives 1.
  const fraction = total > 0 ? Math.min(Math.max(value / total, 0), 1) : 0
  // 1 of 1000 would be 0.1 per cent and is raised to 2. Nothing stays 0, and the fill is then not
  // drawn.
  return fraction > 0 ? Math.max(fraction * 100, 2) : 0
}

export function ProgressTrack({value, total, height = 5, muted = false}: Props) {
  const {palette, atoms} = useTheme()
  const {selfStart} = useReading()
  const share = shareOf(value, total)
  return (
    <View
      aria-hidden
      importantForAccessibility="no"
      style={[a.w_full, a.overflow_hidden, atoms.bg_contrast_100, {height, borderRadius: height}]}
    >
      {share > 0 && (
        <View
          style={[
            selfStart,
            {
              height,
              borderRadius: height,
              width: `${share}%`,
              backgroundColor: muted ? palette.contrast_400 : palette.positive_500,
            },
          ]}
        />
      )}
    </View>
  )
}
