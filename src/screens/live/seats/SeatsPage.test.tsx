import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, expect, test, vi} from 'vitest'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {SafeAreaProvider} from '@/platform/safe-area'
import {SeatsPage} from './SeatsPage'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

const place = (seat: number, holder: string | null = null) => ({
  seat,
  holder,
  name: `Place ${seat}`,
  yours: seat === 0,
})

function show(change: Partial<LiveSeats>) {
  const deal = vi.fn()
  const onClose = vi.fn()
  const onPick = vi.fn()
  const places = [place(0), place(1), place(2, 'Held')]
  const seats = {game: 'mariass', phase: 'waiting', places, give() {}, deal, ...change} as const
  render(
    <GestureHandlerRootView>
      <I18nProvider i18n={i18n}>
        <SafeAreaProvider>
          <SeatsPage seats={seats} onClose={onClose} onPick={onPick} />
        </SafeAreaProvider>
      </I18nProvider>
    </GestureHandlerRootView>,
  )
  return {deal, onClose, onPick}
}

test('the host gives every place but the own one, and deals once all is ready', () => {
  const {deal, onClose, onPick} = show({})
  const rows = [0, 1, 2].map(seat => screen.getByTestId(`seat-${seat}`))
  expect(rows.map(row => row.getAttribute('aria-label'))).toEqual([
    'Place 0, You',
    'Place 1, The house',
    'Place 2, Held',
  ])
  for (const row of rows) fireEvent.click(row)
  expect(onPick.mock.calls.map(([{seat}]) => seat)).toEqual([1, 2])
  fireEvent.click(screen.getByTestId('liveSeatsDeal'))
  expect([deal, onClose].map(({mock}) => mock.calls.length)).toEqual([1, 1])
})

test('a running game is dealt anew only where the table allows it', () => {
  const {deal} = show({phase: 'playing'})
  fireEvent.click(screen.getByTestId('liveSeatsDeal'))
  expect(deal).not.toHaveBeenCalled()
  cleanup()
  const ronda = show({game: 'ronda', phase: 'playing', nextGame: false, anytime: true})
  fireEvent.click(screen.getByTestId('liveSeatsDeal'))
  expect(ronda.deal).toHaveBeenCalledOnce()
})
