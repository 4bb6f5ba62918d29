import type {Facet, FacetLink} from '@/atproto/lexicon/richtext'
import {BEGUN_MENTION} from '@/atproto/rich-text/detect'
import type {RichText} from '@/atproto/rich-text/rich-text'
import {utf8ToIndexes} from '@/atproto/rich-text/utf8'

/** The mention that is being written at the cursor, if there is one. */
export function getMentionAt(
  text: string,
  cursor: number,
): {value: string; start: number} | undefined {
  const value = BEGUN_MENTION.exec(text.slice(0, cursor))?.[1]
  return value === undefined ? undefined : {value, start: cursor - value.length - 1}
}

/** Puts a whole mention where one was begun, with a blank after it to go on writing. */
export function insertMentionAt(text: string, cursor: number, handle: string): string {
  const begun = getMentionAt(text, cursor)
  const before = text.slice(0, begun?.start ?? cursor)
  const after = text.slice(cursor)
  const gap = begun || !before || /[\s(]$/.test(before) ? '' : ' '
  return `${before}${gap}@${handle} ${after.replace(/^ /, '')}`
}

/** The links in a text, each with where it stands. */
export type Links = Map<string, {facet: Facet; rt: RichText}>

export function linksOf(rt: RichText): Links {
  const links: Links = new Map()
  for (const facet of rt.facets ?? [])
    for (const feature of facet.features)
      if (feature.$type === 'app.zudi.richtext.facet#link')
        links.set((feature as FacetLink).uri, {facet, rt})
  return links
}

/**
 * One link that a post could show as a card, each only once. A link that is typed letter by letter is
 * whole when a blank follows it.
 */
export function suggestLinkCardUri(
  grew: boolean,
  links: Links,
  before: Links,
  suggested: Set<string>,
): string | undefined {
  for (const [uri, {facet, rt}] of links) {
    if (suggested.has(uri)) continue
    const [end] = utf8ToIndexes(rt.text, [facet.index.byteEnd])
    const isWhole = before.has(uri) && /\s/.test(rt.text.charAt(end))
    if (!grew && !isWhole) continue
    suggested.add(uri)
    return uri
  }
}

export function isUriImage(address: string): boolean {
  try {
    return /\.(jpe?g|png|gif|webp|avif|heic)$/i.test(new URL(address).pathname)
  } catch {
    return false
  }
}
