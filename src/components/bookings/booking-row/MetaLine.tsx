import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const LABEL = {minWidth: 76}

/** One detail of a booking: what it is, and what was said. */
export function MetaLine({label, value}: {label: string; value: ReactNode}) {
  const {atoms} = useTheme()
  const {row, textStart, alignStart} = useReading()
  return (
    <View style={[row, a.align_center, a.gap_md]}>
      <Text style={[a.text_sm, textStart, atoms.text_contrast_medium, LABEL]}>{label}</Text>
      {typeof value === 'string' ? (
        <Text numberOfLines={1} style={[a.flex_1, a.text_sm, textStart]}>
          {value}
        </Text>
      ) : (
        <View style={[a.flex_1, alignStart]}>{value}</View>
      )}
    </View>
  )
}
