import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const runCardSheet = vi.hoisted(() => vi.fn())
vi.mock('./sheet', async importOriginal => ({...(await importOriginal<object>()), runCardSheet}))

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useCardSetup} = await import('./useCardSetup')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a card is given to nobody who came to the phone while its sheet was open', async () => {
  const {amina, karim} = sandbox.accounts
  const sheet = Promise.withResolvers<object>()
  runCardSheet.mockReturnValue(sheet.promise)
  const app = await openApp(amina, () => {
    useBackend()
    return useCardSetup()
  })
  const outcome = app.now()
  await vi.waitFor(() => expect(runCardSheet).toHaveBeenCalled())
  await act(() => signIn(karim))
  sheet.resolve({is: 'paid'})
  expect(await outcome).toEqual({is: 'cancelled'})
})
