import type {Facet} from '@/atproto/lexicon/richtext'
import {RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'
import {linkRequiresWarning, toShortUrl} from './urls'

/** A copy in which links are written short; each still leads to its whole address. */
export function shortenLinks(richText: RichText): RichText {
  if (!richText.facets?.length) return richText
  let text = ''
  let end = 0
  const facets: Facet[] = []
  for (const segment of richText.segments()) {
    const words = segment.link ? toShortUrl(segment.text) : segment.text
    const byteStart = end
    end += utf8Length(words)
    text += words
    if (segment.facet) facets.push({...segment.facet, index: {byteStart, byteEnd: end}})
  }
  return new RichText({text, facets})
}

/**
 * The plain text, with shortened links written out. A link whose words name something else keeps its
 * words, with the address behind them when `markup` asks for it.
 */
export function richTextToString(richText: RichText, markup: boolean): string {
  if (!richText.facets?.length) return richText.text
  let result = ''
  for (const {text, link} of richText.segments()) {
    if (!link) result += text
    else if (!linkRequiresWarning(link.uri, text)) result += link.uri
    else result += markup ? `[${text}](${link.uri})` : text
  }
  return result
}
