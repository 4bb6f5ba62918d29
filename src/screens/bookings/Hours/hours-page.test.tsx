import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {HoursGrid} from '@/components/bookings/hours/HoursGrid'
import {halfHours} from '@/lib/bookings/half-hours'
import {monthOf} from '@/lib/bookings/month'
import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {newRange} from '@/state/bookings/hours/changes'
import {getAskBarOffer, setAskBarOffer} from '@/state/messages/inbox-island/bar-offer'
import {ClosureCard} from './page/ClosureCard'
import {ReadOnlyGuard} from './ReadOnlyGuard'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const show = (content: ReactNode) =>
  render(<I18nProvider i18n={i18n}>{content}</I18nProvider>).unmount

test('who may only look can read the hours, and change nothing', () => {
  const change = vi.fn()
  const times = {startTime: '09:00:00', endTime: '12:30:00'}
  show(
    <ReadOnlyGuard canEdit={false} isRTL={false}>
      <HoursGrid
        rules={[newRange(1, times)]}
        isLoading={false}
        isError={false}
        onRetry={change}
        onAdd={change}
        onDelete={change}
        onEdit={change}
      />
    </ReadOnlyGuard>,
  )
  screen.getByText('Only the owner of the shop can change these hours.')
  expect(screen.getAllByLabelText('Time').map(one => (one as HTMLInputElement).value)).toEqual([
    '09:00',
    '12:30',
  ])
  for (const day of screen.getAllByRole('switch')) fireEvent.click(day)
  expect(screen.queryByRole('button')).toBeNull()
  expect(change).not.toHaveBeenCalled()
})

test('the bar closes the store on the days that are picked, and is given back', () => {
  const save = vi.fn()
  const leave = show(<ClosureCard saving={false} onSave={save} />)
  const offer = () => {
    const now = getAskBarOffer()
    if (now?.kind !== 'form') throw new Error('No form is offered')
    return now
  }
  act(() => offer().onPress())
  expect([offer().ready, save.mock.calls]).toEqual([false, []])

  const today = localDateKey(new Date())
  const nameOf = (key: string) =>
    i18n.date(dateFromKey(key), {weekday: 'long', day: 'numeric', month: 'long'})
  fireEvent.click(screen.getByRole('button', {name: nameOf(today)}))
  act(() => offer().onChangeText('Eid'))
  expect(offer().hint).toContain(i18n.date(dateFromKey(today), {day: 'numeric', month: 'short'}))
  act(() => offer().onPress())
  expect(save.mock.calls).toEqual([[today, today, 'Eid']])

  fireEvent.click(screen.getByRole('button', {name: 'Next month'}))
  const last = shiftKey(monthOf(today, 1), 9)
  fireEvent.click(screen.getByRole('button', {name: nameOf(last)}))
  act(() => offer().onPress())
  expect(save.mock.calls[1]).toEqual([today, last, 'Eid'])
  leave()
  expect(getAskBarOffer()).toBeNull()

  // What lies on the other bar by then is somebody else's.
  const leaveAgain = show(<ClosureCard saving={false} onSave={save} />)
  const other = {kind: 'line', lead: '', label: '', hint: shiftKey(today, 1)} as const
  setAskBarOffer(other)
  leaveAgain()
  expect(getAskBarOffer()).toBe(other)
})

test('an end of a range moves between its other end and its neighbours', () => {
  const ranges = [
    {startTime: '09:00:00', endTime: '10:30:00'},
    {startTime: '12:00:00', endTime: '13:00:00'},
  ]
  expect(halfHours(ranges, 0, 'endTime')).toEqual([
    '09:30:00',
    '10:00:00',
    '10:30:00',
    '11:00:00',
    '11:30:00',
    '12:00:00',
  ])
  expect(halfHours(ranges, 1, 'startTime')).toEqual([
    '10:30:00',
    '11:00:00',
    '11:30:00',
    '12:00:00',
    '12:30:00',
  ])
  const ends = halfHours(ranges, 1, 'endTime')
  // It can close after midnight.
  expect(ends.slice(ends.indexOf('23:30:00')).slice(0, 3)).toEqual([
    '23:30:00',
    '00:00:00',
    '00:30:00',
  ])
  expect(ends.at(-1)).toBe('08:00:00')
})
