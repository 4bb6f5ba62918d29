import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {readFoodMenu} = await import('@/lib/food/api/requests')
const {changeFood, changeWishes, getFood, useFood} = await import('@/state/food/food-page')
const {useFreshSpot} = await import('@/state/food/place')
const {HubPageProvider} = await import('@/state/shell/hub/page')
const {CheckoutCard} = await import('./CheckoutCard')

const {amina} = sandbox.accounts
const HOUR = 3600_000
const HOME = {street: 'Rue Oukaïmeden 12', city: 'Rabat'}
const page = {depth: 0, isTop: true, back: vi.fn(), push: vi.fn(), setBackOverride: vi.fn()}
const onPlaced = vi.fn()

afterEach(closeApp)
afterAll(() => sandbox.close())

function Page({isSeen}: {isSeen: boolean}) {
  useBackend()
  useFreshSpot(isSeen)
  const {kitchen} = useFood()
  return kitchen && <CheckoutCard kitchen={kitchen} footSpace={0} onPlaced={onPlaced} />
}

const stage = (isSeen: boolean) => (
  <App>
    <HubPageProvider value={page}>
      <Page isSeen={isSeen} />
    </HubPageProvider>
  </App>
)

const button = () => screen.getByTestId('hubEatOrder')
const says = (words: RegExp) => waitFor(() => expect(button().textContent).toMatch(words))

/** Supper, which was to go where the phone was an hour ago. `move` puts the phone elsewhere, and looks again. */
async function openSupper({isChosen = true} = {}) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const {rerender} = render(stage(false))
  await signIn(amina)
  const {store: kitchen, sections} = (await readFoodMenu('darnaji'))!
  const dish = sections.flatMap(({items}) => items).find(({title}) => title === 'Harira')!
  const {product_id, title, price: unit, currency} = dish
  const line = {key: title, productId: product_id!, qty: 5, modifierIds: [], note: '', title}
  const at = {lat: kitchen.place.lat!, lng: kitchen.place.lng!}
  changeFood({
    kitchen,
    lines: [{...line, detail: '', unit, currency: currency!}],
    spot: {...at, text: 'Rue du Bureau', measuredAt: Date.now() - HOUR},
  })
  changeWishes({source: isChosen ? 'spot' : undefined})
  await says(/^Order/)
  preview.permissions.location = 'granted'
  const move = (north: number, words = {}) => {
    preview.place = {latitude: at.lat + north, longitude: at.lng, ...words}
    rerender(stage(true))
  }
  return {at, move}
}

const meals = () => sandbox.kitchens.ordersOf(amina.did)

test.each([
  ['a street corner', {}],
  ['a saved address', HOME],
])('a meal goes to %s only once its buyer has seen it', async (_, words) => {
  onPlaced.mockClear()
  const {at, move} = await openSupper()
  const before = meals().length
  // Two kilometres further on.
  move(0.018, words)
  fireEvent.click(button())
  await screen.findByText(/^The place has changed/)
  expect(meals()).toHaveLength(before)
  await says(/^Order/)
  // By then the page shows the new place.
  screen.getByText(/^The place has changed/)
  fireEvent.click(button())
  await waitFor(() => expect(onPlaced).toHaveBeenCalled())
  expect(meals()[0]!.address).toMatchObject({lat: at.lat + 0.018})
})

test('a meal that is ordered away from home goes to where its buyer is', async () => {
  await openSupper({isChosen: false})
  await waitFor(() => expect(getFood().wishes.source).toBe('spot'))
})

test('where the phone is measured at a saved address, the meal goes to that address', async () => {
  const {move} = await openSupper()
  move(0.001, HOME)
  await waitFor(() => expect(getFood().wishes.source).toMatch(/^saved:/))
  await says(/^Order/)
  const chosen = screen.getAllByTestId('hubEatAddress').find(one => one.ariaChecked === 'true')
  expect(chosen?.textContent).toMatch(/^Home/)
})
