import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'

interface Props {
  icon: ReactNode
  label: string
  /** An address is read to its end. */
  lines?: number
}

/** An icon and one line of words, or two with large letters. */
export function InfoRow({icon, label, lines = 1}: Props) {
  const {row} = useReading()
  const {atoms} = useTheme()
  const least = useIsTextLarge() ? 2 : 1
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      {icon}
      <Text
        numberOfLines={Math.max(lines, least)}
        style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}
