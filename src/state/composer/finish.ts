import type {Facet} from '@/atproto/lexicon/richtext'
import {type HandleResolver, RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length, utf8ToIndexes} from '@/atproto/rich-text/utf8'
import {kindOf} from '@/lib/errors/kinds'
import {toShortUrl} from '@/lib/links/short-url'
import {MAX_GRAPHEME_LENGTH, MAX_TEXT_BYTES} from '@/lib/posts/limits'

export const TITLE_FEATURE = 'com.mirvak.richtext.facet#title'

const isTitle = ({index, features}: Facet) =>
  index.byteStart === 0 && features.some(({$type}) => $type === TITLE_FEATURE)

/** The title that an own post begins with, and the rest of it. */
export function splitPostTitle(text?: string, facets?: readonly Facet[]) {
  const facet = facets?.find(isTitle)
  if (!text || !facet) return
  const [end = 0] = utf8ToIndexes(text, [Math.min(facet.index.byteEnd, utf8Length(text))])
  const title = text.slice(0, Math.max(end, 0)).trim()
  return title ? {title, body: text.slice(end).trimStart()} : undefined
}

export const titleOfRichText = ({text, facets}: RichText) => splitPostTitle(text, facets)?.title

/** Marks the title where the text begins with it, and nothing else stands in it. */
export function markTitle(richtext: RichText, title: string | undefined): RichText {
  if (!title || !richtext.text.startsWith(title)) return richtext
  const byteEnd = utf8Length(title)
  const facets = richtext.facets ?? []
  if (facets.some(({index}) => index.byteStart < byteEnd)) return richtext
  const facet: Facet = {index: {byteStart: 0, byteEnd}, features: [{$type: TITLE_FEATURE}]}
  return new RichText({text: richtext.text, facets: [facet, ...facets]})
}

/** Links in the short form in which they are read. They still lead to the whole address. */
export function shortenLinks(richtext: RichText): RichText {
  if (!richtext.facets?.length) return richtext
  const short = richtext.clone()
  for (let i = 0; i < (short.facets?.length ?? 0); i++) {
    const {index, features} = short.facets![i]!
    if (!features.some(({$type}) => $type === 'app.zudi.richtext.facet#link')) continue
    const {byteStart, byteEnd} = index
    const [from = -1, to = -1] = utf8ToIndexes(short.text, [byteStart, byteEnd])
    if (from < 0 || to < 0) continue
    const words = toShortUrl(short.text.slice(from, to))
    const size = utf8Length(words)
    short.insert(byteStart, words)
    short.facets![i]!.index = {byteStart, byteEnd: byteStart + size}
    short.delete(byteStart + size, byteEnd + size)
  }
  return short
}

/** Nobody is mentioned by a name that nobody has. */
export function stripInvalidMentions(richtext: RichText): RichText {
  if (!richtext.facets?.length) return richtext
  const facets = richtext.facets.filter(({features}) =>
    features.every(feature => feature.$type !== 'app.zudi.richtext.facet#mention' || feature.did),
  )
  return new RichText({text: richtext.text, facets})
}

/**
 * The length that counts, with its links in their short form. Emojis of whole families can fill a post before its
 * signs do: then it is as much too long as its bytes are too many.
 */
export function getShortenedLength(richtext: RichText): number {
  const {length, graphemeLength} = shortenLinks(richtext)
  if (length <= MAX_TEXT_BYTES) return graphemeLength
  return Math.max(graphemeLength, Math.ceil((length / MAX_TEXT_BYTES) * MAX_GRAPHEME_LENGTH))
}

/** How long a text will be as a post. */
export function lengthAsPost(text: string): number {
  const richtext = new RichText({text: text.trim()})
  richtext.detectFacetsWithoutResolution()
  return getShortenedLength(richtext)
}

/**
 * Finds links, tags and mentions. It fails where a service is away or busy: that does not mean that nobody has
 * the name.
 */
export async function detectForSure(agent: HandleResolver, richtext: RichText): Promise<void> {
  let offline: unknown
  await richtext.detectFacets({
    resolveHandle: handle =>
      agent.resolveHandle(handle).catch(error => {
        if (kindOf(error) !== 'refused') offline = error
        throw error
      }),
  })
  if (offline) throw offline
}

/** The text as it is published: clean at both ends, its links, tags and mentions found anew. */
export async function resolveRT(agent: HandleResolver, richtext: RichText): Promise<RichText> {
  const title = titleOfRichText(richtext)
  const text = richtext.text.replace(/^(\s*\n)+/, '').trimEnd()
  const finished = new RichText({text}, {cleanNewlines: true})
  await detectForSure(agent, finished)
  return markTitle(stripInvalidMentions(shortenLinks(finished)), title)
}
