import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useStatusColors} from '@/components/theme'

const STARS = [1, 2, 3, 4, 5]
const FAINT = '#d1d5db'

/** A rating as stars: those that are full count. */
export function StarRow({rating, size = 16}: {rating: number; size?: number}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {warning} = useStatusColors()
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t`${rating} of 5`}
      style={[row, a.gap_2xs]}
    >
      {STARS.map(star => (
        <Star key={star} size={size <= 14 ? 'xs' : 'sm'} fill={star <= rating ? warning : FAINT} />
      ))}
    </View>
  )
}
