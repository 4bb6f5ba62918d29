import {QueryClient} from '@tanstack/react-query'
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {coerceStore} from '@/lib/food/api/records'
import {startSandbox} from '../../../../sandbox/server'
import {seedRecord} from './seed'
import type {Street} from './street'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useProfileBlockMutationQueue} = await import('@/state/people/queries/profile/block')
const {useProfileMuteMutationQueue} = await import('@/state/people/queries/profile/mute')
const {useServiceSearchQuery} = await import('@/state/bookings/queries/services/services')
const {useFoodNearQuery} = await import('@/state/food/queries/kitchens')
const {useStaySearch} = await import('@/state/stays/queries/search')
const {BROWSE} = await import('@/lib/shop/api/products')
const {rowsOf} = await import('@/state/trade/queries/pages')
const {queryClient} = await import('@/state/queries/client')
const {STREET_KEY, useInStreetSight} = await import('./sight')
const {mixStreet, useStreet} = await import('./street')

const {lea} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useNoon() {
  useBackend()
  return useStreet(12)
}

test('the next page leaves untouched what is there', async () => {
  const app = await openApp(lea, useNoon)
  const first = await app.find(now => !now.isPending && now.things.length > 0 && now)
  const before = first.things
  expect(before.some(({seller}) => seller.name === 'Atelier Sebti')).toBe(true)
  await first.query.fetchNextPage()
  const after = await app.find(now => now.things.length > before.length && now.things)
  // In which order they stand is kept by `stableOrder`: services come between products.
  expect(before.every(thing => after.includes(thing))).toBe(true)
})

test('what a second business does stands under its own name', async () => {
  const {studio, diary, accounts} = sandbox
  const {did} = accounts.copper
  const [project] = studio.of(accounts.karim.did)
  studio.openStore(did, {...project!, id: 'school'}, {storeName: 'The school'})
  const [repair, course] = diary.offered()
  Object.assign(repair!, {seller_did: did, project_id: null})
  Object.assign(course!, {seller_did: did, project_id: 'school'})
  const app = await openApp(lea, useNoon)
  const things = await app.find(now => !now.isPending && now.things.length > 0 && now.things)
  const nameOf = (id: string) => things.find(({key}) => key.endsWith(`:${id}`))?.seller.name
  expect([nameOf(repair!.id), nameOf(course!.id)]).toEqual(['Atelier Sebti', 'The school'])
})

test('after an order only the pages in sight are asked for, the others once they are scrolled to', async () => {
  let seen = ''
  const app = await openApp(lea, () => {
    useInStreetSight(seen)
    return useNoon()
  })
  await app.find(now => !now.isPending && now.things.length > 0)
  const asked = () =>
    sandbox.requests.filter(({path}) => path.endsWith('/commerce/products/search')).length
  const kept = () => queryClient.getQueryData<{pages: {products: {id: string}[]}[]}>(STREET_KEY)!
  const pull = () => act(() => queryClient.invalidateQueries({queryKey: [STREET_KEY[0]]}))
  const first = asked()
  // A lane can show none of the first page.
  await pull()
  expect(asked()).toBe(first + 1)
  await act(() => app.now.query.fetchNextPage())
  expect(kept().pages).toHaveLength(2)
  const look = (page: number) => {
    seen = kept().pages[page]!.products[0]!.id
    app.redraw()
  }
  look(1)
  const before = asked()
  await pull()
  expect(asked()).toBe(before + 1)
  look(0)
  await expect.poll(asked).toBe(before + 2)
  look(1)
  await act(() => new Promise(done => setTimeout(done, 100)))
  expect(asked()).toBe(before + 2)
})

