import type {ReactNode} from 'react'
import {View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  subtitle?: string
  isRTL: boolean
  children: ReactNode
}

export function Section({title, subtitle, isRTL, children}: Props) {
  const {atoms} = useTheme()
  const {textStart} = readingOf(isRTL)
  return (
    <View style={a.gap_sm}>
      <SectionTitle style={textStart}>{title}</SectionTitle>
      {subtitle && (
        <Text
          style={[
            a.text_sm,
            textStart,
            atoms.text_contrast_medium,
            {lineHeight: 20, marginBottom: 4},
          ]}
        >
          {subtitle}
        </Text>
      )}
      {children}
    </View>
  )
}
