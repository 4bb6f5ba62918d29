import {anything, having, list, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised} from '@/lib/api/mirvak/client'

/** What the library offers; the elements are handed on as they come. */
interface LibraryPicks {
  topics: unknown[]
  tonight: unknown
  listens: unknown[]
  reads: unknown[]
}

const readLibraryPicks = row<LibraryPicks>({
  topics: or(list(anything), []),
  tonight: or(anything, null),
  listens: or(list(anything), []),
  reads: or(list(anything), []),
})

interface PicksQuery {
  interests?: string[]
  lang?: string
  seed?: string
}

export async function getLibraryPicks(
  {interests = [], lang, seed}: PicksQuery,
  client = getMirvakApiClient(),
): Promise<LibraryPicks> {
  const query = new URLSearchParams()
  if (interests.length) query.set('interests', interests.join(','))
  if (lang) query.set('lang', lang)
  if (seed) query.set('seed', seed)
  return promised(readLibraryPicks)((await client.getNoAuth(`/api/v1/library/picks?${query}`)).data)
}

export async function searchLibraryPassages(
  {q, lang, limit = 6}: {q: string; lang?: string; limit?: number},
  client = getMirvakApiClient(),
): Promise<unknown[]> {
  const query = new URLSearchParams({q, limit: String(limit), ...(lang && {lang})})
  const path = `/api/v1/library/passages/search?${query}`
  const readPassages = having({passages: or(list(anything), [])})
  return promised(readPassages)((await client.getNoAuth(path)).data).passages
}

const readInterests = having({tags: list(text)})

/**
 * Keys of the interest catalogue, as the backend keeps them. For a phone that knows them from the backend
 * alone; the app's own road is the network's preferences.
 */
export async function getMyInterests(client = getMirvakApiClient()): Promise<string[]> {
  return promised(readInterests)((await client.get('/api/v1/interests')).data).tags ?? []
}

export async function putMyInterests(
  tags: string[],
  client = getMirvakApiClient(),
): Promise<string[]> {
  return promised(readInterests)((await client.put('/api/v1/interests', {tags})).data).tags ?? tags
}
