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
    <View style={[StyleSheet.absoluteFill, styles.ground]}>
      <SpineGlass overVideo intensity={14} radius={radius} />
      <View style={[StyleSheet.absoluteFill, styles.edge, {borderRadius: radius}]} />
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  // Fields and icons have no height of their own in the browser, and would lie under it.
  ground: {zIndex: -1, pointerEvents: 'none'},
  edge: {
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: LIVE.glassEdge,
    pointerEvents: 'none',
  },
})
