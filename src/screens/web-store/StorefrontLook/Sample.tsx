/*
 * Draws a small mock of a store page from the form's settings alone: a name line, two filled
 * blocks, and two bars in place of text. It keeps no state, so what it shows follows from `form`
 * and `name` at each render. The whole is kept from screen readers.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {FlatSettings} from '@/lib/web-store/settings/flat'

/** A few words in the colours and corners of the form, so that one sees what a choice does. */
export function Sample({form, name}: {form: FlatSettings; name: string}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  // Also stands in for a block's colour that is unset, by way of `fill`.
  const ink = form.textColor || '#111111'
  // What is no number, or is below zero, gives square corners: 'abc' becomes NaN and then 0, -4
  // becomes 0, and '12' becomes 12.
  const corner = Math.max(0, Number(form.cardRadius) || 0)
  const fill = (color?: string) => ({backgroundColor: color || ink, borderRadius: corner})
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        a.p_xl,
        a.gap_md,
        a.border,
        atoms.border_contrast_low,
        {backgroundColor: form.backgroundColor || '#FFFFFF', borderRadius: 18},
      ]}
    >
      <Text emoji numberOfLines={1} style={[a.text_2xl, a.font_bold, {color: ink}]}>
        {form.logoText || name}
      </Text>
      <View style={[row, a.gap_sm, a.align_center]}>
        <View style={[{width: 92, height: 36}, fill(form.primaryColor || form.accentColor)]} />
        <View style={[{width: 36, height: 36}, fill(form.accentColor)]} />
        <View style={[a.flex_1, a.gap_xs]}>
          <View style={{height: 5, borderRadius: 3, backgroundColor: ink, opacity: 0.5}} />
          <View
            style={{height: 5, width: '60%', borderRadius: 3, backgroundColor: ink, opacity: 0.3}}
          />
        </View>
      </View>
    </View>
  )
}
