import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** Stays in sight under a page without the bar: what it costs, and the way on. */
export function Foot({side = 16, children}: {side?: number; children: ReactNode}) {
  const {atoms} = useTheme()
  const {bottom} = useSafeAreaInsets()
  return (
    <View
      style={[
        a.gap_md,
        a.pt_md,
        atoms.bg,
        atoms.border_contrast_low,
        {paddingHorizontal: side, paddingBottom: Math.max(bottom, 12)},
        {borderTopWidth: StyleSheet.hairlineWidth},
      ]}
    >
      {children}
    </View>
  )
}
