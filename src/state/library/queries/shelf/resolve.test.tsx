/*
 * Tests how a bought file becomes a document in the reader, against a sandbox server that records
 * its requests and can be told to fail. `open` mounts the shelf and the document query together,
 * and clears the recorded requests before it sets the slug, so the counts belong to the opening
 * alone. Calls to 'purchases' show whether the cached shelf was enough, and calls to 'files' how
 * often a text was fetched. The tests share one sandbox, so its faults and requests are cleared
 * after each.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Static imports run before the other lines of a module. The app's own modules are imported here
 * instead, once the settings of the sandbox are in place.
 */
const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {shelfDocumentSlug} = await import('@/lib/library/shelf')
const {useLibraryDocumentQuery} = await import('../documents')
const {useShelfEntitlementsQuery} = await import('./purchases')
const {fetchShelfAssetText, resolveShelfDocument} = await import('./resolve')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

const OFFERED = 'order-9:light-presets-file-2'
const OF_LONG_AGO = 'order-22:port-letters-file'
const PDF = 'order-18:wind-map-file'

const asked = (part: string) =>
  sandbox.requests.filter(({path}) => path.startsWith(`/api/v1/library/${part}`))

/** Opens a bought thing in the reader, with the shelf seen before or not. */
async function open(id: string, {shelfSeen = false} = {}) {
  // The hook reads this variable at each render, so a new value takes effect with `app.redraw()`.
  let slug = ''
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {shelf: useShelfEntitlementsQuery(shelfSeen), text: useLibraryDocumentQuery(slug)}
  })
  if (shelfSeen) await app.find(({shelf}) => shelf.data)
  sandbox.requests.length = 0
  slug = shelfDocumentSlug(id)
  app.redraw()
  // `isFetched` is also true after a failure, so tests can look at `error` as well as `data`.
  return app.find(({text}) => (text.isFetched ? text : undefined))
}

test('a link that has run out is asked for once more, unseen', async () => {
  const before = await open(OFFERED, {shelfSeen: true})
  expect(before.data?.content_md).toMatch(/light/)
  // The link came from the cached shelf: no purchases were asked for, and the file just once.
  expect([asked('purchases'), asked('files')].map(({length}) => length)).toEqual([0, 1])
  expect(asked('files')[0].headers.authorization).toBeUndefined()
  closeApp()

  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useShelfEntitlementsQuery()
  })
  await app.find(({data}) => data)
  sandbox.library.linksRunOut()
  sandbox.requests.length = 0
  const document = await act(() => resolveShelfDocument(queryClient, OFFERED))
  expect(document.content_md).toBe(before.data?.content_md)
  // The cached link fails, the purchases are read anew, and the fresh link works: one list and two
  // files.
  expect([asked('purchases'), asked('files')].map(({length}) => length)).toEqual([1, 2])
})

test('what was bought long ago is found on a later page', async () => {
  const {data} = await open(OF_LONG_AGO, {shelfSeen: true})
  expect(data).toMatchObject({title: 'Letters from between the pages', id: OF_LONG_AGO})
  // The cached first page doesn't have it, so the search starts over without a cursor and finds it
  // on the second page.
  expect(asked('purchases')).toHaveLength(2)
})

test.each([
  ['gone', 'missing', 'This purchase is no longer available'],
  [PDF, 'not_readable', 'This file opens outside the reader'],
])('%s can not be read: %s', async (id, reason, message) => {
  expect((await open(id)).error).toMatchObject({reason, message})
  // The purchase and its kind are checked before anything is downloaded.
  expect(asked('files')).toEqual([])
})

test('a fresh link that fails and a file that is too large are told at once', async () => {
  sandbox.faults.next('/api/v1/library/files/*', {status: 403})
  const {error} = await open(OFFERED)
  expect(error).toMatchObject({reason: 'fetch_failed', message: 'Asset fetch failed (403)'})
  // Without a cached shelf the link was fresh already, so its failure is not followed by a second
  // try.
  expect(asked('purchases')).toHaveLength(1)
  closeApp()

  // Five letters 500,000 times are 2,500,000, above the limit of 2 × 1024 × 1024 = 2,097,152. A
  // new link would not help, so there is one request.
  sandbox.faults.next('/api/v1/library/files/*', {body: 'long '.repeat(500_000)})
  expect((await open(OFFERED, {shelfSeen: true})).error).toMatchObject({reason: 'too_large'})
  expect(asked('files')).toHaveLength(1)
})

test('an address of a seller is fetched over a safe line only', async () => {
  for (const address of ['http://files.example/a.txt', 'file:///etc/hosts', 'data:,a', 'a.txt']) {
    await expect(fetchShelfAssetText(address)).rejects.toMatchObject({reason: 'fetch_failed'})
  }
})
