import type {Post, PostView} from '@/atproto/lexicon/feed'
import {mediaOf} from '@/lib/records/post'
import {readableText} from '@/state/composer/sound-notice'

/** What the card is laid out with, and what its height is reckoned from before it is drawn. */
export const VIDEO_POST_CARD = {
  cardRadius: 14,
  titleMaxLines: 2,
  titleLineHeight: 19,
  authorFontSize: 11,
  avatarSize: 16,
  likeIconSize: 12,
  textGap: 6,
  textPaddingTop: 8,
  textPaddingBottom: 10,
  textPaddingX: 10,
}

/** How far letters of the title move the line on, in points. */
const SPACE = 3.7
const NARROW = 7
const WIDE = 11.97
/** Where the wide scripts begin. */
const FIRST_WIDE = 11904
const PORTRAIT = 0.75

/** The picture that stands for it. */
export function posterOf(post: PostView): string | undefined {
  const media = mediaOf(post)
  return media?.type === 'video' ? media.view.thumbnail : media?.view.images[0].thumb
}

export const isVideoPostCardPost = (post: PostView) => !!mediaOf(post)

export const getVideoPostCardText = ({record}: PostView) => readableText(record as Post).text.trim()

/** One line, or as many as a title may have: what does not fit on one is not measured further. */
export function estimateTitleLines(text: string | undefined, width: number, scale: number) {
  if (!text) return 0
  const {titleMaxLines} = VIDEO_POST_CARD
  if (text.includes('\n')) return titleMaxLines
  let left = (width * 0.94) / scale
  for (const letter of text) {
    const code = letter.codePointAt(0)!
    left -= code === 32 ? SPACE : code < FIRST_WIDE ? NARROW : WIDE
    if (left < 0) return titleMaxLines
  }
  return 1
}

interface Words {
  text?: string
  /** Something stands beside the author's name, such as the likes. */
  aside: boolean
  width: number
  fontScale?: number
  textScale?: number
}

const authorLine = ({fontScale = 1, textScale = 1}: Pick<Words, 'fontScale' | 'textScale'>) =>
  Math.round(VIDEO_POST_CARD.authorFontSize * textScale * 1.15) * fontScale

export function estimateCardWordsHeight({text, aside, width, fontScale = 1, textScale = 1}: Words) {
  const card = VIDEO_POST_CARD
  const lines = estimateTitleLines(text, width - 2 * card.textPaddingX, fontScale * textScale)
  const title = lines ? lines * card.titleLineHeight * fontScale + card.textGap : 0
  const size = card.authorFontSize * textScale
  const beside = aside ? Math.max(card.likeIconSize, Math.ceil(size * 1.2 * fontScale)) : 0
  const row = Math.max(card.avatarSize, authorLine({fontScale, textScale}), beside)
  return card.textPaddingTop + title + row + card.textPaddingBottom
}

/** The words of a post that is blurred in lists: two bars, and whose it is. */
const BAR = 10
const BAR_GAP = 4

interface Card {
  width: number
  aspectRatio?: number
  fontScale?: number
  textScale?: number
  /** The post is blurred in lists. */
  listBlurred?: boolean
  /** Nothing stands under its picture. */
  mediaOnly?: boolean
}

export function estimateVideoPostCardHeight(
  post: PostView,
  {width, aspectRatio = PORTRAIT, listBlurred = false, mediaOnly = false, ...scales}: Card,
) {
  const media = width / aspectRatio
  if (mediaOnly) return media
  if (listBlurred) {
    return media + 3 * BAR_GAP + 2 * BAR + Math.max(VIDEO_POST_CARD.avatarSize, authorLine(scales))
  }
  const text = getVideoPostCardText(post)
  const aside = (post.likeCount ?? 0) > 0
  return media + estimateCardWordsHeight({text, aside, width, ...scales})
}
