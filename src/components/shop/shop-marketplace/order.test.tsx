/*
 * Checks the order of the grid when new products come on sale while it is open, after a pull, and
 * after it is mounted afresh. The queries and the parts around the grid are replaced by small
 * mocks, so that ShopMarketplace's own ordering is what shows.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {ShopMarketplace} from './ShopMarketplace'

/**
 * Hoisted, because vi.mock factories run before the module's own constants exist. The test
 * replaces ids to change what the next render gets.
 */
const onSale = vi.hoisted(() => ({ids: ['bowl', 'cup']}))
const answer = (page: object) => ({
  data: {pages: [page]},
  isSuccess: true,
  isPending: false,
  refetch: async () => ({}),
})

interface ListProps {
  data: {key: string}[]
  onRefresh: () => void
}
// The grid becomes a button: its text is the ids in order, with the key cut up to its last colon
// ('p:bowl' gives 'bowl'), and a click stands for the pull.
vi.mock('@/components/feeds/masonry/MasonryList', () => ({
  MasonryList: ({data, onRefresh}: ListProps) => (
    <button type="button" onClick={onRefresh}>
      {data.map(({key}) => key.replace(/.*:/, '')).join(' ')}
    </button>
  ),
}))
vi.mock('@/state/shop/queries/products', () => ({
  useProductSearchQuery: () => answer({products: onSale.ids.map(id => ({id, title: id}))}),
}))
vi.mock('@/state/bookings/queries/services/services', () => ({
  useServiceSearchQuery: () => answer({services: []}),
}))
vi.mock('@/state/shop/queries/store', () => ({useCategoriesQuery: () => ({})}))
vi.mock('@/state/people/queries/my-accounts/avoided', () => ({
  useWelcome: () => (all: unknown[]) => all,
}))
vi.mock('@/state/shell/bar-metrics/offsets', () => ({useBottomBarOffset: () => 0}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => true}))
vi.mock('./Front', () => ({Front: () => null, useIsFrontPending: () => false}))
vi.mock('./CartFab', () => ({CartFab: () => null, FAB: 0}))
vi.mock('./CityPickerDialog', () => ({CityPickerDialog: () => null}))
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('./Tile', () => ({Tile: () => null}))

i18n.loadAndActivate({locale: 'en', messages: {}})

test('what is newly on sale takes its place when the shops are pulled, or opened again', async () => {
  const page = (
    <I18nProvider i18n={i18n}>
      <ShopMarketplace embedded />
    </I18nProvider>
  )
  const open = render(page)
  const grid = screen.getByRole('button')
  expect(grid.textContent).toBe('bowl cup')
  onSale.ids = ['jug', 'bowl', 'cup']
  // A new element is needed here: React may skip rendering when it gets the very same one, and the
  // new ids would go unread.
  open.rerender(
    <I18nProvider i18n={i18n}>{<ShopMarketplace embedded searchInput="" />}</I18nProvider>,
  )
  // 'jug' is first in the answer but last on the screen, so the tiles already there keep their
  // places until the pull.
  expect(grid.textContent).toBe('bowl cup jug')
  fireEvent.click(grid)
  await waitFor(() => expect(grid.textContent).toBe('jug bowl cup'))

  onSale.ids = ['vase', 'jug', 'bowl', 'cup']
  cleanup()
  render(page)
  expect(screen.getByRole('button').textContent).toBe('vase jug bowl cup')
})
