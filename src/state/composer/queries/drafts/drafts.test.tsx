/*
 * Runs the draft hooks against a sandbox server, with the disk, the photo reader and the film
 * shrinker replaced by fakes that the tests steer. Nearly all tests write at one composer place,
 * AT: begin fills it, save turns it into a draft, and reopen empties it and loads the draft back.
 * What comes out is checked in three spots: the composer's thread, the records on the server and
 * the files on the fake disk. Faults on the sandbox lose, drop, hold or replace answers, so that
 * unsure saves can be played through.
 */
import {i18n} from '@lingui/core'
import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Draft} from '@/atproto/lexicon/draft'
import {RichText} from '@/atproto/rich-text/rich-text'
import {startSandbox} from '../../../../../sandbox/server'

vi.mock('@/platform/kept-files', () => import('@/state/composer/drafts/media/testing'))
/**
 * Vitest lifts vi.mock above the imports, so a plain constant would not be ready for the factory.
 * An object lets a test flip the flag later.
 */
const photos = vi.hoisted(() => ({unreadable: false}))
vi.mock('@/platform/photos', async () => ({
  ...(await import('@/platform/photos.web')),
  async readImage(path: string) {
    if (photos.unreadable) throw new Error('No memory')
    // Every picture reads as 40 by 30, while picture() below says 4 by 3, so a restored size of 40
    // shows that the file was read again.
    return {path, mime: 'image/png', size: 9, width: 40, height: 30}
  },
}))
const films = vi.hoisted(() => ({shrink: async (uri: string) => `${uri}.small`}))
vi.mock('@/platform/video-files', async () => ({
  ...(await import('@/platform/video-files.web')),
  copyToCache: async (_: string, name: string) => `file:///cache/${name}`,
  measureVideo: async () => ({extension: 'mp4', size: 9, width: 9, height: 16, duration: 1000}),
  firstFrame: async () => ({path: 'frame.jpg', width: 9, height: 16}),
  // Looks shrink up at each call, so a test can swap it. afterEach does not put it back: a film
  // test sets its own.
  shrinkVideo: (uri: string) => films.shrink(uri),
}))

/**
 * Port 0 lets the system pick a free port. The app's modules are imported dynamically below
 * because static imports would run before the settings are in place.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {disk} = await import('@/state/composer/drafts/media/testing')
const {clearMediaCache} = await import('@/state/composer/drafts/media/store')
const {openDraft} = await import('@/state/composer/drafts/open')
const {startFilm, changePost} = await import('@/state/composer/films')
const {filmOf} = await import('@/state/composer/readiness')
const {createComposerState, composerReducer} = await import('@/state/composer/state')
const {forget, getWritten, write} = await import('@/state/composer/written')
const {postJob} = await import('@/state/composer/unsent')
const {dropUnsent, keepForLater, unsentOf} = await import('@/state/outbox/outbox')
const {useAgent} = await import('@/state/session')
const {openApp, closeApp} = await import('@/state/queries/testing')
const {useCleanupPublishedDraftMutation, useDeleteDraftMutation} = await import('./mutations')
const {useDraftsQuery} = await import('./query')
const {stopSaving, useSaveWritten} = await import('./save-written')

i18n.loadAndActivate({locale: 'en', messages: {}})

function useDrafts() {
  const query = useDraftsQuery()
  return {
    agent: useAgent(),
    query,
    drafts: query.data?.pages.flatMap(page => page.drafts),
    saveWritten: useSaveWritten().saveWritten,
    remove: useDeleteDraftMutation().mutateAsync,
    cleanUp: useCleanupPublishedDraftMutation().mutateAsync,
  }
}

const {amina, youssef} = sandbox.accounts
const AT = 'new test'
let app: Awaited<ReturnType<typeof openApp<ReturnType<typeof useDrafts>>>>
const metric = vi.fn()

const open = async (person = youssef) => {
  app = await openApp(person, useDrafts)
  // An empty list is truthy as well, so an account without drafts gets past this wait.
  await app.find(({drafts}) => drafts)
}
beforeEach(() => {
  disk.files.clear()
  disk.room = Number.POSITIVE_INFINITY
  clearMediaCache()
  metric.mockClear()
})
afterEach(async () => {
  // Only the drafts of youssef are cleared away. Those of amina come with the sandbox, and the
  // tests look them up by their shape.
  const own = app.now.agent.did === youssef.did ? await drafts() : []
  for (const {id, draft} of own) await app.now.remove({draftId: id, draft})
  forget(AT)
  sandbox.faults.clear()
  // Comes last, since removing the drafts above needs the mounted hooks.
  closeApp()
})
afterAll(() => sandbox.close())

const picture = (name: string) => ({uri: `file:///${name}.jpg`, width: 4, height: 3, altText: name})
const PHOTOS = {initText: 'Two photos', initImageUris: [picture('boat'), picture('quay')]}

const begin = (beginning: Parameters<typeof createComposerState>[0] = PHOTOS, rest = {}) =>
  write(AT, {state: createComposerState(beginning), ...rest})
const save = () => act(() => app.now.saveWritten(AT))
/**
 * Reads the place anew on each call, because a change puts a new state there; a thread taken
 * earlier would be out of date.
 */
