/*
 * Shows the answered post above the reply: avatar, name, handle and up to six lines of text. It is
 * laid out like a post in the composer, with the same avatar size and a line that runs down
 * towards the answer, so the two read as one thread. It takes what it needs from replyTo and
 * fetches nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import type {ComposerOpts} from '@/state/shell/composer'
import {AVATAR} from './ComposerPost'

/** The post that is answered, above the answer. */
export function ComposerReplyTo({replyTo}: {replyTo: NonNullable<ComposerOpts['replyTo']>}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = reading.row
  const {author, text} = replyTo
  // One cleaned name serves the avatar, the heading and the spoken label.
  const name = createSanitizedDisplayName(author)
  // The whole block is one accessible element, read as a single sentence. An empty text leaves out
  // its line. The text is aligned by its own direction, not the app's: a right-to-left post starts
  // at the right even in a left-to-right app.
  return (
    <View
      accessible
      accessibilityLabel={t`Replying to ${name}: ${text}`}
      style={[row, a.px_lg, a.gap_md]}
    >
      <View style={a.align_center}>
        <UserAvatar size={AVATAR} avatar={author.avatar} name={name} />
        <View
          style={[
            a.flex_1,
            a.rounded_full,
            {width: 2, marginVertical: 4, backgroundColor: palette.contrast_100},
          ]}
        />
      </View>
      <View style={[a.flex_1, a.pb_lg]}>
        <View style={[row, a.gap_xs]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.font_semi_bold]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[a.flex_shrink, atoms.text_contrast_medium]}>
            {displayHandle(author.handle)}
          </Text>
        </View>
        {!!text && (
          <Text
            emoji
            numberOfLines={6}
            style={[readingOf(startsRightToLeft(text)).textStart, atoms.text_contrast_high]}
          >
            {text}
          </Text>
        )}
      </View>
    </View>
  )
}
