/*
 * Draws a post as a pressable tile of a given width, with Poster above and CardWords below. A
 * press tells the caller, then opens the post and, where a picture may fly, hands over the
 * picture's view and thumbnail as the place to start from.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import type {HostInstance} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {PressableScale} from '@/components/Link/Press'
import {isCovered} from '@/components/moderation/ContentHider'
import {useOpenPost} from '@/components/post/open-post'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {CardLikes, CardWords} from './CardWords'
import {VIDEO_POST_CARD as card, getVideoPostCardText, mediaOf} from './measures'
import {Poster} from './Poster'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /**
   * Sets the picture's height as well: 180 wide at a ratio of 0.75 makes it 240 high.
   */
  width: number
  /** Width by height of the picture. */
  tileAspectRatio: number
  onInteract?: () => void
}

/** A post as a tile: its picture or video, and under it its first words, whose they are and the likes. */
export function VideoPostCard({post, moderation, width, tileAspectRatio, onInteract}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const openPost = useOpenPost()
  const name = createSanitizedDisplayName(post.author)
  // May be empty, in which case the spoken label names the author alone.
  const text = getVideoPostCardText(post)
  // Points at the Poster's outer view, which is where the flight begins.
  const frame = useRef<HostInstance>(null)
  const media = mediaOf(post)
  // A video has no flight, nor has a covered picture: its thumbnail would be seen on the way
  // although the tile hides it.
  const flies = media?.type === 'images' && !isCovered(moderation.ui('contentMedia'))
  const picture = flies ? {view: frame, thumbUri: media.view.images[0].thumb} : undefined
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={text ? t`${name}: ${text}` : t`Post by ${name}`}
      onPress={event => {
        onInteract?.()
        openPost(post, {event, moderation, picture})
      }}
      style={[a.overflow_hidden, atoms.bg_contrast_25, {borderRadius: card.cardRadius}]}
    >
      <Poster
        frame={frame}
        post={post}
        moderation={moderation}
        style={{width, height: width / tileAspectRatio}}
      />
      <CardWords
        text={text}
        width={width}
        face={
          <UserAvatar
            noBorder
            size={card.avatarSize}
            avatar={post.author.avatar}
            name={name}
            moderation={moderation.ui('avatar')}
          />
        }
        name={name}
        aside={<CardLikes post={post} />}
      />
    </PressableScale>
  )
}