const thread = () => getWritten(AT)!.state.thread
const reopen = async (id: string) => {
  // A save makes the list stale, so this waits for the refetch to end; otherwise the summary could
  // be the one from before the save.
  const summary = await app.find(({drafts, query}) =>
    query.isFetching ? undefined : drafts?.find(one => one.id === id),
  )
  // Starts from an empty composer, so whatever shows up afterwards came from the draft and not
  // from what was written before.
  forget(AT)
  begin({})
  await openDraft(AT, summary, {agent: app.now.agent, metric})
  return summary
}
/**
 * Asks the server itself rather than the query's cache, so it shows what was really recorded.
 */
const drafts = async () => (await app.now.agent.call('app.zudi.draft.getDrafts', {})).data.drafts

test('pictures come back with their words and sizes, and are copied once', async () => {
  await open()
  begin()
  const id = await save()
  // A copy, because the fake disk goes on changing the same map. Its values are the paths that the
  // files were copied from.
  const kept = new Map(disk.files)
  expect([...kept.values()]).toEqual(['file:///boat.jpg', 'file:///quay.jpg'])

  const {meta} = await reopen(id)
  expect(meta).toMatchObject({isOriginatingDevice: true, mediaCount: 2, hasMissingMedia: false})
  const {media} = thread().posts[0]!.embed
  expect(media).toMatchObject({
    images: [{alt: 'boat', source: {width: 40, height: 30, mime: 'image/png'}}, {alt: 'quay'}],
  })
  expect(await save()).toBe(id)
  // Neither names nor sources changed: the second save found both files by their old names and
  // skipped them.
  expect(disk.files).toEqual(kept)
  expect(await drafts()).toHaveLength(1)
})

test('a picture that was cropped since is kept anew, and one taken out is deleted', async () => {
  await open()
  begin()
  await reopen(await save())
  const {media} = thread().posts[0]!.embed
  const [boat, quay] = media?.type === 'images' ? media.images : []
  const postId = thread().posts[0]!.id
  const transformed = {path: 'file:///cropped.jpg', width: 2, height: 2}
  // The crop gets a new file name in the record. Under the old one, the save would find a file
  // already there and keep the uncropped picture.
  changePost({at: AT, postId}, {type: 'embed_update_image', image: {...boat!, transformed}})
  changePost({at: AT, postId}, {type: 'embed_remove_image', image: quay!})
  await save()
  // Both old names were in the opened draft and are missing from the new record, so the save
  // deletes boat and quay and leaves one file.
  expect([...disk.files.values()]).toEqual(['file:///cropped.jpg'])
})

test('a save that fails half-way goes on with the same draft', async () => {
  await open()
  begin()
  // The record is written before the files, so the draft exists although a picture fails. The next
  // save has to update it, not create a second one.
  disk.room = 1
  await expect(save()).rejects.toThrow('The words are kept, but not every picture')
  disk.room = 4
  await save()
  const [only, ...others] = await drafts()
  expect(others).toEqual([])
  expect(only!.draft.posts[0]!.embedImages).toHaveLength(2)
  expect([...disk.files.values()]).toEqual(['file:///boat.jpg', 'file:///quay.jpg'])
})

