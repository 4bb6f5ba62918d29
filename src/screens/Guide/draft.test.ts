/*
 * Checks that a half-filled application survives a restart of the app, acted out by dropping the
 * loaded modules and importing them again.
 */
import {expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'

/** The form as it is when the app starts anew. */
async function start() {
  // Without this the import would return the cached module, and the draft would seem to survive
  // just by staying in memory.
  vi.resetModules()
  const {currentAccount} = await import('@/state/session/current-account')
  currentAccount.set({did: 'did:plc:lea'} as SessionAccount)
  return import('./draft')
}

test('an application outlives the app, without the photos that only the phone has', async () => {
  const {draftOf, guideDraft} = await start()
  const licence = {path: 'file:///licence.jpg', url: 'https://papers.test/licence'}
  guideDraft.set(() => ({...draftOf(null), name: 'Léa', id: {path: 'file:///id.jpg'}, licence}))

  const next = await start()
  // The licence has a url and comes back with it; id had only a path on the phone and counts as
  // missing again.
  expect(next.guideDraft.get()).toMatchObject({name: 'Léa', licence: {url: licence.url}})
  expect(next.missingIn(next.guideDraft.get()!)).toContain('id')
  next.clearDraft()
  expect((await start()).guideDraft.get()).toBeUndefined()
})
