/*
 * Runs the library's hooks against a sandbox server whose answers can be held, refused, lost or
 * stripped of a field. A test opens the app as one of the sandbox's accounts, waits until the
 * hooks show a certain state, and compares that with the requests the server has recorded. Between
 * tests the app is closed and the faults and requests are cleared, while the same sandbox runs on
 * until the end.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Must be set before the app's modules load, hence the dynamic imports below: static ones would be
// hoisted above this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {unsentOf} = await import('@/state/outbox/outbox')
const authors = await import('./authors')
const bookmarks = await import('./bookmarks')
const documents = await import('./documents')
const progress = await import('./progress')

const {amina, lea} = sandbox.accounts
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  // Emptied in place, so that each test counts its requests from zero.
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

const PATH = '/api/v1/library'
const posts = (path: string) =>
  sandbox.requests.filter(request => request.method === 'POST' && request.path === PATH + path)

const openReader = async (slug: string, person = lea) => {
  const app = await openApp(person, () => {
    useBackend()
    return {
      document: documents.useLibraryDocumentQuery(slug),
      saved: bookmarks.useLibraryBookmarksQuery(),
      save: bookmarks.useLibraryBookmarkMutation(),
      begun: progress.useReadingProgressQuery(),
      reading: progress.useReadingProgressMutation(),
    }
  })
  await app.find(({document, begun}) => document.data && begun.data)
  return app
}
type Reader = Awaited<ReturnType<typeof openReader>>

const read = (app: Reader, documentSlug: string, scrollPct: number, timeSpentSec = 5) =>
  act(async () => {
    app.now.reading.save({documentSlug, scrollPct, timeSpentSec})
    app.now.reading.flush()
  })

/**
 * Undefined while the list is loading as well as when it lacks the slug, so openReader waits for
 * the list first.
 */
const entryOf = ({begun}: Reader['now'], slug: string) =>
  begun.data?.find(({document_slug}) => document_slug === slug)

test('a text that is read for the first time is known at once, and stands in the list', async () => {
  const app = await openReader('kiln')
  expect(app.now.begun.data).toEqual([])
  await read(app, 'kiln', 0.4)
  await app.find(({document}) => document.data?.progress?.scroll_pct === 0.4)
  await app.find(now => entryOf(now, 'kiln')?.time_spent_sec === 5)

  // From then on the list knows it, and is not asked again.
  const lists = () =>
    sandbox.requests.filter(({path, method}) => path === `${PATH}/progress` && method === 'GET')
  const before = lists().length
  await read(app, 'kiln', 0.5, 7)
  // The 5 seconds of the first report and the 7 of this one add up to 12.
  await app.find(now => entryOf(now, 'kiln')?.time_spent_sec === 12)
  // The second report has to reach the server before the count of list requests below says
  // anything.
  await vi.waitFor(() => expect(posts('/progress')).toHaveLength(2))
  expect(lists()).toHaveLength(before)
})

test('a refused report takes its own change back; one without a network is kept', async () => {
  const app = await openReader('train', amina)
  const before = entryOf(app.now, 'train')
  const other = entryOf(app.now, 'late-light')
  sandbox.faults.next(`${PATH}/progress`, {status: 400, method: 'POST'})
  await read(app, 'train', 0.9)
  await app.find(({reading}) => reading.isError)
  // Compares by identity: the very entry from before must be back, not a new one with equal
  // values.
  await app.find(now => entryOf(now, 'train') === before)

  // Here no answer comes at all, unlike the 400 above: the report waits in the outbox, and the 0.7
  // stays on show.
  sandbox.faults.next(`${PATH}/progress`, {drop: true, method: 'POST'})
  await read(app, 'train', 0.7, 30)
  await vi.waitFor(() => expect(posts('/progress')).toHaveLength(2))
  await vi.waitFor(() => expect(unsentOf(amina.did, 'reading')).toHaveLength(1))
  expect(entryOf(app.now, 'train')?.scroll_pct).toBe(0.7)
  // The same object as at the start: neither the undoing nor the second report may touch the other
  // entries.
  expect(entryOf(app.now, 'late-light')).toBe(other)
})

