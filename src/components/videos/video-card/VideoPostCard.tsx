/*
 * Draws a post as a pressable tile and, where autoplay is asked for, plays its video over the
 * still. One ref to the poster's view serves the opening, the poster and the choice of which tile
 * plays. Moderation decides twice: one test hides the picture and keeps the video away, another
 * replaces the words. The video is mounted only while its tile is chosen, so the still is what one
 * sees at all other times.
 */
import {useLingui} from '@lingui/react/macro'
import {type RefObject, Suspense, useRef} from 'react'
import {type HostInstance, StyleSheet} from 'react-native'
import type {VideoView} from '@/atproto/lexicon/embed'
import {useNamed} from '@/components/kit/named'
import {PressableScale} from '@/components/Link/Press'
import {late} from '@/components/late'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useIsChosenTile} from '@/components/posts/embeds/players/choice'
import {useTheme} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {mediaOf} from '@/lib/records/post'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileFace} from '@/state/cache/profile-shadow'
import {useA11y} from '@/state/device/a11y'
import {useAutoplayDisabled} from '@/state/preferences'
import {CardLikes, CardWords} from './CardWords'
import {VIDEO_POST_CARD as card, getVideoPostCardText} from './measures'
import {type CardDoor, isHiddenCard, useOpenCard} from './open-card'
import {Poster} from './Poster'
import {VideoPostCardTextPlaceholder} from './placeholders'

/**
 * Imported dynamically, apart from the card's own code. Playing wraps it in Suspense for the time
 * until it is there.
 */
const TileVideo = late(() => import('./TileVideo'), 'TileVideo')

interface Props extends CardDoor {
  width: number
  /** Width by height of the picture. */
  tileAspectRatio: number
  /** Its video plays while it can be seen, as far as there are players. */
  autoplay?: boolean
  prefetch?: boolean
  /** Nothing stands under the picture. */
  mediaOnly?: boolean
  /** How round the picture is where nothing stands under it. */
  corner?: number
}

/** A post as a tile: its picture or video, and under it its first words, whose they are and the likes. */
export function VideoPostCard({
  width,
  tileAspectRatio,
  autoplay = false,
  prefetch,
  mediaOnly = false,
  corner = card.cardRadius,
  ...door
}: Props) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const frame = useRef<HostInstance>(null)
  const open = useOpenCard(door, frame, tileAspectRatio)
  const {post, moderation} = door
  const author = useProfileFace(post.author)
  const name = createSanitizedDisplayName(author)
  const text = getVideoPostCardText(post)
  const media = mediaOf(post)
  // Governs the words, the label and the card's ground. Whether the picture is hidden is asked
  // separately, through isHiddenCard.
  const isBlurred = moderation.ui('contentList').blur
  // The height follows from the ratio: 180 points wide at 0.75 is 240 high. The poster rounds its
  // own corners only where no card around it clips them. The key gives another post in the same
  // tile a fresh Playing.
  const poster = (
    <Poster
      frame={frame}
      post={post}
      moderation={moderation}
      prefetch={prefetch}
      style={[
        {width, height: width / tileAspectRatio},
        (mediaOnly || isBlurred) && {borderRadius: corner},
      ]}
    >
      {autoplay && media?.type === 'video' && !isHiddenCard(moderation) && (
        <Playing key={post.uri} frame={frame} video={media.view} />
      )}
    </Poster>
  )
  // There are three forms: the picture alone, the picture with placeholder bars for a blurred
  // post, and the picture with its words. mediaOnly wins over blurring. The label leaves out
  // blurred text too, or a screen reader would speak what the eye isn't shown; without a text it
  // names just the author.
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={text && !isBlurred ? named(name, text) : t`Post by ${name}`}
      onPress={event => void open(event)}
      style={!mediaOnly && !isBlurred && [atoms.bg_contrast_25, styles.card]}
    >
      {poster}
      {!mediaOnly && isBlurred && (
        <VideoPostCardTextPlaceholder author={author} moderation={moderation} />
      )}
      {!mediaOnly && !isBlurred && (
        <CardWords
          text={text}
          width={width}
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
      )}
    </PressableScale>
  )
}

interface PlayingProps {
  frame: RefObject<HostInstance | null>
  video: VideoView
}

/**
 * Decides whether this tile plays. It stands apart from the card so that only tiles with a
 * playable video run these hooks.
 */
function Playing({frame, video}: PlayingProps) {
  const isQuiet = useAutoplayDisabled()
  const {reduceMotionEnabled} = useA11y()
  const isInFront = useIsVideoInFront()
  // The hook is called in any case, as hooks must be, and is told through its second argument when
  // playing is out of the question: the screen is not in front, autoplay is off, or motion is
  // reduced.
  const isChosen = useIsChosenTile(frame, isInFront && !isQuiet && !reduceMotionEnabled)
  // TileVideo wants a player for as long as it is mounted, so a tile that isn't chosen must not
  // mount it. Suspense needs no fallback, as the still lies beneath. The key makes another
  // playlist start transparent again, until its first frame is drawn.
  return (
    isChosen && (
      <Suspense>
        <TileVideo key={video.playlist} playlist={video.playlist} />
      </Suspense>
    )
  )
}

/**
 * Clips the poster to the card's round corners, which is why the poster has none of its own there.
 */
const styles = StyleSheet.create({
  card: {overflow: 'hidden', borderRadius: card.cardRadius},
})
