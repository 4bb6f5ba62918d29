import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {Fill} from './Fill'

interface Props {
  opaque?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Shows where a picture ends whose edge is of the ground's colour. */
export function MediaInsetBorder({opaque = false, style, children}: Props) {
  const {
    name,
    atoms: {border_contrast_low, border_contrast_high},
  } = useTheme()
  return (
    <Fill
      style={[
        a.rounded_md,
        {borderWidth: StyleSheet.hairlineWidth},
        opaque || name === 'light' ? border_contrast_low : border_contrast_high,
        !opaque && {opacity: 0.6},
        a.pointer_events_none,
        style,
      ]}
    >
      {children}
    </Fill>
  )
}