test('things of people whom one has muted or blocked stay away at once, and after the next start', async () => {
  const {copper: sebti, houda: gallery} = sandbox.accounts
  const app = await openApp(lea, () => {
    useBackend()
    const [mute] = useProfileMuteMutationQueue({did: sebti.did, handle: sebti.handle})
    const [block] = useProfileBlockMutationQueue({did: gallery.did, handle: gallery.handle})
    return {mute, block, street: useStreet(12)}
  })
  const sellers = ({things, stalls, kitchens}: Street) =>
    new Set([
      ...things.map(({seller}) => seller.did),
      ...[...stalls, ...kitchens].map(one => one.sellerDid),
    ])
  await app.find(({street}) => sellers(street).has(sebti.did) && sellers(street).has(gallery.did))
  await act(() => Promise.all([app.now.mute(), app.now.block()]))
  await app.find(({street}) => !sellers(street).has(sebti.did) && !sellers(street).has(gallery.did))
  closeApp()
  const next = await openApp(lea, useNoon)
  const left = sellers(await next.find(now => !now.isPending && now.things.length > 0 && now))
  expect([left.has(sebti.did), left.has(gallery.did)]).toEqual([false, false])
})

test('their kitchens, services and beds stay away from every other page, too', async () => {
  let did = ''
  const app = await openApp(lea, () => {
    useBackend()
    const [mute, unmute] = useProfileMuteMutationQueue({did, handle: ''})
    const services = rowsOf(useServiceSearchQuery(BROWSE).data, page => page.services)
    const kitchens = useFoodNearQuery({lat: 34.0201, lng: -6.8299}).data ?? []
    const {stays} = useStaySearch({where: 'Marrakech', guests: 1})
    return {mute, unmute, lists: [services, kitchens, stays]}
  })
  for (const at of [0, 1, 2]) {
    const first = await app.find(({lists}) => lists[at]![0])
    did = first.sellerDid
    app.redraw()
    await act(() => app.now.mute())
    await app.find(({lists}) => lists[at]!.every(({sellerDid}) => sellerDid !== did))
    await act(() => app.now.unmute())
    await app.find(({lists}) => lists[at]!.some(({sellerDid}) => sellerDid === did))
  }
})

test('without its products the street has the rest, and asks for them again', async () => {
  sandbox.faults.next('/api/v1/commerce/products/search', {status: 500, times: 9})
  const app = await openApp(lea, useNoon)
  const {retry} = await app.find(now => now.things.length > 0 && now.retry && now)
  sandbox.faults.clear()
  act(() => retry!())
  await app.find(now => !now.retry && now.things.some(({kind}) => kind === 'product'))
})

test('without its stalls the street still has its things', async () => {
  sandbox.faults.next('/api/v1/commerce/stalls', {status: 500, times: 9})
  const app = await openApp(lea, useNoon)
  const {stalls, things} = await app.find(now => !now.isPending && now.things.length > 0 && now)
  expect(stalls).toEqual([])
  expect(things.every(({seller}) => seller.name)).toBe(true)
})

test('a page begins with the card’s record, and asks for its own', async () => {
  const queryClient = new QueryClient()
  const load = vi.fn(async () => 'whole')
  const open = () => queryClient.fetchQuery({queryKey: ['bowl'], queryFn: load, staleTime: 60_000})
  seedRecord(queryClient, ['bowl'], {title: 'Bowl'})
  expect(queryClient.getQueryData(['bowl'])).toEqual({title: 'Bowl'})
  await open()
  seedRecord(queryClient, ['bowl'], {title: 'Bowl'})
  expect(await open()).toBe('whole')
  expect(load).toHaveBeenCalledOnce()
})

test('at night stays and kitchens come first', () => {
  const offer = {id: '1', title: 'Room', price: 1, currency: 'MAD', sellerDid: 'did:plc:a'}
  const service = {...offer, sellerHandle: 'dar.test'}
  const kitchen = coerceStore({sellerDid: 'did:plc:a', handle: 'dar.test', name: 'Dar'})
  const offers = {products: [], services: [service], stays: [service], kitchens: [kitchen]}
  const kinds = (hour: number) => mixStreet(offers, new Map(), hour).map(({kind}) => kind)
  expect(kinds(2)).toEqual(['stay', 'kitchen', 'service'])
  expect(kinds(16)).toEqual(['service', 'kitchen', 'stay'])
})
