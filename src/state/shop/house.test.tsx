import {afterAll, afterEach, expect, test} from 'vitest'
import {preview} from '@/platform/preview'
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
const STREET = {latitude: 0, longitude: 0, street: 'Rue Souika 3', city: 'Rabat'}

const open = (id: string, address?: string, storeName = id) =>
  studio.openStore(sellerDid, {...restaurant!, id}, {storeName, address, city: 'Fès'})
open('The school', 'Talaa Kebira 5')
open('The inn')
const {storeName} = studio.openStore(sellerDid, restaurant)
open('The branch', 'Rue Zitoune 7', storeName)
open('Annex', undefined, storeName)

test.each([
  ['a meal, from its kitchen', undefined, CONSULS, STREET, CONSULS],
  ['a meal, from a point with words', undefined, '', STREET, 'Rue Souika 3, Rabat'],
  ['a meal, from a point without', undefined, '', undefined, 'Its place is on the map'],
  ['a table, where the restaurant cooks', restaurant!.id, CONSULS, STREET, CONSULS],
  ['a class, at another business', 'The school', CONSULS, STREET, 'Talaa Kebira 5, Fès'],
  ['a table, at a branch of the same name', 'The branch', CONSULS, STREET, 'Rue Zitoune 7, Fès'],
  ['a table, at a new branch', 'Annex', CONSULS, STREET, 'Fès · The seller tells you where'],
  ['a bed, in a town', 'The inn', CONSULS, STREET, 'Fès · The seller tells you where'],
  ['a jug, from a business that has closed', 'gone', CONSULS, STREET, 'The seller tells you where'],
])('where somebody goes for %s', async (_case, projectId, address, place, words) => {
  kitchen.address = address
  preview.place = place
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
