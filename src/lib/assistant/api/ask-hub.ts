import {getMirvakApiClient} from '@/lib/api/mirvak/client'

/** What the library offers; the elements are handed on as they come. */
export interface LibraryPicks {
  topics: unknown[]
  tonight: unknown
  listens: unknown[]
  reads: unknown[]
}

interface PicksQuery {
  interests?: string[]
  lang?: string
  seed?: string
}

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

export async function getLibraryPicks(
  {interests = [], lang, seed}: PicksQuery,
  client = getMirvakApiClient(),
): Promise<LibraryPicks> {
  const query = new URLSearchParams()
  if (interests.length) query.set('interests', interests.join(','))
  if (lang) query.set('lang', lang)
  if (seed) query.set('seed', seed)
  const {data} = await client.getNoAuth<Partial<LibraryPicks>>(`/api/v1/library/picks?${query}`)
  return {
    topics: listOf(data?.topics),
    tonight: data?.tonight,
    listens: listOf(data?.listens),
    reads: listOf(data?.reads),
  }
}

export async function searchLibraryPassages(
  {q, lang, limit = 6}: {q: string; lang?: string; limit?: number},
  client = getMirvakApiClient(),
): Promise<unknown[]> {
  const query = new URLSearchParams({q, limit: String(limit), ...(lang && {lang})})
  const path = `/api/v1/library/passages/search?${query}`
  return listOf((await client.getNoAuth<{passages?: unknown}>(path)).data?.passages)
}

/** Keys of the interest catalogue, as the backend keeps them. */
export async function getMyInterests(client = getMirvakApiClient()): Promise<string[]> {
  return (await client.get<{tags?: string[]}>('/api/v1/interests')).data?.tags ?? []
}

export async function putMyInterests(
  tags: string[],
  client = getMirvakApiClient(),
): Promise<string[]> {
  return (await client.put<{tags?: string[]}>('/api/v1/interests', {tags})).data?.tags ?? tags
}
