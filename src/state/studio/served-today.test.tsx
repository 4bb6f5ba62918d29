import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {dateFromKey, localDateKey} = await import('@/lib/days')
const {useServedToday} = await import('./served-today')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('who helps out in a shop sees whom they serve there today', async () => {
  const now = new Date()
  const noon = dateFromKey(localDateKey(now)).toISOString()
  const booking = sandbox.diary.bookings.get('booking-surf-nadia')!
  Object.assign(booking, {resource_ids: ['houda-teaches'], status: 'confirmed'})
  Object.assign(booking, {starts_at: noon, ends_at: new Date(Date.parse(noon) + 1).toISOString()})
  const app = await openApp(sandbox.accounts.houda, () => {
    useBackend()
    return useServedToday(now).flatMap(({sales = []}) => sales.map(({bookingId}) => bookingId))
  })
  expect(await app.find(ids => ids.length > 0 && ids)).toEqual(['booking-surf-nadia'])
})
