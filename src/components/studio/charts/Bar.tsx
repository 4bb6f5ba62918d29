import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'

interface BarPart {
  /** Of the whole track. */
  share: number
  /** The theme's own without one. */
  color?: string
}

interface Props {
  /** One after the other, from where reading starts. */
  parts: readonly BarPart[]
  height?: number
}

const percent = (share: number) => `${Math.min(100, Math.max(0, share * 100))}%` as const

/** How much of something there is. What it says stands beside it in words. */
export function Bar({parts, height = 8}: Props) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[row, a.rounded_full, a.overflow_hidden, atoms.bg_contrast_100, {height}]}
    >
      {parts.map(
        ({share, color}, index) =>
          share > 0 && (
            <View
              key={index}
              style={[
                parts.length === 1 && a.rounded_full,
                {width: percent(share), backgroundColor: color ?? palette.primary_500},
              ]}
            />
          ),
      )}
    </View>
  )
}
