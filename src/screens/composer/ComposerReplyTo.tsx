/*
 * Shows the post that is being answered, folded to a few lines until it is pressed. `carriedBy`
 * picks out what the post brings along: its pictures stand beside the text in either state, a
 * quoted post comes up below once it is unfolded. What is shown comes from `replyTo`; the one
 * thing kept here is whether it is unfolded.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {LayoutAnimation, Pressable, View} from 'react-native'
import type {EmbedView} from '@/atproto/lexicon/embed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {readingOf, useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {QuoteEmbed} from '@/components/posts/embeds/Embed'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getEmbeddedPost, parseEmbed} from '@/lib/records/post'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import type {ComposerOpts} from '@/state/composer/composer'
import {AVATAR} from './ComposerPost'
import {ComposerReplyToImages} from './ComposerReplyToImages'

/**
 * Folding cuts the drawn lines and not the text, so the accessibility label still reads all of it.
 */
const FOLDED_LINES = 6

/** The post that is answered, above the answer. A press unfolds all of it. */
export function ComposerReplyTo({replyTo}: {replyTo: NonNullable<ComposerOpts['replyTo']>}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = reading.row
  const [isWhole, setWhole] = useState(false)
  const {author, text} = replyTo
  const name = createSanitizedDisplayName(author)
  const {images, quote} = carriedBy(replyTo)
  const toggle = () => {
    // This applies to the next layout change, so it has to come before the state is set; after it,
    // the fold could jump instead of gliding.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)
    setWhole(!isWhole)
  }
  // The whole row is one button. The quote inside takes no touches of its own, so a press on it
  // folds the post again instead of opening the quote.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Replying to ${name}: ${text}`}
      accessibilityHint={isWhole ? t`Shows less of the post` : t`Shows all of the post`}
      aria-expanded={isWhole}
      onPress={toggle}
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
        <View style={[row, a.align_center, a.gap_xs]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.font_semi_bold]}>
            {name}
          </Text>
          <ProfileBadge profile={author} />
          <Text numberOfLines={1} style={[a.flex_shrink, atoms.text_contrast_medium]}>
            {displayHandle(author.handle)}
          </Text>
        </View>
        <View style={[row, a.gap_md]}>
          <Text
            emoji
            numberOfLines={isWhole ? undefined : FOLDED_LINES}
            style={[
              a.flex_1,
              readingOf(startsRightToLeft(text)).textStart,
              atoms.text_contrast_high,
            ]}
          >
            {text}
          </Text>
          {images && <ComposerReplyToImages images={images} />}
        </View>
        {isWhole && quote && (
          <View style={a.pointer_events_none}>
            <QuoteEmbed embed={{type: 'post', view: quote}} />
          </View>
        )}
      </View>
    </Pressable>
  )
}

/** Pictures that its reader would have to uncover stay away. */
function carriedBy({embed, moderation}: NonNullable<ComposerOpts['replyTo']>) {
  const carried = embed as EmbedView | undefined
  const parsed = parseEmbed(carried)
  // A post that quotes and has media holds the media one level deeper. For other embeds the parsed
  // embed is itself looked at, and its type decides below whether there are pictures.
  const media = parsed.type === 'post_with_media' ? parsed.media : parsed
  // Without a moderation decision this is undefined, which counts as not covered.
  const isCovered = (moderation as ModerationDecision | undefined)?.ui('contentMedia').blur
  // With three pictures and no blur all three are handed on; with a blur, or with a video instead,
  // the result is undefined and no box is drawn.
  const images = media.type === 'images' && !isCovered ? media.view.images : undefined
  // The blur that was asked about concerns media, so the quote is handed on whether or not the
  // pictures are held back.
  return {images, quote: getEmbeddedPost(carried)}
}
