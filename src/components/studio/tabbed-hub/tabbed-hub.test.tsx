import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, renderHook, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useLentHeaders} from './lent'
import {PrimaryTabBar} from './PrimaryTabBar'

const language = vi.hoisted(() => ({rtl: false}))
vi.mock('@/state/language/direction', async load => ({
  ...(await load<object>()),
  useRTL: () => language.rtl,
}))

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

const ITEMS = ['Calendar', 'Bookings', 'Hours'].map(label => ({key: label, label}))

test.each([
  ['left to right', false, 'Bookings', ['Hours', 'Calendar', 'Calendar', 'Hours']],
  ['right to left', true, 'Bookings', ['Calendar', 'Hours', 'Calendar', 'Hours']],
  ['at the end', false, 'Hours', ['Bookings', 'Calendar']],
  ['of no tab', false, 'Money', []],
])('the keys of a tab bar, %s', (_, rtl, activeKey, expected) => {
  language.rtl = rtl
  const onChange = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <PrimaryTabBar items={ITEMS} activeKey={activeKey} onChange={onChange} />
    </I18nProvider>,
  )
  const bar = screen.getByRole('tablist')
  for (const key of ['ArrowRight', 'ArrowLeft', 'Home', 'End', 'a']) fireEvent.keyDown(bar, {key})
  expect(onChange.mock.calls.flat()).toEqual(expected)
})

test('each tab lends its own to the header, and takes back only that', () => {
  const {result, rerender} = renderHook(useLentHeaders)
  const {setterOf} = result.current
  const orders = setterOf('orders')
  orders.setTitle('Order 12')
  setterOf('hours').setHideTabs(true)
  rerender()
  const {lentBy} = result.current
  expect(lentBy('orders')).toMatchObject({title: 'Order 12', hidesTabs: false})
  expect(lentBy('hours')).toMatchObject({title: null, hidesTabs: true})
  orders.setTitle(null)
  rerender()
  expect(result.current.lentBy('orders').title).toBeNull()
  // A new one for each drawing would lend and take back for ever.
  expect(result.current.setterOf('orders')).toBe(orders)
})
