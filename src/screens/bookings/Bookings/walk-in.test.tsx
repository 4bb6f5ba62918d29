import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {HOUR, MINUTE} from '@/base/time'
import {formatBookingTime} from '@/lib/bookings/when'
import {SafeAreaProvider} from '@/platform/safe-area'
import {WalkInBookingSheet} from './WalkInBookingSheet'

const sent = vi.hoisted(() => ({times: [] as string[], ends: [] as (string | undefined)[]}))
const offered = vi.hoisted(() => ({bookingUnit: 'slot'}))

vi.mock('@/components/edit-sheet/EditSheet', () => ({
  EditSheet: ({children}: PropsWithChildren) => children,
  useEditUnsaved() {},
}))
vi.mock('@/state/studio/rooms/scope', () => ({useScopedProjectId: () => undefined}))
vi.mock('@/state/bookings/queries/services/services', () => ({
  useServicesQuery: () => ({data: [{id: 'wheel', title: 'An hour at the wheel', ...offered}]}),
}))
vi.mock('@/state/bookings/queries/services/resources', () => ({
  useResourcesForServiceQuery: () => ({data: []}),
}))
vi.mock('@/state/bookings/queries/services/place-zone', () => ({
  useSellerZone: () => 'UTC',
}))
vi.mock('@/components/places/PhonesClocks', () => ({PhonesClocks: () => null}))
vi.mock('@/state/bookings/queries/bookings', () => ({
  useSureCreateWalkInBookingMutation: () => ({
    async mutateAsync({startsAt, endsAt}: {startsAt: string; endsAt?: string}) {
      sent.times.push(startsAt)
      sent.ends.push(endsAt)
      throw new Error('Away')
    },
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  sent.times = []
  sent.ends = []
  offered.bookingUnit = 'slot'
})

const anHourGoesBy = () =>
  act(async () => {
    vi.setSystemTime(Date.now() + HOUR)
    vi.advanceTimersByTime(MINUTE)
  })

/** The clock of all views never goes back: each test has a later day. */
function open(now: string, startsAt?: string) {
  vi.useFakeTimers({toFake: ['Date', 'setInterval'], now: new Date(now)})
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <WalkInBookingSheet
          control={{} as never}
          defaultStartsAt={startsAt ? new Date(startsAt) : undefined}
        />
      </SafeAreaProvider>
    </I18nProvider>,
  )
  fireEvent.change(screen.getByTestId('walkInName'), {target: {value: 'Rkia'}})
  return {save: () => act(async () => void fireEvent.click(screen.getByTestId('walkInSave')))}
}

test('a customer who was served first is written down for now, and a second try means the same', async () => {
  const {save} = open('2026-03-02T10:02:30Z')
  await anHourGoesBy()
  await save()
  await anHourGoesBy()
  await save()
  expect(sent.times).toEqual(Array(2).fill('2026-03-02T11:05:00.000Z'))
})

test('a time that was tapped stays', async () => {
  const {save} = open('2026-03-03T10:02:30Z')
  const time = '2026-03-03T10:15:00.000Z'
  fireEvent.click(screen.getByText(formatBookingTime(time, 'en')))
  await anHourGoesBy()
  await save()
  expect(sent.times).toEqual([time])
})

test('whoever calls for another day is written down for it', async () => {
  const wanted = '2026-03-07T10:00:00.000Z'
  const {save} = open('2026-03-04T10:02:30Z', wanted)
  expect(screen.getByTestId('walkInDay').textContent).toBe('Saturday 7 March')
  await save()
  expect(sent.times).toEqual([wanted])
})

test.each([
  ['night', 'Friday 3 April – Monday 6 April', '2026-04-06T10:00:00.000Z'],
  ['day', 'Friday 3 April – Sunday 5 April', '2026-04-05T10:00:00.000Z'],
])('several are taken by the %s', async (unit, days, end) => {
  offered.bookingUnit = unit
  const {save} = open('2026-04-01T10:02:30Z', '2026-04-03T10:00:00.000Z')
  const more = screen.getByLabelText('One more')
  fireEvent.click(more)
  fireEvent.click(more)
  expect(screen.getByTestId('walkInDay').textContent).toBe(days)
  await save()
  expect(sent.ends).toEqual([end])
})
