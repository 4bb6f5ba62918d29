/*
 * Draws a row in place of a feed or list that can't be shown, and opens a notice with the likely
 * reasons when it is pressed. The only thing it knows about the feed is its address, from which it
 * takes the name quoted in the notice.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useRow} from '@/components/kit/row'
import {showNotice} from '@/components/NoticeSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {safeParseFeedgenUri} from '@/lib/feeds/known-error'

/** Stands in the place of a feed or a list that can't be shown. A press tells why. */
export function MissingFeed({uri, style}: {uri: string; style?: StyleProp<ViewStyle>}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  // Used three times: as the row's text, as its label for screen readers and as the title of the
  // notice.
  const title = t`This feed can’t be shown`
  // The record key is the last part of the address, so one ending in /gone is called “gone”. It
  // stands in for the display name, which can't be had here.
  const {rkey: name} = safeParseFeedgenUri(uri)
  const explain = () =>
    showNotice({
      title,
      body: t`Its maker may have deleted it, or the service that runs it isn’t answering right now. Its name was “${name}”.`,
      actions: [{key: 'close', label: t`Close`, tone: 'strong'}],
    })
  // The caller's style comes last in the list and so wins over the row's own, the pressed
  // background included.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityHint={t`Says why`}
      onPress={explain}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.p_lg,
        pressed && atoms.bg_contrast_25,
        style,
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_sm,
          atoms.bg_contrast_50,
          {width: 36, height: 36},
        ]}
      >
        <Warning size="md" style={atoms.text_contrast_medium} />
      </View>
      <Text style={[a.flex_1, a.text_md, atoms.text_contrast_medium]}>{title}</Text>
    </Pressable>
  )
}
