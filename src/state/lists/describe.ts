import type {Facet} from '@/atproto/lexicon/richtext'
import {type HandleResolver, RichText} from '@/atproto/rich-text/rich-text'
import {richTextToString, shortenLinks} from '@/lib/links/rich-text'
import {detectForSure, stripInvalidMentions} from '@/state/composer/finish'

interface Described {
  description?: string
  descriptionFacets?: Facet[]
}

/** The description as it is edited: with each link written out, or a second save loses where it leads. */
export const editableDescription = ({description = '', descriptionFacets}: Described): string =>
  richTextToString(new RichText({text: description, facets: descriptionFacets}), false)

/** What counts of it while it is typed: links in the short form in which they are stored. */
export function countedDescription(text: string): string {
  const value = new RichText({text: text.trim()})
  value.detectFacetsWithoutResolution()
  return shortenLinks(value).text
}

/** The description as it is stored: with short links, and without mentions of nobody. */
export async function writeDescription(text: string, resolver: HandleResolver): Promise<Described> {
  const value = new RichText({text: text.trim()}, {cleanNewlines: true})
  if (!value.text) return {}
  await detectForSure(resolver, value)
  const short = stripInvalidMentions(shortenLinks(value))
  return {description: short.text, descriptionFacets: short.facets}
}
