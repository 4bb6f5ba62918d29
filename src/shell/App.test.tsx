import {act, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {expect, test, vi} from 'vitest'
import App from './App'

const jobs = vi.hoisted(() => ({
  place: Promise.withResolvers<void>(),
  record: Promise.withResolvers<void>(),
}))
vi.mock('@/state/device/geolocation', () => ({resolve: () => jobs.place.promise}))
vi.mock('@/state/persisted', () => ({init: () => jobs.record.promise}))
vi.mock('./tower', () => ({TOWER: []}))
vi.mock('./InnerApp', () => ({InnerApp: () => <Text>the app</Text>}))

test('the app waits for its start-up jobs, and a failed one does not keep it away', async () => {
  render(<App />)
  await act(async () => jobs.record.reject(new Error('no storage')))
  expect(screen.queryByText('the app')).toBeNull()
  await act(async () => jobs.place.resolve())
  expect(await screen.findByText('the app')).toBeTruthy()
})
