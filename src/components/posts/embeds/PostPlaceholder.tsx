import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {InfoCircleIcon} from '@/components/icons/InfoCircleIcon'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Stands where a quoted post would be. */
export function PostPlaceholder({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View
      style={[
        reading.row,
        a.align_center,
        a.gap_sm,
        a.rounded_lg,
        a.mt_sm,
        a.p_md,
        {borderWidth: StyleSheet.hairlineWidth},
        atoms.border_contrast_medium,
      ]}
    >
      <InfoCircleIcon size={18} style={atoms.text_contrast_medium} />
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {children}
      </Text>
    </View>
  )
}
