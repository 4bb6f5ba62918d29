import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useFormatPostStatCount} from '@/components/CountWheel/format'
import {
  Heart2_Filled_Stroke2_Corner0_Rounded as FullHeart,
  Heart2_Stroke2_Corner0_Rounded as Heart,
} from '@/components/icons/Heart2'
import {useRow} from '@/components/kit/row'
import {PressableScale} from '@/components/Link/Press'
import {isCovered} from '@/components/moderation/ContentHider'
import {useOpenPost} from '@/components/post/open-post'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useAlf, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {usePostShadow} from '@/state/cache/post-shadow'
import {
  VIDEO_POST_CARD as card,
  estimateTitleLines,
  getVideoPostCardText,
  mediaOf,
} from './measures'
import {Poster} from './Poster'

interface Props {
  post: PostView
  moderation: ModerationDecision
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
  const text = getVideoPostCardText(post)
  const frame = useRef<HostInstance>(null)
  const media = mediaOf(post)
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
      <Words post={post} moderation={moderation} width={width} text={text} name={name} />
    </PressableScale>
  )
}

interface WordsProps extends Pick<Props, 'post' | 'moderation' | 'width'> {
  text: string
  name: string
}

function Words({post, moderation, width, text, name}: WordsProps) {
  const {atoms} = useTheme()
  const {fonts} = useAlf()
  const {fontScale} = useWindowDimensions()
  const row = useRow()
  const scale = fontScale * fonts.scaleMultiplier
  const lines = estimateTitleLines(text, width - 2 * card.textPaddingX, scale)
  // Each text stands on the side of its own script.
  const side = startsRightToLeft(text) ? 'right' : 'left'
  return (
    <View style={styles.words}>
      {lines > 0 && (
        <View style={{height: lines * card.titleLineHeight * fontScale}}>
          <Text
            emoji
            numberOfLines={lines}
            style={[
              a.text_xs,
              a.font_medium,
              a.leading_snug,
              {textAlign: side, writingDirection: side === 'right' ? 'rtl' : 'ltr'},
            ]}
          >
            {text}
          </Text>
        </View>
      )}
      <View style={[row, a.align_center, {gap: 5}]}>
        <UserAvatar
          noBorder
          size={card.avatarSize}
          avatar={post.author.avatar}
          name={name}
          moderation={moderation.ui('avatar')}
        />
        <Text
          emoji
          numberOfLines={1}
          style={[a.flex_1, a.leading_tight, atoms.text_contrast_medium, styles.small]}
        >
          {name}
        </Text>
        <Likes post={post} />
      </View>
    </View>
  )
}

function Likes({post}: {post: PostView}) {
  const {atoms} = useTheme()
  const format = useFormatPostStatCount()
  const shown = usePostShadow(post)
  if (typeof shown === 'symbol' || !shown.likeCount) return null
  const isLiked = !!shown.viewer?.like
  const Icon = isLiked ? FullHeart : Heart
  const fill = isLiked ? STATUS_FILL.danger : atoms.text_contrast_medium.color
  return (
    <>
      <Icon width={card.likeIconSize} fill={fill} />
      <Text style={[a.leading_tight, a.tabular, atoms.text_contrast_medium, styles.small]}>
        {format(shown.likeCount)}
      </Text>
    </>
  )
}

const styles = StyleSheet.create({
  words: {
    paddingTop: card.textPaddingTop,
    paddingBottom: card.textPaddingBottom,
    paddingHorizontal: card.textPaddingX,
    gap: card.textGap,
  },
  small: {fontSize: card.authorFontSize},
})
