import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import type {DraftOutcome} from '@/state/assistant/list-it'
import {createListingEditor, type Tools} from './editor-state'

i18n.loadAndActivate({locale: 'en', messages: {}})

const written = {title: 'A bowl', description: 'By hand.'}

/** A phone with as many photos as are asked for, one of which may be broken. */
function tools<More extends Partial<Tools>>(more = {} as More) {
  let taken = 0
  return {
    take: vi.fn(async (_source: string, limit: number) =>
      Array.from({length: limit}, () => ({uri: `photo-${++taken}`})),
    ),
    upload: vi.fn(async ({uri}: {uri: string}) => `https://media.test/${uri}`),
    draft: vi.fn(async (): Promise<DraftOutcome> => ({ok: true, draft: written})),
    complain: vi.fn(),
    ...more,
  }
}

const images = ['a', 'b', 'c', 'd']

test('photos fill the room that is left, and a press meanwhile adds none', async () => {
  const phone = tools()
  const {addPhotos, change, now} = createListingEditor()
  change({images})
  await Promise.all([addPhotos('gallery', phone), addPhotos('camera', phone)])
  expect(phone.take.mock.calls).toEqual([['gallery', 1]])
  expect(now.get().form.images).toHaveLength(5)
  await addPhotos('gallery', phone)
  expect(phone.take).toHaveBeenCalledTimes(1)
})

test('a photo that is lost is told, and the others stay in their order', async () => {
  const upload = async ({uri}: {uri: string}) => {
    if (uri === 'photo-2') throw new Error('lost')
    return uri
  }
  const phone = tools({upload})
  const {addPhotos, now} = createListingEditor()
  await addPhotos('gallery', phone)
  expect(now.get()).toMatchObject({
    form: {images: ['photo-1', 'photo-3', 'photo-4', 'photo-5']},
    uploading: [],
  })
  expect(phone.complain).toHaveBeenCalledOnce()
  expect(phone.draft).toHaveBeenCalledWith(
    ['photo-1', 'photo-3', 'photo-4', 'photo-5'],
    expect.any(Function),
  )

  const closed = tools({take: () => Promise.reject(new Error('no library'))})
  await createListingEditor().addPhotos('gallery', closed)
  expect(closed.complain).toHaveBeenCalledOnce()
})

test('the assistant fills what is still blank when it answers, and marks it until it is edited', async () => {
  const {addPhotos, change, show, now} = createListingEditor()
  show(['price', 'title'])
  const draft = async (_: string[], begin: () => void): Promise<DraftOutcome> => {
    // Until its owner has allowed that it sees the photos, nobody says that it writes.
    expect(now.get().isWriting).toBe(false)
    begin()
    expect(now.get().isWriting).toBe(true)
    change({description: 'My own words'})
    return {ok: true, draft: written}
  }
  await addPhotos('gallery', tools({draft}))
  expect(now.get()).toMatchObject({
    form: {title: 'A bowl', description: 'My own words', price: ''},
    problems: ['price'],
    written: {title: true},
    isWriting: false,
  })
  change({title: 'A blue bowl'})
  expect(now.get().written).toEqual({})
})

test.each<[DraftOutcome, string | undefined]>([
  [{ok: false, reason: 'failed'}, 'The assistant could not write from these photos.'],
  [{ok: false, reason: 'limit', limit: 'photo-size'}, 'This photo is too large to send.'],
  [{ok: false, reason: 'no-consent'}, undefined],
])('after %j it is not asked again', async (outcome, notice) => {
  const phone = tools({draft: vi.fn(async () => outcome)})
  const {addPhotos, removePhoto, now} = createListingEditor()
  await addPhotos('gallery', phone)
  expect(now.get().notice).toBe(notice)
  removePhoto(0)
  await addPhotos('gallery', phone)
  expect(phone.draft).toHaveBeenCalledOnce()
})

test('who has begun to write is not helped; who has left sends nothing more', async () => {
  const typing = createListingEditor()
  const upload = async ({uri}: {uri: string}) => {
    typing.change({title: 'Mine'})
    return uri
  }
  const phone = tools({upload})
  await typing.addPhotos('gallery', phone)
  expect(phone.draft).not.toHaveBeenCalled()

  const left = createListingEditor()
  const leave = left.open(tools())
  const late = tools({
    upload: vi.fn(async ({uri}: {uri: string}) => {
      leave()
      return uri
    }),
  })
  await left.addPhotos('gallery', late)
  expect([late.upload.mock.calls.length, late.draft.mock.calls.length]).toEqual([1, 0])
})

test('another photo becomes the cover, the rest keep their order', () => {
  const {change, makeCover, removePhoto, now} = createListingEditor()
  change({images})
  makeCover(2)
  expect(now.get().form.images).toEqual(['c', 'a', 'b', 'd'])
  removePhoto(0)
  expect(now.get().form.images).toEqual(['a', 'b', 'd'])
})