test('after a lost answer, the next press saves all the same', async () => {
  const app = await openReader('goat')
  const isSaved = () => app.now.document.data?.isBookmarked
  // The server saves the bookmark but its answer never arrives, so the app sees a failure and
  // shows it as unsaved.
  sandbox.faults.next(`${PATH}/bookmarks`, {lose: true, method: 'POST'})
  const press = () => act(() => app.now.save.mutateAsync('goat').catch(() => {}))
  // The text that is read again tells how it really stands: the next press comes before it.
  const held = sandbox.faults.hold(`${PATH}/documents/goat`)
  await press()
  await vi.waitFor(() => expect(isSaved()).toBe(false))
  // The wish is true, but the server's first turn goes from saved to unsaved and answers false;
  // write() sees the difference and turns it once more.
  await press()
  held.letGo()
  expect(isSaved()).toBe(true)
  await app.find(({saved}) => saved.data?.pages[0].data.some(({slug}) => slug === 'goat'))
  await press()
  expect(isSaved()).toBe(false)
  await app.find(({saved}) => saved.data?.pages[0].data.length === 0)
})

test('an answer that doesn’t tell how it stands turns nothing round again', async () => {
  const app = await openReader('kiln')
  // Without the field, write() takes the wished value as the answer and stops after one post. The
  // fault covers further answers too, so a needless second turn would show in the count.
  sandbox.faults.next(`${PATH}/bookmarks`, {without: 'bookmarked', method: 'POST', times: 9})
  await act(() => app.now.save.mutateAsync('kiln'))
  expect([app.now.document.data?.isBookmarked, posts('/bookmarks').length]).toEqual([true, 1])
})

test('a text that is still on its way comes, whatever is pressed meanwhile', async () => {
  const held = sandbox.faults.hold(`${PATH}/documents/kiln`)
  const app = await openApp(lea, () => {
    useBackend()
    return {
      document: documents.useLibraryDocumentQuery('kiln'),
      save: bookmarks.useLibraryBookmarkMutation(),
    }
  })
  // Nothing is cached for this document yet, so the mutation must leave the running request alone:
  // cancelling it would leave the page without its text.
  await held.arrived
  await act(() => app.now.save.mutateAsync('kiln'))
  held.letGo()
  await app.find(({document}) => document.data?.content_md)
})

test('the listed document stands in for the whole one', async () => {
  // The empty slug keeps the document query disabled until the list has told one.
  let opened = ''
  const app = await openApp(lea, () => {
    useBackend()
    return {
      list: documents.useLibraryDocumentsQuery(),
      document: documents.useLibraryDocumentQuery(opened),
    }
  })
  const {slug, title} = await app.find(({list}) => list.data?.pages[0].data[0])
  // Held before the slug is opened, or the whole document could replace the placeholder before it
  // is looked at.
  const held = sandbox.faults.hold(`${PATH}/documents/${slug}`)
  opened = slug
  // React doesn't notice a change of a plain variable, so the hooks are run again to take up the
  // new slug.
  app.redraw()
  await held.arrived
  expect(app.now.document).toMatchObject({data: {title}, isPlaceholderData: true})
})

test('an author is followed and left, also before one knows whom one follows', async () => {
  // Holds only the query's own request: the mutation finds no list, asks for it a second time and
  // needs that answer to go on.
  const held = sandbox.faults.hold(`${PATH}/followed-authors`, {times: 1})
  const app = await openApp(amina, () => {
    useBackend()
    return {
      author: authors.useLibraryAuthorQuery('omar-tazi'),
      followed: authors.useFollowedAuthorsQuery(),
      follow: authors.useFollowAuthorMutation(),
    }
  })
  const slugs = ({followed}: typeof app.now) => followed.data?.map(({slug}) => slug)
  await held.arrived
  // The button still says "Follow", and she does already.
  await act(() => app.now.follow.mutateAsync('omar-tazi'))
  held.letGo()
  expect(await app.find(slugs)).toContain('omar-tazi')
  // The wish to follow and the server's state agree already; a post would have turned the follow
  // off.
  expect(posts('/authors/omar-tazi/follow')).toHaveLength(0)

  sandbox.faults.next(`${PATH}/authors/omar-tazi/follow`, {status: 400})
  const before = slugs(app.now)
  await act(() => app.now.follow.mutateAsync('omar-tazi').catch(() => {}))
  // Sorted on both sides, because show() puts an author at the front and the order may differ
  // after the refused change.
  await vi.waitFor(() => expect(slugs(app.now)?.toSorted()).toEqual(before?.toSorted()))
  await act(() => app.now.follow.mutateAsync('omar-tazi'))
  expect(slugs(app.now)).not.toContain('omar-tazi')
})
