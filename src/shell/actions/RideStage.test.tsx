import {cleanup, render, screen} from '@testing-library/react'
import {afterAll, expect, test} from 'vitest'
import type {SentenceAction} from '@/lib/actions/action'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {App} = await import('@/state/queries/testing')
const {RideStage} = await import('./RideStage')

afterAll(() => {
  cleanup()
  return sandbox.close()
})

function Stage({slots}: {slots: object}) {
  const action = {key: 'ride', slots, editing: null, inTab: false} as unknown as SentenceAction
  return (
    <App>
      <RideStage action={action} onSending={() => {}} />
    </App>
  )
}

test('a ride by a sentence says whose hour it names, where the pickup has another one, and that it begins here', async () => {
  preview.permissions.location = 'granted'
  preview.place = {latitude: 34.02, longitude: -6.83, isoCountryCode: 'JP'}
  const place = (id: string, lat: number) => ({weak: false, value: {id, name: id, lat, lng: -6.83}})
  const slots = {
    from: place('Her house', 34.02),
    where: place('The station', 34.01),
    at: {weak: false, value: {iso: '2030-01-01T10:45:00Z'}},
  }
  const {rerender} = render(<Stage slots={slots} />)
  expect(await screen.findByText(/^Local time in /)).toBeTruthy()
  expect(screen.queryByText(/where you are now/)).toBeNull()
  const typed = {
    ...slots,
    from: {weak: false, value: {name: 'The airport', asTyped: true}},
    where: {weak: false, value: {name: 'The inn', zone: 'Asia/Tokyo'}},
  }
  rerender(<Stage slots={typed} />)
  expect(await screen.findByText(/^Local time in /)).toBeTruthy()
  const here = {...slots, from: {weak: true, value: {id: 'here', name: ''}}}
  rerender(<Stage slots={here} />)
  await screen.findByText(/You will be picked up where you are now/)
})
