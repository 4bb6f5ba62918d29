/*
 * Checks the library's read calls against a client whose get method is replaced by a spy, so no
 * request leaves the process. A test hands a reply or an error to answering, makes a call and
 * compares either the paths the spy recorded or the value that came back. The cases cover how
 * queries and path parts are written, what stands in for fields an answer lacks, and which
 * failures reach the caller. Each call to answering builds its own client, so no recorded path
 * passes from one test to the next.
 */
import {expect, test, vi} from 'vitest'
import {type ApiEnvelope, MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {getDigitalPurchases} from './purchases'
import * as calls from './requests'

/** A client that answers with this, and the paths that it was asked for. */
function answering(reply: Partial<ApiEnvelope> | Error) {
  const client = new MirvakApiClient('https://backend.example')
  const get = vi.spyOn(client, 'get')
  // An error makes get reject, while a partial envelope is completed with success: true, which a
  // reply can still override with success: false.
  if (reply instanceof Error) get.mockRejectedValue(reply)
  else get.mockResolvedValue({success: true, ...reply})
  // The paths are gathered when asked is called, not when the client is made, so it has to come
  // after the calls under test.
  return {client, asked: () => get.mock.calls.map(([path]) => path)}
}

test('only filters that say something are sent, and nothing leaves its place in a path', async () => {
  const {client, asked} = answering({data: {slug: 'kiln'}})
  await calls.getLibraryDocuments({}, client)
  // 0, false and the empty string count as not given, so this call asks for the same bare path as
  // the one before it.
  await calls.getLibraryDocuments({limit: 0, audio: false, topic: ''}, client)
  await calls.getLibraryDocuments({limit: 20, cursor: 'a&b', audio: true, topic: 'sea'}, client)
  await calls.getLibraryTopicDetail('arts/old times?', {sort: 'new'}, client)
  // The slash is escaped, so "../me" remains one segment below documents and can't climb to
  // another route.
  await calls.getLibraryDocument('../me', client)
  await calls.getDocumentQuotes('a b', client)
  await calls.getLibraryBookmarks('1=2&', client)
  expect(asked()).toEqual([
    '/api/v1/library/documents',
    '/api/v1/library/documents',
    '/api/v1/library/documents?topic=sea&audio=1&cursor=a%26b&limit=20',
    '/api/v1/library/topics/arts%2Fold%20times%3F?sort=new',
    '/api/v1/library/documents/..%2Fme',
    '/api/v1/library/documents/a%20b/quotes',
    '/api/v1/library/bookmarks?cursor=1%3D2%26',
  ])
})

test('pages are read under either name, and a poor answer is an empty page', async () => {
  const items = [{slug: 'kiln', title: 'The kiln'}]
  const pageOf = (reply: Partial<ApiEnvelope>) =>
    calls.getLibraryDocuments({}, answering(reply).client)
  // These two stand on the envelope beside data, which is where the page takes them from.
  const next = {cursor: 'c', hasMore: true}
  expect(await pageOf({data: {documents: items}, ...next})).toMatchObject({data: items, ...next})
  expect(await pageOf({data: {data: items}})).toMatchObject({data: items})
  const nothing = {data: [], cursor: null, hasMore: false}
  expect(await pageOf({data: {}})).toEqual(nothing)
  expect(await pageOf({})).toEqual(nothing)
  await expect(pageOf({success: false, error: {message: 'No'}})).rejects.toThrow('No')
  // The answer names no topic, so the slug that was asked for serves as both slug and name.
  const topic = await calls.getLibraryTopicDetail('sea', {}, answering({data: {}}).client)
  expect(topic).toEqual({
    topic: {slug: 'sea', name: 'sea', description: null, icon: null, document_count: 0},
    documents: nothing,
  })
})

test('a document tells how far one has read without naming itself again', async () => {
  // The progress here has neither document_id nor document_slug, which the reader for a list of
  // progress requires; inside a document both fall back to an empty string.
  const {client} = answering({data: {slug: 'kiln', progress: {scroll_pct: 0.4}}})
  const {progress} = await calls.getLibraryDocument('kiln', client)
  expect(progress).toMatchObject({scroll_pct: 0.4, is_completed: false})
})

test('purchases are read in both spellings; what lacks an id is none', async () => {
  const purchasesOf = (reply: Partial<ApiEnvelope> | Error) =>
    getDigitalPurchases(undefined, answering(reply).client)
  const camel = {downloadId: 7, orderId: 12, productTitle: '', maxDownloads: 3, purchasedAt: 'then'}
  const snake = {id: 7, order_id: 12, product_title: '', max_downloads: 3, created_at: 'then'}
  // Of four entries two remain: the third has no ids and null is no record. Neither makes the page
  // fail.
  const page = await purchasesOf({data: [camel, snake, {productTitle: 'No ids'}, null]})
  expect(page).toMatchObject({cursor: null, hasMore: false, supported: true})
  expect(page.items).toHaveLength(2)
  // Both spellings must give the same purchase in every field, with the numeric id 7 turned into
  // the string "7".
  expect(page.items[0]).toEqual(page.items[1])
  expect(page.items[0]).toMatchObject({
    downloadId: '7',
    orderId: '12',
    downloadCount: 0,
    maxDownloads: 3,
    downloadUrl: null,
    expiresAt: null,
    purchasedAt: 'then',
  })
  const inside = {purchases: [snake], cursor: 'inside', hasMore: true}
  expect(await purchasesOf({data: inside})).toMatchObject({cursor: 'inside', hasMore: true})
  // A cursor on the envelope wins over one inside data.
  expect(await purchasesOf({data: inside, cursor: 'outside'})).toMatchObject({cursor: 'outside'})
})

test('a backend without a shelf has an empty one; any other failure is one', async () => {
  const fail = (status: number) =>
    getDigitalPurchases(undefined, answering(new MirvakApiError('No', status)).client)
  expect(await fail(404)).toEqual({items: [], cursor: null, hasMore: false, supported: false})
  await expect(fail(500)).rejects.toMatchObject({status: 500})
})