test.each(['there and then', 'with the next try'])(
  'a draft whose answer was lost is found %s',
  async when => {
    await open()
    begin()
    // The server carries the request out, but its answer never arrives. The save must then look
    // for the draft itself.
    sandbox.faults.next('app.zudi.draft.createDraft', {lose: true})
    if (when === 'with the next try') {
      // Looking for the draft fails too, so the first save has to give up and leave the search to
      // the next.
      sandbox.faults.next('app.zudi.draft.getDrafts', {drop: true, times: 9})
      await expect(save()).rejects.toThrow()
      sandbox.faults.clear()
      // The words change between the tries, so the draft can't be recognised by its text, and the
      // new text must still reach it.
      const richtext = new RichText({text: 'Two photos of boats'})
      changePost({at: AT, postId: thread().posts[0]!.id}, {type: 'update_richtext', richtext})
    }
    const id = await save()
    const kept = await drafts()
    expect(kept.map(draft => draft.id)).toEqual([id])
    expect(kept[0]!.draft.posts[0]!.text).toBe(thread().posts[0]!.richtext.text)
    expect(disk.files.size).toBe(2)
  },
)

test('what is written on survives its draft, which was deleted meanwhile', async () => {
  await open()
  begin()
  const id = await save()
  const {draft} = await reopen(id)
  await act(() => app.now.remove({draftId: id, draft}))
  // The composer still shows both pictures, so deleting the draft passes over their files.
  expect(disk.files.size).toBe(2)
  const next = await save()
  expect((await drafts()).map(one => one.id)).toEqual([next])
  expect([...disk.files.values()]).toEqual(['file:///boat.jpg', 'file:///quay.jpg'])
})

test('a post that waits to be sent keeps the pictures of its draft, which was deleted or changed', async () => {
  await open()
  begin()
  const id = await save()
  const {draft} = await reopen(id)
  // The waiting post is made while both pictures are in the thread, so it needs both files,
  // whatever happens to the draft.
  const waiting = postJob(getWritten(AT)!, {from: {writtenAt: AT}})
  keepForLater(youssef.did, waiting)
  const {media} = thread().posts[0]!.embed
  const image = media?.type === 'images' && media.images[0]
  const postAction = {type: 'embed_remove_image', image: image || undefined!} as const
  changePost({at: AT, postId: thread().posts[0]!.id}, postAction)
  await save()
  // The first picture has left the record and would be deleted as an orphan, but the waiting post
  // still shows it.
  expect(disk.files.size).toBe(2)
  // With the place forgotten, the waiting post alone holds the files when the draft goes.
  forget(AT)
  await act(() => app.now.remove({draftId: id, draft}))
  expect(disk.files.size).toBe(2)
  // afterEach does not empty the outbox, and a post left there would go on holding its files.
  for (const {id} of unsentOf(youssef.did, 'post')) dropUnsent(youssef.did, id)
})

test('a picture that can not be read just now stays in its draft', async () => {
  await open()
  begin()
  const id = await save()
  photos.unreadable = true
  await reopen(id)
  photos.unreadable = false
  expect(thread().posts[0]!.embed.media).toBeUndefined()
  // The composer lacks the pictures, so updating the old draft would strip them from it. The save
  // creates a new draft instead, and the two files stay with the first.
  expect(await save()).not.toBe(id)
  expect(disk.files.size).toBe(2)
})

test('a draft of another phone shows what is missing, and stays as it is', async () => {
  await open(amina)
  const threeMornings = app.now.drafts!.find(({posts}) => posts.length === 3)
  expect(threeMornings!.meta).toMatchObject({
    isOriginatingDevice: false,
    hasMissingMedia: true,
    postCount: 3,
    replyCount: 2,
    mediaCount: 3,
  })
  // The files lie on another device, so the three posts open without media; saving must make a new
  // draft and leave this record alone.
  await reopen(threeMornings!.id)
  expect(thread().posts.map(({embed}) => embed.media)).toEqual([undefined, undefined, undefined])
  expect(await save()).not.toBe(threeMornings!.id)
  expect((await drafts()).find(({id}) => id === threeMornings!.id)!.draft).toEqual(
    threeMornings!.draft,
  )
})

