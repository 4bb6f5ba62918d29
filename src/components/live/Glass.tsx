import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {SpineGlass} from '@/components/glass/surfaces'
import {atoms as a} from '@/components/theme'
import {LIVE} from './look'

interface Props {
  radius: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Glass over a moving picture, as large as what stands on it. */
export const Glass = ({radius, style, children}: Props) => (
  <View style={[a.overflow_hidden, {borderRadius: radius}, style]}>
    <SpineGlass overVideo intensity={14} radius={radius} />
    <View style={[StyleSheet.absoluteFill, styles.edge, {borderRadius: radius}]} />
    {children}
  </View>
)

const styles = StyleSheet.create({
  edge: {
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: LIVE.glassEdge,
    pointerEvents: 'none',
  },
})
