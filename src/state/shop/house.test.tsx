import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useHouseOf, useWay} = await import('./house')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const {did: sellerDid, handle: sellerHandle} = sandbox.accounts.darnaji
const {studio, kitchens} = sandbox
const kitchen = kitchens.of(sellerDid)!
const [restaurant] = studio.of(sellerDid)
const CONSULS = 'Rue des Consuls 9, Rabat'

const open = (id: string, address?: string, storeName = id) =>
  studio.openStore(sellerDid, {...restaurant!, id}, {storeName, address, city: 'Fès'})
open('The school', 'Talaa Kebira 5')
open('The inn')
const {storeName} = studio.openStore(sellerDid, restaurant)
open('The branch', 'Rue Zitoune 7', storeName)
open('Annex', undefined, storeName)

test.each([
  ['a meal, from its kitchen', undefined, CONSULS, CONSULS],
  ['a meal, from a point with words', undefined, '', 'Tour Hassan, Rabat'],
  ['a meal, from a point without', undefined, '', 'Its place is on the map'],
  ['a table, where the restaurant cooks', restaurant!.id, CONSULS, CONSULS],
  ['a class, at another business', 'The school', CONSULS, 'Talaa Kebira 5, Fès'],
  ['a table, at a branch of the same name', 'The branch', CONSULS, 'Rue Zitoune 7, Fès'],
  ['a table, at a new branch', 'Annex', CONSULS, 'Fès · The seller tells you where'],
  ['a bed, in a town', 'The inn', CONSULS, 'Fès · The seller tells you where'],
  ['a jug, from a business that has closed', 'gone', CONSULS, 'The seller tells you where'],
])('where somebody goes for %s', async (_case, projectId, address, words) => {
  kitchen.address = address
  if (words.endsWith('map')) sandbox.faults.next('/geocoder/reverse', {status: 503})
  const of = {sellerDid, sellerHandle, projectId}
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const house = useHouseOf(of)
    return {way: useWay(of, projectId ? house : undefined)}
  })
  const way = await app.find(now => now.way)
  expect(way.words.replace(/[\u2068\u2069]/g, '')).toBe(words)
  // A town leads no driver there.
  expect(!!way.spot).toBe(!words.includes('tells'))
})

test('what belonged to a business that has closed isn’t at the only one that is left', async () => {
  const {sellerDid, handle: sellerHandle} = kitchens.all.find(
    one => one !== kitchen && one.address,
  )!
  const of = {sellerDid, sellerHandle, projectId: 'gone'}
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {way: useWay(of, useHouseOf(of)), itself: useWay({...of, projectId: null}, undefined)}
  })
  await app.find(({itself}) => itself?.spot)
  expect(await app.find(({way}) => way)).toEqual({words: 'The seller tells you where'})
})

test('where the shops of a seller can’t be read, the seller tells it', async () => {
  sandbox.faults.next('*/shops/of/*', {status: 500, times: 99})
  const of = {sellerDid, sellerHandle, projectId: 'The school'}
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {way: useWay(of, useHouseOf(of))}
  })
  const way = await app.find(now => now.way)
  expect(way).toEqual({words: 'The seller tells you where'})
})

test('a seller’s first shop keeps its street beside others, also where the list of them tells none', async () => {
  studio.openStore(sellerDid, restaurant).address = 'Rue Zitoune 1'
  sandbox.faults.next('*/shops/of/*', {without: 'address', times: 99})
  const of = {sellerDid, sellerHandle, projectId: restaurant!.id}
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {way: useWay(of, useHouseOf(of))}
  })
  expect((await app.find(now => now.way)).words).toMatch(/^Rue Zitoune 1/)
})
