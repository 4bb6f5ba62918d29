/*
 * Lays out the words under a card's picture: a title of at most two lines, then a line with a
 * face, a name and something at its end. The title's lines are estimated, not measured, by the
 * same function that reckons a card's height before it is drawn. The likes are a piece of their
 * own that a caller can put at the end of the name's line.
 */
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {
  Heart2_Filled_Stroke2_Corner0_Rounded as FullHeart,
  Heart2_Stroke2_Corner0_Rounded as Heart,
} from '@/components/icons/Heart2'
import {useRow} from '@/components/kit/row'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useAlf, useTheme} from '@/components/theme'
import {usePostShadow} from '@/state/cache/post-shadow'
import {VIDEO_POST_CARD as card, estimateTitleLines} from './measures'

interface LineProps {
  face: ReactNode
  name: string
  /** Stands at the end of the name's line. */
  aside?: ReactNode
}

interface Props extends LineProps {
  text: string
  /** Of the whole card. */
  width: number
}

/** What stands under a card's picture: its first words, and whose they are. */
export function CardWords({text, width, ...line}: Props) {
  const {fonts} = useAlf()
  const {fontScale} = useWindowDimensions()
  // The phone's type size and the app's own multiply: 1.3 and 1.1 make letters 1.43 times as wide.
  const scale = fontScale * fonts.scaleMultiplier
  // The title has the card's width less both paddings: 180 − 2 × 10 = 160 points.
  const lines = estimateTitleLines(text, width - 2 * card.textPaddingX, scale)
  // The title's box has a fixed height, so the card keeps to its estimate even if the text wraps
  // otherwise: two lines at a font scale of 1.3 take 2 × 19 × 1.3 = 49.4 points. Change it
  // together with estimateCardWordsHeight. Without a title there is no box, and so no gap above
  // the name.
  return (
    <View style={styles.words}>
      {lines > 0 && (
        <View style={{height: lines * card.titleLineHeight * fontScale}}>
          <Text
            emoji
            numberOfLines={lines}
            style={[a.text_xs, a.font_medium, a.leading_snug, sideOf(text)]}
          >
            {text}
          </Text>
        </View>
      )}
      <CardLine {...line} />
    </View>
  )
}

/** Each text stands on the side of its own script. */
export const sideOf = (text: string) =>
  startsRightToLeft(text)
    ? ({textAlign: 'right', writingDirection: 'rtl'} as const)
    : ({textAlign: 'left', writingDirection: 'ltr'} as const)

/** Whose a card is. */
export function CardLine({face, name, aside}: LineProps) {
  // Only the name stretches and is cut to one line, so a long one doesn't push the aside off the
  // card.
  const row = useRow()
  return (
    <View style={[row, a.align_center, {gap: 5}]}>
      {face}
      <SmallText style={a.flex_1}>{name}</SmallText>
      {aside}
    </View>
  )
}

interface SmallProps {
  children: string
  style?: object
}

/**
 * The caller's style comes last and can override the small type's own.
 */
export function SmallText({children, style}: SmallProps) {
  const {atoms} = useTheme()
  return (
    <Text
      emoji
      numberOfLines={1}
      style={[a.leading_tight, a.tabular, atoms.text_contrast_medium, styles.small, style]}
    >
      {children}
    </Text>
  )
}

export function CardLikes({post}: {post: PostView}) {
  const {atoms} = useTheme()
  const format = useFormatPostStatCount()
  const shown = usePostShadow(post)
  // The shadow can be a symbol instead of a post. That, and a count of 0 or none, draws nothing.
  if (typeof shown === 'symbol' || !shown.likeCount) return null
  // In the AT Protocol viewer.like is the address of one's own like record, so its mere presence
  // means liked.
  const isLiked = !!shown.viewer?.like
  const Icon = isLiked ? FullHeart : Heart
  const fill = isLiked ? STATUS_FILL.danger : atoms.text_contrast_medium.color
  return (
    <>
      <Icon width={card.likeIconSize} fill={fill} />
      <SmallText>{format(shown.likeCount)}</SmallText>
    </>
  )
}

/**
 * Paddings and gap come from the constants the height is reckoned with. A number written here
 * instead would let the two drift apart.
 */
const styles = StyleSheet.create({
  words: {
    paddingTop: card.textPaddingTop,
    paddingBottom: card.textPaddingBottom,
    paddingHorizontal: card.textPaddingX,
    gap: card.textGap,
  },
  small: {fontSize: card.authorFontSize},
})
