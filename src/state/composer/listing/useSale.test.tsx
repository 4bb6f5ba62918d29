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

const {isNetworkError} = await import('@/lib/errors/kinds')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {listServices} = await import('@/lib/bookings/api/services/services')
const {newListing} = await import('@/lib/composer/listing/listing')
const {useAgent} = await import('@/state/session')
const {write: persist} = await import('@/state/persisted')
const {isSellerRole} = await import('@/state/shell/preferences/launch')
const {createComposerState} = await import('@/state/composer/state')
const {write} = await import('@/state/composer/written')
const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useSale} = await import('./useSale')

const telling = {tellPosted: vi.fn(), tellUnfinished: vi.fn()}

afterEach(closeApp)
afterAll(() => sandbox.close())

const picture = {uri: 'a.jpg', width: 4, height: 4}
const pictures = () => createComposerState({initImageUris: [picture, {...picture, uri: 'b.jpg'}]})

test('a network that goes while the photos do costs the shop none of them', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useSale('here', telling)
  })
  const listing = {...newListing('product', 'MAD'), take: '9'}
  act(() => write('here', {state: pictures(), title: 'Cut lamp', listing}))
  const send = vi.fn(async () => {
    throw new Error('Far enough')
  })
  const sell = () => app.now.sell(send, new AbortController().signal)
  const made = () =>
    sandbox.requests.filter(
      ({method, path}) => method === 'POST' && path.endsWith('/commerce/products'),
    )
  sandbox.faults.next('*/products/upload-image', {drop: true})
  await expect(sell()).rejects.toSatisfy(isNetworkError)
  expect(made()).toEqual([])
  const kept = {success: true, data: {full: 'https://pictures.test/1'}}
  sandbox.faults.next('*/products/upload-image', {body: kept, times: 2})
  await expect(sell()).rejects.toThrow('Far enough')
  expect(made()).toMatchObject([{body: {images: [expect.any(String), expect.any(String)]}}])
})

test('a service whose way of booking is refused leaves no draft behind', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useSale('lesson', telling)
  })
  const listing = {...newListing('service', 'MAD'), take: '9'}
  act(() => write('lesson', {state: pictures(), title: 'A lesson', listing}))
  const kept = {success: true, data: {full: 'https://pictures.test/1'}}
  sandbox.faults.next('*/products/upload-image', {body: kept, times: 2})
  sandbox.faults.next('*/commerce/services/*', {status: 400, method: 'PATCH'})
  const send = vi.fn(async () => ['at://post'])
  await expect(app.now.sell(send, new AbortController().signal)).rejects.toThrow()
  expect(send).not.toHaveBeenCalled()
  const {services} = await listServices({includeArchived: true})
  expect(services.filter(({title}) => title === 'A lesson')).toMatchObject([{status: 'archived'}])
})

test('nothing of a sale reaches the shop of the account that comes next', async () => {
  const {amina, omar} = sandbox.accounts
  const app = await openApp(amina, () => {
    useBackend()
    return useSale('here', telling)
  })
  sandbox.requests.length = 0
  const listing = {...newListing('product', 'MAD'), take: '9'}
  act(() => write('here', {state: pictures(), title: 'Bowl', listing}))

  const upload = sandbox.faults.hold('*/products/upload-image')
  const send = vi.fn(async () => ['at://post'])
  const sale = app.now.sell(send, new AbortController().signal).catch(error => error.name)
  await upload.arrived
  await signIn(omar)
  await vi.waitFor(() => expect(getMirvakApiClient().isAuthenticated()).toBe(true))
  upload.letGo()
  expect(await sale).toBe('AbortError')
  expect(send).not.toHaveBeenCalled()
  const made = sandbox.requests.filter(one => one.method === 'POST' && /commerce/.test(one.path))
  expect(made.map(({path}) => path)).toEqual(['/api/v1/commerce/products/upload-image'])
})

test.each([
  ['is told where people come', 'in_person' as const, undefined, '12 rue du Port'],
  ['isn’t told what was typed for something else', 'remote' as const, undefined, undefined],
  ['keeps a street that it has got since then', 'in_person' as const, 'Souika 3', 'Souika 3'],
])('a shop %s, once the service is out', async (_, place, since, address) => {
  const {karim} = sandbox.accounts
  const store = sandbox.studio.openStore(karim.did)
  store.address = since
  const app = await openApp(karim, () => {
    useBackend()
    return useSale(place, telling)
  })
  const made = newListing('service', 'MAD')
  const listing = {...made, take: '9', street: '12 rue du Port ', service: {...made.service, place}}
  act(() => write(place, {state: pictures(), title: 'A lesson', listing}))
  const kept = {success: true, data: {full: 'https://pictures.test/1'}}
  sandbox.faults.next('*/products/upload-image', {body: kept, times: 2})
  let before: string | undefined = 'nobody asked'
  const send = async () => {
    before = store.address
    return [sandbox.diary.services.get('surf-lesson')!.post_uri!]
  }
  await app.now.sell(send, new AbortController().signal)
  expect([before, store.address]).toEqual([since, address])
})

test('who sells for the first time, without a shop, is known to sell', async () => {
  const {tarik} = sandbox.accounts
  const app = await openApp(tarik, () => {
    useBackend()
    return {agent: useAgent(), sale: useSale('bike', telling)}
  })
  const listing = {...newListing('product', 'MAD'), take: '9'}
  act(() => write('bike', {state: pictures(), title: 'An old bicycle', listing}))
  const kept = {success: true, data: {full: 'https://pictures.test/1'}}
  sandbox.faults.next('*/products/upload-image', {body: kept, times: 2})
  const send = async () => [(await app.now.agent.post({text: 'It still rides.'})).uri]
  await persist('sellerOnboarding', undefined)
  await app.now.sale.sell(send, new AbortController().signal)
  expect(isSellerRole()).toBe(true)
})
