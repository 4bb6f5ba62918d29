import {fetchWithin} from '@/base/fetch-within'
import {setting} from '@/env/settings'

/** Searches the GIF provider in the app's name, so that the app holds no key of it. */
const GIF_SEARCH_URL = setting('GIF_SEARCH_URL')

/** Without a search there are no buttons that lead to it. */
export const HAS_GIFS = GIF_SEARCH_URL !== ''

interface Rendition {
  url: string
  /** Width and height. */
  dims?: number[]
}

/** A GIF as the search for them gives it. */
export interface Gif {
  /** Its page at the provider, which names it among all others. */
  url: string
  title: string
  media_formats: {gif: Rendition; tinygif: Rendition}
}

type Found = Partial<Gif> & {content_description?: string}

interface Answer {
  results?: Found[]
  /** Where the next page begins; empty after the last. */
  next?: string
}

interface GifPage {
  gifs: Gif[]
  cursor?: string
}

interface Search {
  /** Without any, the GIFs that many people send today. */
  words: string
  cursor?: string
  /** "fr" or "ar-MA". */
  language: string
}

const PAGE = 30

export async function searchGifs({words, cursor, language}: Search): Promise<GifPage> {
  const query = new URLSearchParams({
    ...(words && {q: words}),
    ...(cursor && {pos: cursor}),
    limit: String(PAGE),
    locale: language.replace('-', '_'),
    contentfilter: 'high',
    media_filter: 'gif,tinygif',
  })
  const address = `${GIF_SEARCH_URL}/${words ? 'search' : 'featured'}?${query}`
  const {results = [], next} = await fetchWithin(address, async reply => {
    if (!reply.ok) throw new Error(`Upstream Failure: GIF search answered ${reply.status}`)
    return (await reply.json()) as Answer
  })
  return {gifs: results.flatMap(toGif), cursor: next || undefined}
}

/** None for what could be neither shown nor sent. */
function toGif({url, title, content_description = '', media_formats}: Found): Gif[] {
  if (!url || !media_formats?.gif?.url || !media_formats.tinygif?.url) return []
  const {gif, tinygif} = media_formats
  return [{url, title: title || content_description, media_formats: {gif, tinygif}}]
}
