import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a} from '@/components/theme'

/** Covers its parent exactly. */
export function Fill({style, children}: {style?: StyleProp<ViewStyle>; children?: ReactNode}) {
  return <View style={[a.absolute, a.inset_0, style]}>{children}</View>
}