test('a GIF, a quote and who may answer come back', async () => {
  await open(amina)
  const before = app.now.drafts!.find(({posts}) => posts[0]!.gif)!
  expect(before.posts[0]!.gif).toMatchObject({width: 480, height: 360, alt: 'A cat in the sun'})
  await reopen(before.id)
  const {embed} = thread().posts[0]!
  expect(embed.media).toMatchObject({gif: {title: 'cat sits in the sun'}, alt: 'A cat in the sun'})
  const {state} = getWritten(AT)!
  const limited = composerReducer(state, {
    type: 'update_threadgate',
    threadgate: [{type: 'nobody'}],
  })
  // The reducer returns a new state and does not store it, so it has to be written back before the
  // save.
  write(AT, {state: limited})
  await save()
  const {draft} = (await drafts()).find(({id}) => id === before.id)!
  // "Nobody" is recorded as an empty list.
  expect(draft.threadgateAllow).toEqual([])
  expect(draft.posts[0]!.embedRecords![0]!.record).toEqual(
    before.draft.posts[0]!.embedRecords![0]!.record,
  )
  // The GIF's width travels in its address: the 480 read above is still there after opening and
  // saving.
  expect(new URL(draft.posts[0]!.embedExternals![0]!.uri).searchParams.get('ww')).toBe('480')
})

test('title and sound stand in their own places again, and go with the draft', async () => {
  await open()
  begin({initText: 'Three chairs'}, {title: 'Sale ', options: {soundId: 'waves'}})
  const id = await save()
  const [saved] = await drafts()
  // The record has no separate title: "Sale " is trimmed and put on a line before the text.
  // Opening the draft parts them again.
  expect(saved!.draft.posts[0]!.text).toBe('Sale\nThree chairs')
  await reopen(id)
  expect(getWritten(AT)).toMatchObject({title: 'Sale', options: {soundId: 'waves'}})
  expect(thread().posts[0]!.richtext.text).toBe('Three chairs')
  await act(() => app.now.cleanUp({draftId: id}))
  expect(await drafts()).toEqual([])
  expect(Object.keys(localStorage).join()).not.toContain(id)
})

test('a film is kept once it is small, and comes back with words and captions', async () => {
  await open()
  begin({initText: 'A film'})
  const place = {at: AT, postId: thread().posts[0]!.id}
  const asset = {uri: 'file:///sea.mp4', mimeType: 'video/mp4', width: 9, height: 16}
  // Replaced once shrinking begins. Called earlier, it would do nothing and the save would wait
  // on; the round trip to the server below gives the film time to get there.
  let finish = () => {}
  films.shrink = uri => new Promise(resolve => (finish = () => resolve(`${uri}.small`)))
  const signal = startFilm(place, asset, app.now.agent)
  const file = {name: 'a.vtt', text: 'WEBVTT'}
  changePost(place, {
    type: 'embed_update_video',
    videoAction: {type: 'update_captions', updater: () => [{lang: 'fr', file}], signal},
  })
  const saving = save()
  expect(await drafts()).toEqual([])
  finish()
  const id = await saving
  expect([...disk.files.values()]).toEqual(['file:///sea.mp4.small'])

  // Opening the draft shrinks the film again, and the earlier fake would leave the next save
  // waiting for finish.
  films.shrink = async uri => `${uri}.small`
  await reopen(id)
  const film = filmOf(thread().posts[0]!)!
  expect(film.captions).toMatchObject([{lang: 'fr', file: {text: 'WEBVTT'}}])
  expect(film.asset!.uri).toContain(thread().posts[0]!.id)
  expect(metric).toHaveBeenCalledWith('draft:load', expect.objectContaining({hasVideo: true}))
  await save()
  expect(disk.files.size).toBe(1)
  // The reopened film was kept under a new name and the first file deleted, so one remains, made
  // from the draft's copy and no longer from sea.mp4.
  expect([...disk.files.values()][0]).toMatch(/draft-video-.*small$/)
})

test('whoever does not wait for a film writes on, and nothing is kept', async () => {
  await open()
  begin({initText: 'A film'})
  // Never settles, so only stopSaving can end this save.
  films.shrink = () => new Promise(() => {})
  const asset = {uri: 'file:///sea.mp4', mimeType: 'video/mp4', width: 9, height: 16}
  startFilm({at: AT, postId: thread().posts[0]!.id}, asset, app.now.agent)
  const saving = save()
  stopSaving(AT)
  await expect(saving).rejects.toMatchObject({message: ''})
  expect(await drafts()).toEqual([])
})

