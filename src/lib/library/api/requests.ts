/*
 * Turns calls about the library into requests and their answers into typed records. A call builds
 * its path, with ids escaped by place and empty filters removed by given, sends it through the
 * client and hands the envelope to unwrap or pageOf. The readers from types decide what counts as
 * a valid record, and lists fall back to empty ones. Nothing is kept between calls: the client is
 * the last parameter of each function, so a test can pass its own.
 */
import {flag, having, list, or, orNone, type Read, some} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {type ApiEnvelope, getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {
  type LibraryPage,
  type ProgressReport,
  readDocumentEntity,
  readDocumentTimestamp,
  readEntityDetail,
  readLibraryAuthor,
  readLibraryDocument,
  readLibraryQuote,
  readLibrarySelection,
  readLibraryTopic,
  readReadingProgress,
  type TopicDetail,
} from './types'

const PATH = '/api/v1/library'
/**
 * Ids go through idInPath, so "arts/old times?" becomes the single segment "arts%2Fold%20times%3F"
 * and its question mark starts no query.
 */
const place = (of: string, id: string) => `${PATH}/${of}/${idInPath(id)}`

/**
 * Leaving a filter out and giving it as 0, false or an empty string come to the same request.
 */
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
/**
 * The topic itself is part of the path, so only order and paging are left to choose.
 */
export type TopicOptions = Pick<DocumentFilters, 'sort' | 'cursor' | 'limit'>

/** Only values that say something; the order is that of the record. */
const given = (query: Record<string, string | number | boolean | undefined>) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value || null]))

/**
 * A value that can't be read as a list becomes an empty one, so callers can loop over the result
 * without a check.
 */
const listOf = <Item>(read: Read<Item>) => or(list(read), [])

/**
 * Looks for the items under the given field names in turn and takes the first that holds an array.
 * With "documents" and "data", an answer of {data: {data: [...]}} is read from the second name.
 * Cursor and hasMore come from the envelope, not from the data.
 */
function pageOf<Item>(
  reply: ApiEnvelope,
  read: Read<Item>,
  ...fields: string[]
): LibraryPage<Item> {
  // This throws for an answer that reports failure, so a failed request is never shown as an empty
  // page.
  const data = unwrap(reply)
  const found = isRecord(data) && fields.map(field => data[field]).find(Array.isArray)
  return {
    data: listOf(read)(found) ?? [],
    cursor: reply.cursor ?? null,
    hasMore: reply.hasMore ?? false,
  }
}

export async function getLibraryDocuments(
  {topic, author, type, audio, sort, cursor, limit}: DocumentFilters = {},
  client = getMirvakApiClient(),
) {
  // True is sent as "1", while false stays false and is then dropped by given. The order of the
  // names here is their order in the address.
  const query = given({topic, author, type, audio: audio && '1', sort, cursor, limit})
  const reply = await client.get(withQuery(`${PATH}/documents`, query))
  return pageOf(reply, readLibraryDocument, 'documents', 'data')
}

export async function getLibraryTopicDetail(
  slug: string,
  {sort, cursor, limit}: TopicOptions = {},
  client = getMirvakApiClient(),
): Promise<TopicDetail> {
  const reply = await client.get(withQuery(place('topics', slug), given({sort, cursor, limit})))
  const documents = pageOf(reply, readLibraryDocument, 'documents')
  // The topic's own fields lie beside the documents in the same data. Reading reply.data directly
  // relies on pageOf above having already thrown for a failed answer.
  const topic = some(readLibraryTopic)(reply.data) ?? {}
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
  // An importance of 0 is dropped by given and so asks for quotes without that filter.
  const path = withQuery(`${PATH}/quotes`, given({cursor, importance}))
  return pageOf(await client.get(path), readLibraryQuote, 'quotes', 'data')
}

export async function getLibraryBookmarks(cursor?: string, client = getMirvakApiClient()) {
  const path = withQuery(`${PATH}/bookmarks`, {cursor})
  return pageOf(await client.get(path), readLibraryDocument, 'bookmarks', 'data')
}

export async function getLibraryDocument(slug: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place('documents', slug)), readLibraryDocument)
}

export async function getLibraryAuthor(slug: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place('authors', slug)), readLibraryAuthor)
}

/**
 * Featured and search answers share this shape. Data that can't be read as a selection gives three
 * empty lists.
 */
const readSelection = or(readLibrarySelection, {documents: [], authors: [], topics: []})

export async function getLibraryFeatured(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/featured`), readSelection)
}

export async function searchLibrary(q: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(withQuery(`${PATH}/search`, {q})), readSelection)
}

export async function getDocumentEntities(slug: string, client = getMirvakApiClient()) {
  // The suffix is added after place has escaped the slug, so its slash still divides the path: "a
  // b" gives "/documents/a%20b/entities".
  const path = `${place('documents', slug)}/entities`
  return unwrap(await client.get(path), listOf(readDocumentEntity))
}

export async function getEntityDetail(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place('entities', id)), readEntityDetail)
}

export async function getDocumentTimestamps(slug: string, client = getMirvakApiClient()) {
  const path = `${place('documents', slug)}/timestamps`
  return unwrap(await client.get(path), listOf(readDocumentTimestamp))
}

export async function getDocumentQuotes(slug: string, client = getMirvakApiClient()) {
  const path = `${place('documents', slug)}/quotes`
  return unwrap(await client.get(path), listOf(readLibraryQuote))
}

export async function getDailyQuote(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/quotes/daily`), orNone(readLibraryQuote))
}

export async function getReadingProgress(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/progress`), listOf(readReadingProgress))
}

export async function saveReadingProgress(
  report: ProgressReport,
  client = getMirvakApiClient(),
): Promise<void> {
  // The result is dropped; unwrap is called so that an answer reporting failure rejects the
  // promise.
  unwrap(await client.post(`${PATH}/progress`, report))
}

export async function toggleLibraryBookmark(slug: string, client = getMirvakApiClient()) {
  // The slug travels in the body here, not in the path, and so isn't escaped.
  const body = {documentSlug: slug}
  return unwrap(await client.post(`${PATH}/bookmarks`, body), having({bookmarked: flag}))
}

export async function getFollowedAuthors(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/followed-authors`), listOf(readLibraryAuthor))
}

export async function toggleFollowAuthor(
  slug: string,
  client = getMirvakApiClient(),
): Promise<void> {
  // The path says everything, so no body is sent.
  unwrap(await client.post(`${place('authors', slug)}/follow`))
}
