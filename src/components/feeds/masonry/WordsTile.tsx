/*
 * Draws a post without a picture or video as a tile that opens its thread when pressed. The text
 * is chosen by wordsOf, and the line below it shows the author and the likes. Moderation for lists
 * decides between these and a placeholder, and the same flag keeps blurred words out of the label
 * that a screen reader speaks.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {PressableScale} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useOpenPost} from '@/components/posts/open-post'
import {PostRepliedTo} from '@/components/posts/PostRepliedTo'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {CardLikes, CardLine, sideOf} from '@/components/videos/video-card/CardWords'
import {
  VIDEO_POST_CARD as card,
  getVideoPostCardText,
} from '@/components/videos/video-card/measures'
import {VideoPostCardTextPlaceholder} from '@/components/videos/video-card/placeholders'
import {getEmbeddedPost, parseEmbed} from '@/lib/records/post'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileFace} from '@/state/cache/profile-shadow'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'

/**
 * Caps the height of a tile, since the text sets it here and no picture does.
 */
const MOST_LINES = 8

/** What there is to read: its own words, else those of what it passes on. */
function wordsOf({post}: FeedDisplayItem): string {
  const embed = parseEmbed(post.embed)
  // The quoted record may be of a kind that has no text, hence the optional field; it then counts
  // as having nothing to read.
  const quoted = getEmbeddedPost(post.embed)?.value as {text?: string} | undefined
  // A link is read by its title, even an empty one; the quoted text is looked at only when the
  // embed is not a link.
  const passedOn = embed.type === 'link' ? embed.view.external.title : quoted?.text
  // An empty string falls through as a missing one does: a post without words that links to "Rain
  // tomorrow" reads "Rain tomorrow". With nothing at all the result is '', and the label falls
  // back to the author's name.
  return getVideoPostCardText(post) || passedOn || ''
}

interface Props {
  item: FeedDisplayItem
  onInteract?: () => void
}

/** A post without a picture in a grid. */
export function WordsTile({item, onInteract}: Props) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const open = useOpenPost()
  const {post, record, moderation} = item
  const author = useProfileFace(post.author)
  const name = createSanitizedDisplayName(author)
  const text = wordsOf(item)
  const isBlurred = moderation.ui('contentList').blur
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={text && !isBlurred ? named(name, text) : t`Post by ${name}`}
      onPress={event => {
        // Told before the post opens, so the caller hears of the press while the grid is still
        // what is shown.
        onInteract?.()
        open(post, {event, moderation})
      }}
      style={[atoms.bg_contrast_25, styles.tile]}
    >
      {isBlurred ? (
        <VideoPostCardTextPlaceholder author={author} moderation={moderation} />
      ) : (
        <>
          {record.reply && <PostRepliedTo {...item} />}
          <Text
            emoji
            numberOfLines={MOST_LINES}
            style={[a.text_sm, a.font_medium, a.leading_snug, sideOf(text)]}
          >
            {text}
          </Text>
          <CardLine
            face={
              <UserAvatar
                noBorder
                size={card.avatarSize}
                avatar={author.avatar}
                name={name}
                moderation={moderation.ui('avatar')}
              />
            }
            name={name}
            aside={<CardLikes post={post} />}
          />
        </>
      )}
    </PressableScale>
  )
}

/**
 * The same corners as the cards with pictures, which stand beside these in the grid.
 */
const styles = StyleSheet.create({
  tile: {borderRadius: card.cardRadius, padding: 12, gap: 10},
})
