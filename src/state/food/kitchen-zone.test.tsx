import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

vi.mock('@/lib/places/here', async original => ({
  ...(await original<object>()),
  addressAt: async () => ({isoCountryCode: 'MA'}),
}))
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useTeamZone} = await import('@/state/bookings/queries/services/place-zone')
const {useKitchenZone} = await import('./useKitchenZone')

const {amina, darnaji, karim} = sandbox.accounts

beforeAll(() => void vi.stubEnv('TZ', 'America/New_York'))
afterEach(closeApp)
afterAll(() => {
  vi.unstubAllEnvs()
  return sandbox.close()
})

test.each([
  ['a kitchen that stands there', darnaji, 'Africa/Casablanca'],
  ['a shop whose people work there', karim, undefined],
  ['a shop without any, whose owner has said the town', amina, undefined],
])('in New York, %s keeps the hours of Morocco', async (_, seller, kitchen) => {
  const {find} = await openApp(seller, () => {
    useBackend()
    return {kitchen: useKitchenZone(), team: useTeamZone()}
  })
  const zones = await find(now => now.team === 'Africa/Casablanca' && now)
  expect(zones.kitchen).toBe(kitchen)
})
