import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {fireEvent, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {currentAccount} = await import('@/state/session/current-account')
const {newRange} = await import('@/state/bookings/hours/changes')
const {RangeRow} = await import('./RangeRow')
const {useStoreHours} = await import('@/state/bookings/hours/store-hours')
const {useHoursChanges} = await import('@/state/bookings/hours/useHoursChanges')
const Toast = await import('@/state/shell/toasts')

const told = vi.spyOn(Toast.api, 'custom').mockReturnValue(undefined)

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
  told.mockClear()
})
afterAll(() => sandbox.close())

async function openHours(name: 'karim' | 'amina') {
  const app = await openApp(sandbox.accounts[name], () => {
    useBackend()
    const {keeper, query} = useStoreHours()
    return {...useHoursChanges(keeper), stored: query.data, isFetching: query.isFetching}
  })
  await app.find(({rules}) => rules)
  sandbox.requests.length = 0
  const times = (weekday: number, list = app.now.rules) =>
    list!
      .filter(rule => rule.weekday === weekday)
      .map(({startTime, endTime}) => `${startTime.slice(0, 5)} ${endTime.slice(0, 5)}`)
      .sort()
  return {app, times, stored: (weekday: number) => times(weekday, app.now.stored)}
}

const sent = () =>
  sandbox.requests
    .filter(({method, path}) => method !== 'GET' && path.includes('/store-hours'))
    .map(({method}) => method)

const MONDAY = 1
const TUESDAY = 2
const SUNDAY = 0

test('a day opens and closes at once, also when it is pressed twice', async () => {
  const {app, times, stored} = await openHours('karim')
  app.now.onAdd(SUNDAY, '09:00:00', '17:00:00')
  await app.find(() => times(SUNDAY).length === 1)
  app.now.onDelete(app.now.rules!.find(({weekday}) => weekday === SUNDAY)!.id)
  await app.find(() => times(SUNDAY).length === 0)
  await expect.poll(sent).toEqual(['POST', 'DELETE'])
  await app.find(({isFetching}) => !isFetching && stored(SUNDAY).length === 0)
  expect(told).not.toHaveBeenCalled()
})

test('a time that was half typed as its hours were removed brings them back no more', async () => {
  const {app, times} = await openHours('karim')
  const range = app.now.rules!.find(({weekday}) => weekday === TUESDAY)!
  const before = times(TUESDAY).length
  app.now.onDelete(range.id)
  app.now.onEdit(range, {startTime: '07:00:00', endTime: '08:00:00'})
  await app.find(({isFetching}) => !isFetching && sent().length > 0)
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(sent()).toEqual(['DELETE'])
  expect(times(TUESDAY)).toHaveLength(before - 1)
})

test('both ends of a range can be changed before the first change has arrived', async () => {
  const {app, times, stored} = await openHours('karim')
  const range = app.now.rules!.find(
    ({weekday, startTime}) => weekday === MONDAY && startTime === '09:00:00',
  )!
  app.now.onEdit(range, {startTime: '10:00:00', endTime: '13:00:00'})
  const moved = await app.find(({rules}) =>
    rules!.find(({weekday, startTime}) => weekday === MONDAY && startTime === '10:00:00'),
  )
  expect(moved.id).toBe(range.id)
  app.now.onEdit(moved, {startTime: '10:00:00', endTime: '12:00:00'})
  await app.find(() => stored(MONDAY)[0] === '10:00 12:00')
  expect(times(MONDAY)).toEqual(['10:00 12:00', '14:00 18:00'])
  expect(sent()).toEqual(['DELETE', 'POST', 'DELETE', 'POST'])
})

test('a refused change is told, and the old hours stand', async () => {
  const {app, times, stored} = await openHours('amina')
  const [range] = app.now.rules!.filter(({weekday}) => weekday === MONDAY)
  const before = stored(MONDAY)
  sandbox.faults.next('*/store-hours', {status: 409, method: 'POST'})
  app.now.onEdit(range, {startTime: '09:00:00', endTime: '12:00:00'})
  await expect.poll(() => told.mock.calls.length).toBe(1)
  await app.find(({isFetching}) => !isFetching && times(MONDAY).join() === before.join())
  expect(stored(MONDAY)).toEqual(before)
  expect(sent()).toEqual(['DELETE', 'POST', 'POST'])
})

test('one of two ranges that can’t be removed stays', async () => {
  const {app, times} = await openHours('amina')
  const ranges = app.now.rules!.filter(({weekday}) => weekday === MONDAY)
  sandbox.faults.next(`*/store-hours/${ranges[1].id}`, {status: 503})
  for (const {id} of ranges) app.now.onDelete(id)
  await expect.poll(() => told.mock.calls.length).toBe(1)
  await app.find(({isFetching}) => !isFetching && times(MONDAY).length === 1)
  expect(app.now.rules!.find(({weekday}) => weekday === MONDAY)!.id).toBe(ranges[1].id)
})

test('a time that is typed when its page closes is sent', async () => {
  const onEdit = vi.fn()
  const range = {...newRange(MONDAY, {startTime: '09:00:00', endTime: '17:00:00'}), id: 'a'}
  const {unmount} = render(
    <I18nProvider i18n={i18n}>
      <RangeRow range={range} onEdit={onEdit} onDelete={() => {}} />
    </I18nProvider>,
  )
  fireEvent.change(screen.getAllByLabelText('Time')[0], {target: {value: '8:30'}})
  expect(onEdit).not.toHaveBeenCalled()
  unmount()
  expect(onEdit.mock.calls).toEqual([[{startTime: '08:30:00', endTime: '17:00:00'}]])
})

test('hours can begin later than they ended: what is typed first waits for the other time', () => {
  const onEdit = vi.fn()
  const range = {...newRange(MONDAY, {startTime: '09:00:00', endTime: '17:00:00'}), id: 'a'}
  render(
    <I18nProvider i18n={i18n}>
      <RangeRow range={range} onEdit={onEdit} onDelete={() => {}} />
    </I18nProvider>,
  )
  const [start, end] = screen.getAllByLabelText('Time') as HTMLInputElement[]
  const type = (field: HTMLInputElement, value: string) => {
    fireEvent.change(field, {target: {value}})
    fireEvent.blur(field)
  }
  type(start, '18:00')
  screen.getByText('Closing time must come after opening time.')
  expect([start.value, onEdit.mock.calls]).toEqual(['18:00', []])
  type(end, '22:00')
  expect(onEdit.mock.calls).toEqual([[{startTime: '18:00:00', endTime: '22:00:00'}]])
})

test('what waits when the account changes reaches nobody’s store', async () => {
  const {app} = await openHours('karim')
  const range = app.now.rules!.find(({weekday}) => weekday === 3)!
  const removal = sandbox.faults.hold('*/store-hours/*', {method: 'DELETE'})
  app.now.onEdit(range, {startTime: '10:00:00', endTime: '11:00:00'})
  await removal.arrived
  app.now.onAdd(3, '20:00:00', '21:00:00')
  const karim = currentAccount.get()
  currentAccount.set({...karim!, did: sandbox.accounts.amina.did})
  removal.letGo()
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(sent()).toEqual(['DELETE'])
})
