/*
 * Draws a notice between two parts of a feed, with a link in its text that leads to For You. The
 * link changes the selected feed and also navigates to Home, so it works through both the stored
 * selection and the route.
 */
import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {CircleInfo_Stroke2_Corner0_Rounded as Info} from '@/components/icons/CircleInfo'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {DISCOVER} from '@/lib/feeds/api/descriptor'
import {useSetSelectedFeed} from '@/state/feeds/selected-feed/selected-feed'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Where the posts of those whom the reader follows end, and the own feed goes on. */
export function DiscoverFallbackHeader() {
  const {atoms, palette} = useTheme()
  const navigation = useNavigationDeduped()
  const select = useSetSelectedFeed()
  const row = useRow()
  // Selects first, so that the choice is already made when the navigation to Home begins.
  const showForYou = () => {
    select(DISCOVER)
    navigation.navigate('Home', {room: 'foryou'})
  }
  // The link is a text nested in the sentence, so it wraps with the other words, and translators
  // get the sentence as one message. Only these nested words react to a press.
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        a.border_t,
        atoms.border_contrast_low,
      ]}
    >
      <Info size="md" style={atoms.text_contrast_low} />
      <Text style={[a.flex_1, a.text_md, a.leading_snug]}>
        <Trans>
          You have seen everything from the people you follow. Here is more from{' '}
          <Text
            accessibilityRole="link"
            style={[a.font_medium, {color: palette.primary_600}]}
            onPress={showForYou}
          >
            For You
          </Text>
          .
        </Trans>
      </Text>
    </View>
  )
}
