import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {SentenceAction} from '@/lib/actions/action'
import type {EatDish} from '@/lib/food/dishes'
import {DishDock} from './DishDock'

const orderDish = vi.hoisted(() => vi.fn(async () => true))
vi.mock('@/state/food/useOrderDish', () => ({useOrderDish: () => ({orderDish, busy: false})}))
vi.mock('@/components/places/PhonesClocks', () => ({PhonesClocks: () => null}))
vi.mock('@/state/session', async original => ({
  ...(await original<object>()),
  useRequireAuth: () => (go: () => void) => go(),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => vi.useRealTimers())

const TAGINE = {
  store: {handle: 'dar.test', name: 'Dar', currency: 'MAD'},
  item: {id: 'tagine', title: 'Tagine'},
  total: 60,
} as EatDish
const SENTENCE: SentenceAction = {
  key: 'eat',
  slots: {from: {value: {name: 'Rue 12', lat: 34, lng: -6}, weak: false}},
  editing: null,
  inTab: true,
}

const dock = (dish?: EatDish, action = SENTENCE) => (
  <I18nProvider i18n={i18n}>
    <DishDock
      isShown={dish !== undefined}
      isInFront
      action={action}
      dish={dish}
      onDrop={() => {}}
      onOrdered={() => {}}
    />
  </I18nProvider>
)

test('a dish that is dropped in the two seconds is not ordered', () => {
  vi.useFakeTimers()
  const {rerender} = render(dock(TAGINE))
  const order = () => fireEvent.click(screen.getByTestId('actionConfirm'))
  order()
  rerender(dock())
  act(() => vi.advanceTimersByTime(3000))
  expect(orderDish).not.toHaveBeenCalled()
  rerender(dock(TAGINE))
  order()
  act(() => vi.advanceTimersByTime(3000))
  expect(orderDish).toHaveBeenCalledExactlyOnceWith(SENTENCE, TAGINE)
})

test('it tells for when a dish is ordered, also today', () => {
  const at = new Date()
  at.setHours(20, 0, 0, 0)
  const slots = {...SENTENCE.slots, at: {value: {iso: at.toISOString()}, weak: false}}
  render(dock(TAGINE, {...SENTENCE, slots}))
  expect(screen.getByText(/^(8:00.PM|20:00) To: /)).toBeTruthy()
})
