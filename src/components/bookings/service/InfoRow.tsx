import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** An icon and one line of words. */
export function InfoRow({icon, label}: {icon: ReactNode; label: string}) {
  const {row} = useReading()
  const {atoms} = useTheme()
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      {icon}
      <Text
        numberOfLines={1}
        style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}
