import {View} from 'react-native'
import {atoms as a} from '@/components/theme'

const MOST = 36

/** How loud the last moments were, the newest at the end. */
export function Levels({levels, color}: {levels: readonly number[]; color: string}) {
  const first = Math.max(0, levels.length - MOST)
  return (
    <View style={[a.flex_row, a.align_center, a.overflow_hidden, {gap: 2, height: 25}]}>
      {levels.slice(first).map((level, index) => {
        const loudness = Math.min(1, Math.max(0, level))
        return (
          <View
            key={first + index}
            testID="level"
            style={{
              width: 3,
              borderRadius: 1.5,
              backgroundColor: color,
              height: 3 + 22 * loudness,
              opacity: 0.35 + 0.65 * loudness,
            }}
          />
        )
      })}
    </View>
  )
}
