import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, fireEvent, render, screen} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {expect, test, vi} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {Booking} from '@/lib/bookings/api/record'
import {MoveBookingSheet} from './MoveBookingSheet'

const LATER = {startsAt: '2030-03-04T09:30:00.000Z', endsAt: '2030-03-04T10:30:00.000Z'}
const asked = vi.hoisted(() => [] as unknown[])
const able = vi.hoisted(() => ({list: undefined as {id: string}[] | undefined}))
const free = vi.hoisted(() => ({availableResourceIds: ['youssef'] as string[] | undefined}))

vi.mock('@/components/Dialog', () => {
  const Children = ({children}: PropsWithChildren) => children
  const useDialogContext = () => ({close: (then?: () => void) => then?.()})
  return {Outer: Children, ScrollableInner: Children, Handle: () => null, useDialogContext}
})
vi.mock('@/components/bookings/pick-time/OpenDayPicker', () => ({OpenDayPicker: () => null}))
vi.mock('@/components/bookings/pick-time/SlotPicker', () => ({
  SlotPicker: ({onPick}: {onPick: (slot: object) => void}) => (
    <button type="button" onClick={() => onPick({...LATER, ...free})}>
      9:30
    </button>
  ),
}))
vi.mock('@/components/places/PhonesClocks', () => ({PhonesClocks: () => null}))
vi.mock('@/state/bookings/queries/services/place-zone', () => ({useSellerZone() {}}))
vi.mock('@/state/bookings/queries/services/availability', () => ({
  useAvailabilityQuery: () => ({}),
}))
vi.mock('@/state/bookings/queries/services/resources', () => ({
  useResourcesForServiceQuery: () => ({data: able.list}),
}))
vi.mock('@/state/bookings/useFreeDays', () => ({useFreeDays: () => ({})}))
vi.mock('@/state/bookings/queries/bookings', () => ({
  useSureRescheduleBookingMutation: () => ({
    async mutateAsync({resourceIds}: {resourceIds?: string[]}) {
      asked.push(resourceIds)
      if (resourceIds) throw new MirvakApiError('Taken', 409)
      return {id: 'moved'}
    },
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})

const BOOKING = {
  id: 'lesson',
  status: 'confirmed',
  serviceId: 'wheel',
  startsAt: '2030-03-04T09:00:00.000Z',
  endsAt: '2030-03-04T10:00:00.000Z',
  resources: [{id: 'naima', name: 'Naima', kind: 'staff'}],
} as unknown as Booking

const open = (onMoved?: () => void) =>
  render(
    <I18nProvider i18n={i18n}>
      <MoveBookingSheet control={{} as never} booking={BOOKING} onMoved={onMoved} />
    </I18nProvider>,
  )
const move = () => act(async () => void fireEvent.click(screen.getByLabelText('Move')))

test('somebody else comes in place of whoever has left the team', async () => {
  able.list = [{id: 'youssef'}]
  free.availableResourceIds = undefined
  asked.length = 0
  const {unmount} = open()
  fireEvent.click(screen.getByText('9:30'))
  expect(screen.getByTestId('moveToOther').textContent).toContain('Naima')
  await move()
  expect(asked).toEqual([undefined])
  unmount()
  able.list = undefined
})

test.each([
  ['somebody else goes', ['youssef'], [['naima'], undefined]],
  ['nobody else is promised', undefined, [['naima'], ['naima']]],
])('whoever has something else right after it: %s', async (_, others, tries) => {
  free.availableResourceIds = others
  asked.length = 0
  const onMoved = vi.fn()
  const {unmount} = open(onMoved)
  fireEvent.click(screen.getByText('9:30'))
  expect(screen.queryByTestId('moveToOther')).toBeNull()
  await move()
  expect(!!screen.queryByTestId('moveToOther')?.textContent?.includes('Naima')).toBe(!!others)
  await move()
  expect(asked).toEqual(tries)
  expect(onMoved.mock.calls).toEqual(others ? [['moved']] : [])
  unmount()
})
