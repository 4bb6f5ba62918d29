/*
 * Runs `useSale` against a sandbox backend and changes the account while a picture is being
 * uploaded. The upload is held open, the second account signs in, and only then is the upload let
 * go. The sale must then end as cancelled, without a post and without a product.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('@/platform/photos', () => ({
  encodeImage: async (path: string) => ({path, mime: 'image/jpeg', size: 2, width: 4, height: 4}),
  dropImage: () => {},
}))
vi.mock('@/platform/files', async load => ({
  ...(await load<object>()),
  filePart: async () => new Blob(['picture'], {type: 'image/jpeg'}),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * These modules are imported only here because static imports would be evaluated before the
 * settings above are in place.
 */
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {newListing} = await import('@/state/composer/listing/listing')
const {createComposerState} = await import('@/state/composer/state')
const {write} = await import('@/state/composer/written')
const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useSale} = await import('./useSale')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('nothing of a sale reaches the shop of the account that comes next', async () => {
  const {amina, omar} = sandbox.accounts
  const app = await openApp(amina, () => {
    useBackend()
    return useSale('here')
  })
  const picture = {uri: 'a.jpg', width: 4, height: 4}
  // Two pictures, so that an upload is still due when the account has changed.
  const state = createComposerState({initImageUris: [picture, {...picture, uri: 'b.jpg'}]})
  const listing = {...newListing('product', 'MAD'), take: '9'}
  act(() => write('here', {state, title: 'Bowl', listing}))

  const upload = sandbox.faults.hold('*/products/upload-image')
  const send = vi.fn(async () => ['at://post'])
  // The rejection is turned into its name at once, so it is already handled while the test waits
  // for other things.
  const sale = app.now.sell(send, new AbortController().signal).catch(error => error.name)
  await upload.arrived
  await signIn(omar)
  await vi.waitFor(() => expect(getMirvakApiClient().isAuthenticated()).toBe(true))
  upload.letGo()
  expect(await sale).toBe('AbortError')
  expect(send).not.toHaveBeenCalled()
  const made = sandbox.requests.filter(one => one.method === 'POST' && /commerce/.test(one.path))
  // One upload, begun before the change, is all: the second picture and the product were not sent.
  expect(made.map(({path}) => path)).toEqual(['/api/v1/commerce/products/upload-image'])
})
