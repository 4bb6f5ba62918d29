import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useSheetAction, useSheetTitle} from '@/components/MirvakSheet'
import {roomPageFor} from './room-page'
import {SheetFrame} from './SheetFrame'

afterEach(cleanup)

test.each([
  ['ProductsHub', {tab: 'services'}, 'services'],
  ['ProductsHub', undefined, 'products'],
  ['StoreSettingsHub', {tab: 'delivery'}, 'delivery'],
  ['StoreSettingsHub', undefined, 'store'],
  ['OrdersHub', {tab: 'all'}, 'orders'],
  ['GettingPaid', undefined, undefined],
  ['toString', undefined, undefined],
])('%s with %o is the hub page %s', (screen, params, name) => {
  expect(roomPageFor(screen, params)?.name).toBe(name)
})

const onPress = vi.fn()
function Page({title, canAdd}: {title: string; canAdd: boolean}) {
  useSheetTitle(title)
  useSheetAction(canAdd ? {icon: () => null, label: 'Add', onPress} : null)
  return null
}

test('a sheet page speaks to the head of the hub', () => {
  const frame = (title: string, canAdd: boolean) => (
    <SheetFrame title="Rooms" ctx={{footSpace: 0, openScreen: () => {}}}>
      <Page title={title} canAdd={canAdd} />
    </SheetFrame>
  )
  const view = render(frame('', true))
  expect(screen.getByRole('heading').textContent).toBe('Rooms')
  fireEvent.click(screen.getByRole('button', {name: 'Add'}))
  expect(onPress).toHaveBeenCalledOnce()
  view.rerender(frame('Tower room', false))
  expect(screen.getByRole('heading').textContent).toBe('Tower room')
  expect(screen.queryByRole('button')).toBeNull()
})
