import type {ReactNode} from 'react'
import {ScrollView, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** A whole screen in place of the app, with its buttons at the lower end. */
export function Frame({
  testID,
  children,
  footer,
}: {
  testID: string
  children: ReactNode
  footer: ReactNode
}) {
  const {atoms} = useTheme()
  const {top, bottom} = useSafeAreaInsets()
  return (
    <ScrollView
      testID={testID}
      style={[a.flex_1, atoms.bg]}
      contentContainerStyle={[
        a.align_center,
        a.px_2xl,
        {flexGrow: 1, paddingTop: top + 24, paddingBottom: bottom + 24},
      ]}
    >
      <View style={[a.flex_1, a.w_full, a.gap_2xl, {maxWidth: 400}]}>
        <View style={[a.flex_1, a.justify_center, a.gap_xl]}>{children}</View>
        <View style={a.gap_md}>{footer}</View>
      </View>
    </ScrollView>
  )
}
