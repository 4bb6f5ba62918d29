import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'

/** An icon and one line of words, or two with large letters. */
export function InfoRow({icon, label}: {icon: ReactNode; label: string}) {
  const {row} = useReading()
  const {atoms} = useTheme()
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      {icon}
      <Text
        numberOfLines={lines}
        style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}
