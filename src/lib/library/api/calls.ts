/*
 * Wraps each library endpoint of the backend in one function that builds the path, sends the
 * request and brings the reply into a steady shape. Lists fall back to empty ones, so callers can
 * loop without checking, while single items are handed on as `unwrap` gives them. Paged lists go
 * through `pageOf`, which adds the cursor for the next call. Each function takes the client as its
 * last argument, so another one can be passed in.
 */
import {type ApiEnvelope, getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {isRecord} from '@/lib/api/mirvak/wire'
import type {
  DocumentEntity,
  DocumentTimestamp,
  EntityDetail,
  LibraryAuthor,
  LibraryDocument,
  LibraryPage,
  LibraryQuote,
  LibrarySelection,
  ProgressReport,
  ReadingProgress,
  TopicDetail,
} from './types'

const PATH = '/api/v1/library'
/**
 * The id is encoded so that it stays one segment of the path: "a/b" becomes "a%2Fb".
 */
const place = (of: string, id: string) => `${PATH}/${of}/${encodeURIComponent(id)}`

export interface DocumentFilters {
  topic?: string
  author?: string
  type?: string
  /** Only what can be heard. */
  audio?: boolean
  sort?: DocumentSort
  cursor?: string
  limit?: number
}

export type DocumentSort = 'new' | 'popular'
export type TopicOptions = Pick<DocumentFilters, 'sort' | 'cursor' | 'limit'>

/** Only values that say something; the order is that of the record. */
const given = (query: Record<string, string | number | boolean | undefined>) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value || null]))

/**
 * Checks only that the value is an array. The type of the entries is taken on trust, so a
 * malformed entry reaches the caller.
 */
const listOf = <Item>(value: unknown) => (Array.isArray(value) ? (value as Item[]) : [])

/**
 * The list may stand under different names, so `fields` are tried in order and the first that
 * holds an array wins. The cursor and `hasMore` are read from the envelope around the data, not
 * from the data.
 */
function pageOf<Item>(reply: ApiEnvelope, ...fields: string[]): LibraryPage<Item> {
  const data = unwrap(reply)
  // `found` is false when the data is no record and undefined when no field fits; `listOf` turns
  // both into an empty list.
  const found = isRecord(data) && fields.map(field => data[field]).find(Array.isArray)
  return {
    data: listOf(found),
    cursor: reply.cursor ?? null,
    hasMore: reply.hasMore ?? false,
  }
}

export async function getLibraryDocuments(
  {topic, author, type, audio, sort, cursor, limit}: DocumentFilters = {},
  client = getMirvakApiClient(),
) {
  // `audio: true` becomes "1". False, an empty text and a limit of 0 all end as null, just like a
  // filter that wasn't given.
  const query = given({topic, author, type, audio: audio && '1', sort, cursor, limit})
  return pageOf<LibraryDocument>(
    await client.get(withQuery(`${PATH}/documents`, query)),
    ...['documents', 'data'],
  )
}

export async function getLibraryTopicDetail(
  slug: string,
  {sort, cursor, limit}: TopicOptions = {},
  client = getMirvakApiClient(),
): Promise<TopicDetail> {
  const reply = await client.get<Partial<TopicDetail['topic']>>(
    withQuery(place('topics', slug), given({sort, cursor, limit})),
  )
  // The topic's own fields and its documents lie side by side in the same data, so one reply is
  // read twice: here for the list, below for the topic.
  const documents = pageOf<LibraryDocument>(reply, 'documents')
  // Every field has a fallback, so a topic with no details still shows: its slug serves as the
  // name, and its count is 0.
  const topic = reply.data ?? {}
  return {
    topic: {
      slug: topic.slug ?? slug,
      name: topic.name ?? slug,
      description: topic.description ?? null,
      icon: topic.icon ?? null,
      document_count: topic.document_count ?? 0,
    },
    documents,
  }
}

export async function getLibraryQuotes(
  cursor?: string,
  importance?: number,
  client = getMirvakApiClient(),
) {
  // Since `given` nulls whatever is falsy, an importance of 0 means the same as none.
  const path = withQuery(`${PATH}/quotes`, given({cursor, importance}))
  return pageOf<LibraryQuote>(await client.get(path), 'quotes', 'data')
}

export async function getLibraryBookmarks(cursor?: string, client = getMirvakApiClient()) {
  const path = withQuery(`${PATH}/bookmarks`, {cursor})
  return pageOf<LibraryDocument>(await client.get(path), 'bookmarks', 'data')
}

export async function getLibraryDocument(slug: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<LibraryDocument>(place('documents', slug)))
}

export async function getLibraryAuthor(slug: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<LibraryAuthor>(place('authors', slug)))
}

/**
 * Shared by the featured page and the search, which answer with the same three lists. Each list
 * falls back separately, and null data gives three empty ones.
 */
function selectionOf(reply: ApiEnvelope<Partial<LibrarySelection> | null>): LibrarySelection {
  const data = unwrap(reply)
  return {
    documents: listOf(data?.documents),
    authors: listOf(data?.authors),
    topics: listOf(data?.topics),
  }
}

export async function getLibraryFeatured(client = getMirvakApiClient()) {
  return selectionOf(await client.get(`${PATH}/featured`))
}

export async function searchLibrary(q: string, client = getMirvakApiClient()) {
  return selectionOf(await client.get(withQuery(`${PATH}/search`, {q})))
}

export async function getDocumentEntities(slug: string, client = getMirvakApiClient()) {
  const path = `${place('documents', slug)}/entities`
  // Here the data is itself the list, without a field name or paging, so `listOf` is enough and
  // `pageOf` would find nothing.
  return listOf<DocumentEntity>(unwrap(await client.get(path)))
}

export async function getEntityDetail(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<EntityDetail>(place('entities', id)))
}

export async function getDocumentTimestamps(slug: string, client = getMirvakApiClient()) {
  const path = `${place('documents', slug)}/timestamps`
  return listOf<DocumentTimestamp>(unwrap(await client.get(path)))
}

export async function getDocumentQuotes(slug: string, client = getMirvakApiClient()) {
  const path = `${place('documents', slug)}/quotes`
  return listOf<LibraryQuote>(unwrap(await client.get(path)))
}

export async function getDailyQuote(client = getMirvakApiClient()) {
  // A day without a quote is always null to callers, even if the reply leaves the data out.
  return unwrap(await client.get<LibraryQuote | null>(`${PATH}/quotes/daily`)) ?? null
}

export async function getReadingProgress(client = getMirvakApiClient()) {
  return listOf<ReadingProgress>(unwrap(await client.get(`${PATH}/progress`)))
}

export async function saveReadingProgress(
  report: ProgressReport,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${PATH}/progress`, report))
}

/**
 * The body names the document but not the wanted state, so only `bookmarked` in the reply tells
 * which way it went. Sending it again isn't harmless if the backend flips the state each time.
 */
export async function toggleLibraryBookmark(slug: string, client = getMirvakApiClient()) {
  const body = {documentSlug: slug}
  return unwrap(await client.post<{bookmarked: boolean}>(`${PATH}/bookmarks`, body))
}

export async function getFollowedAuthors(client = getMirvakApiClient()) {
  return listOf<LibraryAuthor>(unwrap(await client.get(`${PATH}/followed-authors`)))
}

/**
 * Unlike the bookmark call, this one returns nothing, so a caller that needs the new state has to
 * load it, for example with `getFollowedAuthors`.
 */
export async function toggleFollowAuthor(
  slug: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${place('authors', slug)}/follow`))
}
