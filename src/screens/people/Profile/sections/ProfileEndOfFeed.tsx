/*
 * Draws a closing line of text under a thin border, to be set below a feed that has run out.
 */
import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Below the last post of an account. */
export function ProfileEndOfFeed() {
  const {atoms} = useTheme()
  return (
    <View style={[a.w_full, a.border_t, a.px_lg, a.py_2xl, atoms.border_contrast_low]}>
      <Text style={[a.text_sm, a.text_center, atoms.text_contrast_medium]}>
        <Trans>That is all there is</Trans>
      </Text>
    </View>
  )
}
