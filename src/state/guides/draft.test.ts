import {beforeEach, expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'

const phone = vi.hoisted(() => ({files: new Set<string>()}))
vi.mock('@/platform/files', () => ({
  isFileThere: async (path: string) => phone.files.has(path),
  isOwnFile: () => true,
}))
vi.mock('@/platform/photos', () => ({dropImage: (path: string) => phone.files.delete(path)}))

const id = {path: 'file:///id.jpg'}
const licence = {path: 'file:///licence.jpg', url: 'https://papers.test/licence'}
beforeEach(() => {
  phone.files = new Set([id.path, licence.path])
})

/** The form as it is when the app starts anew. */
async function start() {
  vi.resetModules()
  const {currentAccount} = await import('@/state/session/current-account')
  currentAccount.set({did: 'did:plc:lea'} as SessionAccount)
  return import('./draft')
}

test('an application outlives the app with its photos, and none of them outlives it', async () => {
  const {draftOf, guideDraft} = await start()
  guideDraft.set(() => ({...draftOf(null), name: 'Léa', id, licence}))

  const next = await start()
  expect(next.guideDraft.get()).toMatchObject({name: 'Léa', id, licence})
  next.clearDraft()
  expect([...phone.files]).toEqual([])
  expect((await start()).guideDraft.get()).toBeUndefined()
})

test('a photo that the phone has cleared away is missing, unless it was handed in', async () => {
  const {draftOf, guideDraft} = await start()
  guideDraft.set(() => ({...draftOf(null), id, licence}))
  phone.files.clear()

  const next = await start()
  await vi.waitFor(() => expect(next.guideDraft.get()?.licence).toEqual({url: licence.url}))
  expect(next.missingIn(next.guideDraft.get()!)).toContain('id')
})
