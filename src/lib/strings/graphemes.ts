import {graphemeLength} from '@/atproto/rich-text/graphemes'
import type {RichText} from '@/atproto/rich-text/rich-text'
import {shortenLinks} from '@/lib/links/rich-text'

/** What a person takes for one character counts as one, however many code points it has. */
export const countGraphemes = graphemeLength

/**
 * Links count with the short form in which they are shown. For forms that only refuse; the app's own road
 * is `roomLeft`, which also tells how much is left.
 */
export function isOverMaxGraphemeCount({
  text,
  maxCount,
}: {
  text: string | RichText
  maxCount: number
}): boolean {
  const length = typeof text === 'string' ? graphemeLength(text) : shortenLinks(text).graphemeLength
  return length > maxCount
}
