import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {GLASS_LIFT} from '@/components/glass/tokens'
import {atoms as a, useTheme} from '@/components/theme'

/** What floats over the messages. It is closed: a blur would be drawn anew for each step that they scroll. */
export function FloatingCard({radius, children}: {radius: number; children: ReactNode}) {
  const {name, atoms} = useTheme()
  const isLight = name === 'light'
  return (
    <View
      style={[
        a.overflow_hidden,
        isLight ? [atoms.bg, GLASS_LIFT.soft] : [atoms.bg_contrast_50, GLASS_LIFT.dark],
        atoms.border_contrast_low,
        {borderRadius: radius, borderWidth: StyleSheet.hairlineWidth},
      ]}
    >
      {children}
    </View>
  )
}
