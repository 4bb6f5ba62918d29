/*
 * Checks the heights reckoned for cards before they are drawn, from the lines of a title up to the
 * whole card. Expected values are built from the card's constants where they can be.
 */
import {expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {
  VIDEO_POST_CARD as card,
  estimateCardWordsHeight,
  estimateTitleLines,
  estimateVideoPostCardHeight,
} from './measures'

// At width 100 there are 94 points. “twelve chars” takes 11 × 7 + 3.7 = 80.7 and fits, but at
// scale 1.3 only 72.3 are left. Eight wide letters take 95.76, one line too few.
test.each([
  ['', 200, 1, 0],
  ['a\nb', 200, 1, 2],
  ['twelve chars', 100, 1, 1],
  ['twelve chars', 100, 1.3, 2],
  ['十二個字母的標題', 100, 1, 2],
  ['eightlet', 100, 1, 1],
])('%j on %d points at scale %d takes %d lines', (text, width, scale, lines) => {
  expect(estimateTitleLines(text, width, scale)).toBe(lines)
})

test('a card without a title has no gap for one, and is taller for larger type', () => {
  const words = (text: string, fontScale = 1) =>
    estimateCardWordsHeight({text, aside: false, width: 180, fontScale})
  expect(words('')).toBe(card.textPaddingTop + card.avatarSize + card.textPaddingBottom)
  expect(words('Tea')).toBe(words('') + card.titleLineHeight + card.textGap)
  // At scale 2 it is 8 + 38 + 6 + 26 + 10 = 88, against 59 + 19 = 78.
  expect(words('Tea', 2)).toBeGreaterThan(words('Tea') + card.titleLineHeight)
})

test('a whole card is as high as what stands under its picture', () => {
  // The post has no likeCount, so no likes stand beside the name, as with aside: false.
  const post = {record: {text: 'Tea'}} as PostView
  const height = (about: object) => estimateVideoPostCardHeight(post, {width: 180, ...about})
  const words = estimateCardWordsHeight({text: 'Tea', aside: false, width: 180})
  // 180 / 0.75 is 240. Below, 32 is three gaps of 4 and two bars of 10, and 26 is the name's line
  // of 13 at scale 2.
  expect(height({})).toBe(240 + words)
  expect(height({aspectRatio: 1, listBlurred: true})).toBe(180 + 32 + card.avatarSize)
  expect(height({listBlurred: true, fontScale: 2})).toBe(240 + 32 + 26)
  expect(height({listBlurred: true, mediaOnly: true})).toBe(240)
})