test('whoever does not wait for the network writes on, and has one draft in the end', async () => {
  await open()
  begin()
  const held = sandbox.faults.hold('app.zudi.draft.createDraft')
  const saving = save()
  await held.arrived
  stopSaving(AT)
  await expect(saving).rejects.toMatchObject({message: ''})
  // The server finishes the held request after the composer stopped waiting. The next save has to
  // find that draft rather than add a second.
  held.letGo()
  const id = await save()
  expect((await drafts()).map(draft => draft.id)).toEqual([id])
})

test('a film stays in its draft when nobody knows whether the changes were saved', async () => {
  await open()
  begin({initText: 'A film'})
  films.shrink = async uri => `${uri}.small`
  const asset = {uri: 'file:///sea.mp4', mimeType: 'video/mp4', width: 9, height: 16}
  startFilm({at: AT, postId: thread().posts[0]!.id}, asset, app.now.agent)
  await reopen(await save())
  // The update reaches the server but its answer is lost, so the record may name the new film or
  // the old one. The failed save keeps the new file and deletes nothing.
  sandbox.faults.next('app.zudi.draft.updateDraft', {lose: true})
  await expect(save()).rejects.toThrow()
  const [only] = await drafts()
  expect([...disk.files.keys()]).toContain(
    encodeURIComponent(only!.draft.posts[0]!.embedVideos![0]!.localRef.path),
  )
  // With an answer, the save is sure of the record and can delete the outdated film.
  await save()
  expect(disk.files.size).toBe(1)
})

test('a draft that opens late takes the place of nothing that was written since', async () => {
  await open()
  begin()
  const id = await save()
  const summary = await app.find(({drafts}) => drafts?.find(one => one.id === id))
  forget(AT)
  begin({})
  // Not awaited, so that the next line writes at the place while the draft is still loading;
  // reopen would wait for the end.
  const opening = openDraft(AT, summary, {agent: app.now.agent, metric})
  begin({initText: 'Meanwhile'})
  await opening
  expect(thread().posts[0]!.richtext.text).toBe('Meanwhile')
})

test('a film that can not be made smaller is not left out in silence', async () => {
  await open()
  begin({initText: 'A film'})
  films.shrink = () => Promise.reject(new Error('No codec'))
  const asset = {uri: 'file:///sea.mp4', mimeType: 'video/mp4', width: 9, height: 16}
  startFilm({at: AT, postId: thread().posts[0]!.id}, asset, app.now.agent)
  await expect(save()).rejects.toThrow('The video can’t be kept in a draft')
  expect(await drafts()).toEqual([])
})

test('deleting a draft that names other files leaves them alone', async () => {
  await open()
  begin()
  await save()
  // Deleting goes by the names in the record. These three match no kept picture, so both files of
  // the first draft must remain.
  const paths = ['..', '', 'image:../..']
  const draft: Draft = {
    posts: [{text: 'Odd', embedImages: paths.map(path => ({localRef: {path}}))}],
  }
  const {data} = await app.now.agent.call('app.zudi.draft.createDraft', {draft})
  await act(() => app.now.remove({draftId: data.id, draft}))
  expect(disk.files.size).toBe(2)
  expect(await drafts()).toHaveLength(1)
})

test('an account with too many drafts is told to delete one', async () => {
  await open()
  begin()
  sandbox.faults.next('app.zudi.draft.createDraft', {
    status: 400,
    body: {error: 'DraftLimitReached', message: 'Too many drafts'},
  })
  await expect(save()).rejects.toMatchObject({isLimit: true, message: /Delete one first/})
})

test('a draft whose answer was lost is found once the app has started anew', async () => {
  await open()
  begin()
  sandbox.faults.next('app.zudi.draft.createDraft', {lose: true})
  sandbox.faults.next('app.zudi.draft.getDrafts', {drop: true, times: 9})
  await expect(save()).rejects.toThrow()
  sandbox.faults.clear()
  const postId = thread().posts[0]!.id
  // Fresh modules stand for a restart: what links the post to its draft must outlast the memory of
  // write-draft.
  vi.resetModules()
  const {writeDraft} = await import('./write-draft')
  // The text differs from the lost draft's, so the post's id has to lead to it; the result is one
  // draft with the new words.
  const id = await writeDraft(app.now.agent, {posts: [{text: 'Two photos of boats'}]}, {postId})
  expect((await drafts()).map(({id, draft}) => [id, draft.posts[0]!.text])).toEqual([
    [id, 'Two photos of boats'],
  ])
})
