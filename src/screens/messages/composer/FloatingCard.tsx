import {type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {GLASS_LIFT} from '@/components/glass/tokens'
import {atoms as a, useTheme} from '@/components/theme'

/** What floats over the messages. It is closed: a blur would be drawn anew for each step that they scroll. */
export function FloatingCard({radius, children}: {radius: number; children: ReactNode}) {
  const {name, atoms} = useTheme()
  const isLight = name === 'light'
  // An island is as light in the dark as this card would be.
  const ground = useContext(InSurface) ? atoms.bg_contrast_100 : atoms.bg_contrast_50
  return (
    <View
      style={[
        a.overflow_hidden,
        isLight ? [atoms.bg, GLASS_LIFT.soft] : [ground, GLASS_LIFT.dark],
        atoms.border_contrast_low,
        {borderRadius: radius, borderWidth: StyleSheet.hairlineWidth},
      ]}
    >
      {children}
    </View>
  )
}
