import {expect, test} from 'vitest'
import type {BookingStatus} from '@/lib/bookings/api/record'
import {isOpenStatus, presentStatus, sortByOpenThenTime} from './status'

const [light, dim, dark] = (['light', 'dim', 'dark'] as const).map(name => ({name}))
const show = (status: string, theme = light) =>
  presentStatus(status, theme, ({message = ''}) => message)

test('a status has a name, a tone and colours', () => {
  expect(show('confirmed')).toMatchObject({label: 'Confirmed', tone: 'positive', isOpen: true})
  expect(show('confirmed', dim).badge).toEqual(show('confirmed', dark).badge)
  expect(show('confirmed', dim).badge).not.toEqual(show('confirmed').badge)
  expect(show('cancelled_customer')).toEqual(show('cancelled_seller'))
  expect(show('in_dispute')).toEqual({
    label: 'in_dispute',
    role: null,
    tone: 'muted',
    isOpen: false,
    badge: show('completed').badge,
  })
  expect(isOpenStatus('constructor')).toBe(false)
})

test('open bookings come first, and each group by its time', () => {
  const at = (status: BookingStatus, hour: string) => ({
    status,
    startsAt: `2025-03-10T${hour}:00:00.000Z`,
  })
  const bookings = [at('pending_confirmation', '11'), at('completed', '09'), at('confirmed', '10')]
  expect(sortByOpenThenTime(bookings).map(({status}) => status)).toEqual([
    'confirmed',
    'pending_confirmation',
    'completed',
  ])
  expect(bookings[0].status).toBe('pending_confirmation')
})
