/*
 * Lays the controls of a call out in an evenly spaced row on a rounded bar that floats above the
 * lower edge of its parent.
 */
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useRow} from '@/components/kit/row'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {CALL} from './look'

/** How far the tray stands above the lower edge. */
export const useTrayBottom = () => Math.max(useSafeAreaInsets().bottom, 12) + 8

/** The controls of a call, at the thumb. */
export function ControlsTray({
  children,
  style,
}: {
  children: ReactNode
  style?: StyleProp<ViewStyle>
}) {
  const row = useRow()
  // An inset of 34 puts the tray at 42; with no inset the minimum of 12 puts it at 20. The
  // caller's style comes later in the list and can override this.
  const bottom = useTrayBottom()
  return (
    <View style={[styles.place, {bottom}, style]}>
      <View style={[row, styles.tray]}>{children}</View>
    </View>
  )
}

/**
 * With box-none the outer frame takes no touches itself, while the tray inside it still does.
 */
const styles = StyleSheet.create({
  place: {position: 'absolute', left: CALL.SIDE, right: CALL.SIDE, pointerEvents: 'box-none'},
  tray: {
    justifyContent: 'space-evenly',
    paddingTop: 14,
    paddingBottom: 14,
    borderRadius: CALL.TRAY_RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: CALL.glassEdge,
    backgroundColor: CALL.glassFill,
  },
})
