import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type LayoutChangeEvent, View} from 'react-native'
import {FieldNote} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  /** It can be left out. */
  optional?: boolean
  error?: string
  onLayout?: (event: LayoutChangeEvent) => void
  children: ReactNode
}

/** A part of the form under its heading, with what is wrong with all of it. */
export function FormPart({title, optional, error, onLayout, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View onLayout={onLayout} style={a.gap_md}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {title}
        {optional && (
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>{`  ${t`optional`}`}</Text>
        )}
      </Text>
      <FieldNote error={error} />
      {children}
    </View>
  )
}
