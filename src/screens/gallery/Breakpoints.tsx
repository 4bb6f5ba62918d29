/*
 * Names the current breakpoint in a word and prints the whole breakpoints object below it as
 * indented JSON.
 */
import {View} from 'react-native'
import {H3, Text, UITextView} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'

const TITLE = 'Breakpoint Debugger'

export function Breakpoints() {
  const {bg_contrast_100, text} = useTheme().atoms
  const breakpoints = useBreakpoints()
  // gtMobile is tested first, so gtTablet matters only when it is true: true with false reads
  // 'tablet', true with true reads 'desktop'.
  const {gtMobile, gtTablet} = breakpoints
  return (
    <View>
      <H3 style={a.pb_md}>{TITLE}</H3>
      <Text style={a.pb_md}>
        Current breakpoint: {!gtMobile ? 'mobile' : gtTablet ? 'desktop' : 'tablet'}
      </Text>
      <UITextView style={[a.p_md, bg_contrast_100, text, {fontFamily: 'monospace'}]}>
        {JSON.stringify(breakpoints, null, 2)}
      </UITextView>
    </View>
  )
}
