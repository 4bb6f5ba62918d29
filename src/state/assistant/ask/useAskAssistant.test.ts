import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/** Waits for a word on whether the photo may be seen. */
const runListIt = vi.hoisted(() => vi.fn<() => Promise<boolean>>())
vi.mock('@/state/assistant/rooms/photos', () => ({runListIt, attachPhotoForAi: vi.fn()}))

const {closeApp, openApp, signIn} = await import('@/state/queries/testing')
const {changeAskIsland, getAskIsland} = await import('@/state/assistant/ask/island')
const {useAskAssistant} = await import('./useAskAssistant')

afterEach(closeApp)
afterAll(() => sandbox.close())

const PHOTO = 'https://pictures.test/lamp'

test.each([
  ['amina', {draft: 'A lamp', photo: PHOTO}],
  ['omar', {draft: '', photo: null}],
])('a photo that nobody may see goes back to its owner alone: %s', async (next, field) => {
  const app = await openApp(sandbox.accounts.amina, useAskAssistant)
  const {promise, resolve} = Promise.withResolvers<boolean>()
  runListIt.mockReturnValueOnce(promise)
  changeAskIsland({draft: 'A lamp', photo: PHOTO})
  const listed = app.now.listIt(PHOTO)
  expect(getAskIsland()).toMatchObject({draft: '', photo: null})
  if (next !== 'amina') await signIn(sandbox.accounts[next]!)
  resolve(false)
  await act(() => listed)
  expect(getAskIsland()).toMatchObject(field)
})
