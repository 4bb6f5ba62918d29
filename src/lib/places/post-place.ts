import {asText} from '@/base/values'
import {isMapsLink, mapsLinkIn, readMapsLink, withoutLinks} from './maps-link'

export {isMapsLink} from './maps-link'

export interface PostPlace {
  /** The link to the map. */
  url: string
  name: string
  city?: string
  lat?: number
  lng?: number
}

type Fields = Record<string, unknown>
const fieldsOf = (value: unknown): Fields =>
  typeof value === 'object' && value !== null ? (value as Fields) : {}

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** The card of a link, also beside a quoted post. */
function cardOf(embed: unknown): {uri: string; title: string} | undefined {
  const {external, media} = fieldsOf(embed)
  const card = external ?? fieldsOf(media).external
  return card ? {uri: asText(fieldsOf(card).uri), title: asText(fieldsOf(card).title)} : undefined
}

const linksOf = (facets: unknown) =>
  listOf(facets)
    .flatMap(facet => listOf(fieldsOf(facet).features))
    .map(feature => asText(fieldsOf(feature).uri))

/** What stands before a name with a colon. */
const LABEL =
  /^(?:location|address|where|place|restaurant|lieu|adresse|endroit|où|المكان|العنوان|الموقع)\s*[:：]/i
const SIGNS = /^[^\p{L}\p{N}]+/u
const LONGEST = 48
const MOST_WORDS = 6

/** The name that a line begins with; empty for one that tells a story instead. */
function nameIn(line: string): string {
  const bare = withoutLinks(line).replace(SIGNS, '').replace(LABEL, '').replace(SIGNS, '')
  const name = bare.split(/[|·,،]/, 1)[0].trim()
  const isName =
    /\p{L}/u.test(name) && name.length <= LONGEST && name.split(/\s+/).length <= MOST_WORDS
  return isName ? name : ''
}

/** "Café Maure Rabat" is the Café Maure. */
function withoutTown(name: string, town: string) {
  const end = ` ${town}`.toLowerCase()
  return name.toLowerCase().endsWith(end) ? name.slice(0, -end.length).trim() : name
}

/**
 * The place that a post points to by a link to the map, so that people can go there. `city` is the town
 * that it is expected in. For posts with a button that leads there; the app's have none, and so nobody else
 * needs `maps-link.ts`.
 */
export function placeOfPost(
  post: {embed?: unknown; record?: unknown},
  city?: string,
): PostPlace | undefined {
  const record = fieldsOf(post.record)
  const text = asText(record.text)
  const card = cardOf(post.embed) ?? cardOf(record.embed)
  const link =
    linksOf(record.facets).find(isMapsLink) ??
    (card && isMapsLink(card.uri) ? card.uri : mapsLinkIn(text))
  if (!link) return undefined

  const {words = '', point} = readMapsLink(link)
  const sources = [words, card?.uri === link ? card.title : '', ...text.split('\n')]
  const name = sources.map(nameIn).find(Boolean) ?? ''
  const town = city?.trim()
  const isThere = town && `${text} ${words}`.toLowerCase().includes(town.toLowerCase())
  return {
    url: /^https?:\/\//i.test(link) ? link : `https://${link}`,
    name: town ? withoutTown(name, town) : name,
    ...(isThere && {city: town}),
    ...point,
  }
}
