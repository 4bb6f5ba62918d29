import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'

export const AMBER = '#F59E0B'
const GRADES = [1, 2, 3, 4, 5]

/** A rating as stars: those that are full count. */
export function StarRow({rating, size = 12}: {rating: number; size?: number}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {text_contrast_low} = useTheme().atoms
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t`${rating} of 5`}
      style={[row, {gap: 1}]}
    >
      {GRADES.map(grade => (
        <Text
          key={grade}
          style={{
            fontSize: size,
            lineHeight: size * 1.3,
            color: grade <= rating ? AMBER : text_contrast_low.color,
          }}
        >
          ★
        </Text>
      ))}
    </View>
  )
}
