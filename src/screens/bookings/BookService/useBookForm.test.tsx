import {act} from '@testing-library/react'
import {afterAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const show = vi.hoisted(() => vi.fn())
vi.mock('@/components/Toast', () => ({show}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useNavigation: () => ({isFocused: () => true}),
  useIsFocused: () => true,
}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {getService} = await import('@/lib/bookings/api/services/services')
const {localDateKey, shiftKey} = await import('@/lib/days')
const {useBookForm} = await import('./useBookForm')

afterAll(() => {
  closeApp()
  return sandbox.close()
})

const day = shiftKey(localDateKey(new Date()), 3)

test.each([
  ['wheel', {day, slot: `${day}T13:00:00.000Z`}],
  ['olive-room', {from: day, to: shiftKey(day, 2)}],
])('what was chosen of %s stays where the free times are not there yet', async (id, chosen) => {
  const service = {...(await getService(id)), capacity: 1}
  const held = sandbox.faults.hold(`*/services/${id}/availability`)
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useBookForm(service, undefined)
  })
  act(() => app.now.change({...chosen, people: 4, name: 'Samir', email: 'samir@mirvak.test'}))
  await app.find(({draft}) => draft.name)
  show.mockClear()
  app.now.send()
  expect(show).toHaveBeenCalledWith(
    'The free times aren’t there yet. Please try again in a moment.',
  )
  // The seller takes one at a time by now.
  expect(app.now.draft).toMatchObject({...chosen, people: 1})
  held.letGo()
  closeApp()
})

test('a price for nights needs its dates, and nobody waits for staff who have left', async () => {
  const service = await getService('olive-room')
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useBookForm(service, undefined)
  })
  act(() => {
    app.now.change({name: 'Samir', email: 'samir@mirvak.test', description: 'Two nights'})
    app.now.change({from: undefined, to: undefined, resourceId: 'gone'})
    app.now.setQuote(true)
  })
  await app.find(({draft, isQuote}) => isQuote && !draft.resourceId)
  act(() => app.now.send())
  expect(Object.keys(app.now.errors)).toEqual(['time'])
  expect(sandbox.requests.some(({path, method}) => method === 'POST' && /quote/.test(path))).toBe(
    false,
  )
})
