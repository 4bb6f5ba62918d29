import type {Point} from './geocode'

interface Parts {
  host: string
  path: string
  query: string
}

/** A country's own domain among the ends of the map's hosts; anybody can register under the others. */
const HOST_END = String.raw`(?:com|[a-z]{2}|com?\.[a-z]{2})`
const MAPS_HOST = new RegExp(`^maps\\.google\\.${HOST_END}$`)
const WEB_HOST = new RegExp(`^google\\.${HOST_END}$`)
const MAPS_SHORT_HOST = 'maps.app.goo.gl'
const SHORT_HOST = 'goo.gl'

function partsOf(link: string): Parts | undefined {
  const read = link.trim().match(/^(?:https?:\/\/)?([^/?#\s]+)([^?#\s]*)(\?[^#\s]*)?/i)
  if (!read) return undefined
  const [, host, path, query = ''] = read
  return {host: host.toLowerCase().replace(/^www\./, ''), path, query}
}

/** Whether an address opens a place on the map. */
export function isMapsLink(link: string): boolean {
  const {host, path} = partsOf(link) ?? {host: '', path: ''}
  if (host === MAPS_SHORT_HOST || MAPS_HOST.test(host)) return true
  return (host === SHORT_HOST || WEB_HOST.test(host)) && path.startsWith('/maps')
}

const IN_TEXT =
  /(?<![a-z\d.-])(?:https?:\/\/)?(?:[a-z\d-]+\.)*(?:google\.[a-z.]{2,8}|goo\.gl)[/?][^\s<>"'()[\]]*/gi

/** The first link to the map that stands in a text. */
export const mapsLinkIn = (text: string): string | undefined =>
  text
    .match(IN_TEXT)
    ?.map(link => link.replace(/[.,;:!?]+$/, ''))
    .find(isMapsLink)

export const withoutLinks = (text: string): string =>
  text.replace(IN_TEXT, '').replace(/https?:\/\/\S+/gi, '')

function decoded(text: string): string {
  const spaced = text.replaceAll('+', ' ')
  try {
    return decodeURIComponent(spaced).trim()
  } catch {
    return spaced.trim()
  }
}

function parametersOf(query: string) {
  const first = new Map<string, string>()
  for (const piece of query.slice(1).split('&')) {
    const [key] = piece.split('=', 1)
    const value = decoded(piece.slice(key.length + 1))
    const name = key.toLowerCase()
    if (value && !first.has(name)) first.set(name, value)
  }
  return (...names: string[]) => names.map(name => first.get(name)).find(Boolean)
}

const LAT = String.raw`(-?\d{1,2}(?:\.\d+)?)`
const LNG = String.raw`(-?\d{1,3}(?:\.\d+)?)`
const WHOLE = new RegExp(`^${LAT}\\s*,\\s*${LNG}$`)
const MARKED = new RegExp(`!3d${LAT}!4d${LNG}`)
const CENTRE = new RegExp(`@${LAT},${LNG}`)

function pointOf(read: RegExpMatchArray | null | undefined): Point | undefined {
  if (!read) return undefined
  const lat = Number(read[1])
  const lng = Number(read[2])
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? {lat, lng} : undefined
}

/** What of the path names the place. */
function segmentOf(path: string): string | undefined {
  const steps = path.split('/').filter(Boolean)
  const after = (word: string) =>
    steps.includes(word) ? steps[steps.indexOf(word) + 1] : undefined
  const way = steps.includes('dir') ? steps.slice(steps.indexOf('dir') + 1) : []
  const ends = way.filter(step => !step.startsWith('@') && !step.startsWith('data='))
  return after('place') ?? after('search') ?? ends.at(-1)
}

/** The words and the point that a link to the map carries. */
export function readMapsLink(link: string): {words?: string; point?: Point} {
  const parts = partsOf(link)
  if (!parts) return {}
  const {path, query} = parts
  const parameter = parametersOf(query)
  const asked = parameter('q', 'query', 'destination', 'daddr')
  let point = pointOf(asked?.match(WHOLE))
  let words = point ? undefined : asked
  const segment = segmentOf(path)
  if (!words && segment && !segment.startsWith('@')) {
    const text = decoded(segment)
    const named = pointOf(text.match(WHOLE))
    if (named) point ??= named
    else words = text || undefined
  }
  point ??= pointOf(path.match(MARKED) ?? path.match(CENTRE) ?? parameter('ll')?.match(WHOLE))
  return {words, point}
}
