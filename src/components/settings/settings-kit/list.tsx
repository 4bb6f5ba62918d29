import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

export const Container = ({children}: {children: ReactNode}) => (
  <View style={[a.flex_1, a.py_md]}>{children}</View>
)

export function Divider({style}: {style?: StyleProp<ViewStyle>}) {
  const {border_contrast_low} = useTheme().atoms
  return <View style={[a.w_full, a.border_t, a.my_sm, border_contrast_low, style]} />
}
