/*
 * Drives the period selector together with pages that read the period, inside and outside a
 * provider. A mocked flag decides whether the selector draws chips or the single button, and the
 * readers print the raw key that they get.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {periodToDays, useAnalyticsPeriod} from '@/state/studio/period'
import {AnalyticsPeriodProvider} from './AnalyticsPeriodProvider'
import {AnalyticsPeriodSelector} from './AnalyticsPeriodSelector'

/**
 * vi.mock is lifted above the imports, so the object that it uses is hoisted as well. The mock
 * reads the flag at each call, which lets a test switch it before rendering.
 */
const rooms = vi.hoisted(() => ({inBar: false}))
vi.mock('@/state/studio/rooms/chrome', () => ({useRoomsBarEnabled: () => rooms.inBar}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

function Reader({name}: {name: string}) {
  return <Text testID={name}>{useAnalyticsPeriod()}</Text>
}

const Page = ({name}: {name: string}) => (
  <AnalyticsPeriodProvider>
    <Reader name={name} />
  </AnalyticsPeriodProvider>
)

/**
 * Dropping the second page unmounts its provider while the first stays.
 */
function App({second = true}) {
  return (
    <I18nProvider i18n={i18n}>
      <AnalyticsPeriodSelector />
      <Reader name="outside" />
      <Page name="first" />
      {second && <Page name="second" />}
    </I18nProvider>
  )
}

const told = (...names: string[]) => names.map(name => screen.getByTestId(name).textContent)

test('pages share the period until one of them goes, and all else stays at 30 days', () => {
  const {rerender} = render(<App />)
  expect(screen.getByRole('tab', {name: '30 days'}).getAttribute('aria-selected')).toBe('true')
  fireEvent.click(screen.getByRole('tab', {name: '7 days'}))
  expect(told('first', 'second', 'outside')).toEqual(['7d', '7d', '30d'])
  // The provider that goes resets the shared value, so the page that remains falls from 7d to 30d
  // as well.
  act(() => rerender(<App second={false} />))
  expect(told('first', 'outside')).toEqual(['30d', '30d'])
})

test('with a bar at the foot the period is one button', () => {
  rooms.inBar = true
  render(<App />)
  expect(screen.queryByRole('tab')).toBeNull()
  expect(screen.getByRole('button', {name: 'Period of the figures: 30 days'})).toBeTruthy()
})

test('what is no period is 30 days', () => {
  const days = ['7d', '30d', '90d', '14d', '', undefined].map(periodToDays)
  expect(days).toEqual([7, 30, 90, 30, 30, 30])
})
