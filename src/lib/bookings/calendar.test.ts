import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {type Booking, type BookingStatus, bookingToCamel} from '@/lib/bookings/api/record'
import {
  bookingsByDay,
  buffersOf,
  computeGridRange,
  freeFrom,
  minutesInTz,
  placeBookings,
  ymdInTz,
} from './calendar'
import {bookingsWindow, matchesFilter, matchesSearch, nextSlot} from './filters'

beforeAll(() => void vi.stubEnv('TZ', 'UTC'))
afterAll(() => void vi.unstubAllEnvs())

/** Its buyer was far away as they chose the time: the seller's clock is another. */
const booking = (more: Partial<Booking>) =>
  ({
    id: 'b',
    serviceId: 's',
    status: 'confirmed',
    timezone: 'America/New_York',
    startsAt: '2025-03-10T09:00:00.000Z',
    endsAt: '2025-03-10T10:00:00.000Z',
    ...more,
  }) as Booking

test('each filter looks at its own stretch of time, by the clock of the phone', () => {
  const now = new Date(2025, 2, 10, 10, 2)
  const days = (shift: number) => new Date(2025, 2, 10 + shift, 10, 2).toISOString()
  expect(bookingsWindow('upcoming', now)).toEqual({from: days(0), to: days(60)})
  expect(bookingsWindow('no_show', now)).toEqual({from: days(-60), to: days(0)})
  expect(bookingsWindow('all', now)).toEqual({from: days(-60), to: days(60)})
  const admitted = (filter: string) =>
    (['in_progress', 'cancelled_seller', 'no_show'] satisfies BookingStatus[]).filter(status =>
      matchesFilter({status}, filter),
    )
  expect(['upcoming', 'cancelled', 'constructor'].map(admitted)).toEqual([
    ['in_progress'],
    ['cancelled_seller'],
    [],
  ])
})

test.each([
  ['hou', true],
  ['glaz', true],
  ['3456', true],
  ['3 4-5 6', true],
  ['٣٤٥٦', true],
  ['45', false],
  ['', true],
])('searching for "%s"', (query, isFound) => {
  const one = booking({
    customerName: 'Houda Raji',
    customerPhone: '06 12 34 56 78',
    serviceTitle: 'Glazing',
  })
  expect(matchesSearch(one, query)).toBe(isFound)
})

test('a booking is found by its note, under whichever name that comes', () => {
  const told = (more: object) => bookingToCamel({id: 'b', starts_at: '2025-03-10T09:00Z', ...more})
  const notes = [{note: 'Red door'}, {customer_note: 'Red door'}, {note: 'Blue door'}]
  expect(notes.map(more => matchesSearch(told(more), 'red'))).toEqual([true, true, false])
})

test('a walk-in begins at the next five minutes', () => {
  const at = (hour: number, minute: number, second: number) =>
    nextSlot(new Date(2025, 2, 10, hour, minute, second)).getTime()
  expect(at(10, 2, 30)).toBe(new Date(2025, 2, 10, 10, 5).getTime())
  expect(at(10, 5, 40)).toBe(new Date(2025, 2, 10, 10, 5).getTime())
  expect(at(23, 58, 0)).toBe(new Date(2025, 2, 11).getTime())
})

test('the clocks of another place can be read, too', () => {
  expect(minutesInTz('2025-03-09T23:00:00Z', 'Africa/Lagos')).toBe(0)
  expect(ymdInTz('2025-03-09T23:30:00Z', 'Africa/Lagos')).toBe('2025-03-10')
  for (const zone of ['No/Where', undefined]) {
    expect(minutesInTz('2025-03-09T12:30:00Z', zone)).toBe(12 * 60 + 30)
    expect(ymdInTz('2025-03-09T23:30:00Z', zone)).toBe('2025-03-09')
  }
  // Some engines write midnight as hour 24.
  const format = vi.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockReturnValue([
    {type: 'hour', value: '24'},
    {type: 'minute', value: '00'},
  ])
  expect(minutesInTz('2025-03-09T23:00:00Z', 'Africa/Lagos')).toBe(0)
  format.mockRestore()
})

test('the grid shows the hours in which the store is open or somebody comes', () => {
  const open = (startTime: string, endTime: string, weekday = 1, ruleType = 'weekly') => ({
    ruleType,
    weekday,
    startTime,
    endTime,
  })
  const at = (from: string, to: string) =>
    booking({startsAt: `2025-03-10T${from}:00Z`, endsAt: `2025-03-${to}:00Z`})
  const buffers = buffersOf([{id: 's', bufferBeforeMinutes: 15, bufferAfterMinutes: 0}])
  const range = (hours: ReturnType<typeof open>[], bookings: Booking[] = [], timeZone?: string) => {
    const {hourStart, hourEnd} = computeGridRange(hours, '2025-03-10', bookings, buffers, timeZone)
    return [hourStart, hourEnd]
  }
  expect(range([])).toEqual([8, 20])
  expect(range([open('07:00:00', '23:00:00', 2), open('07:00', '23:00', 1, 'override')])).toEqual([
    8, 20,
  ])
  expect(range([open('10:00:00', '18:30:00')])).toEqual([10, 19])
  expect(range([open('22:00:00', '02:00:00')])).toEqual([18, 24])
  expect(range([open('', '18:00:00')])).toEqual([8, 20])
  expect(range([], [at('23:00', '10T23:30')])).toEqual([18, 24])
  expect(range([open('10:00:00', '18:00:00')], [at('09:00', '10T10:00')])).toEqual([8, 18])
  // Who leaves the next morning stays until midnight.
  expect(range([], [at('15:00', '11T11:00')])).toEqual([14, 24])
  // Who is there since yesterday leaves the day its hours.
  const since = (to: string) => booking({startsAt: '2025-03-09T15:00:00Z', endsAt: to})
  expect(range([open('10:00:00', '18:00:00')], [since('2025-03-12T11:00:00Z')])).toEqual([10, 18])
  expect(range([open('14:00:00', '18:00:00')], [since('2025-03-10T11:00:00Z')])).toEqual([10, 18])
  // Its owner is far away: it closes in their night, and on Sunday it is closed.
  expect(range([open('10:00:00', '18:00:00')], [], 'America/New_York')).toEqual([14, 22])
  expect(range([open('18:00:00', '23:00:00')], [], 'America/New_York')).toEqual([18, 24])
})

test.each(['2027-03-28', '2027-10-31'])('on %s clocks change, and the store opens at nine', day => {
  vi.stubEnv('TZ', 'Europe/Paris')
  const hours = {ruleType: 'weekly', weekday: 0, startTime: '09:00', endTime: '18:00'} as const
  for (const zone of [undefined, 'Europe/Paris'])
    expect(computeGridRange([hours], day, [], new Map(), zone)).toEqual({hourStart: 9, hourEnd: 18})
  vi.stubEnv('TZ', 'UTC')
})

test('who comes at the same time stands side by side', () => {
  const at = (id: string, from: number, to: number) =>
    booking({id, startsAt: `2025-03-10T${from}:00:00Z`, endsAt: `2025-03-10T${to}:00:00Z`})
  const places = placeBookings(
    [at('d', 14, 15), at('a', 10, 12), at('c', 12, 13), at('b', 11, 13)],
    '2025-03-10',
  )
  expect(places.map(one => [one.bookings[0].id, one.column, one.columns])).toEqual([
    ['a', 0, 2],
    ['b', 1, 2],
    ['c', 0, 2],
    ['d', 0, 1],
  ])
})

const karim = {id: 'karim', name: 'Karim'}
const board = (id: string) => ({id, name: id, kind: 'equipment'})
const tour = {bookingUnit: 'day', dateFrom: '2025-03-10'} as const
test.each<[string, number, Partial<Booking>, Partial<Booking>]>([
  ['of one lesson', 1, {}, {startsAt: '2025-03-10T09:00:00Z'}],
  [
    'with one teacher, each on a board',
    1,
    {resources: [karim, board('1')]},
    {resources: [board('2'), karim]},
  ],
  ['with two teachers', 2, {resources: [karim]}, {resources: [{id: 'houda'}]}],
  ['with a board each', 2, {resources: [board('1')]}, {resources: [board('2')]}],
  ['of two services', 2, {}, {serviceId: 'other'}],
  ['for services that nobody knows', 2, {serviceId: ''}, {serviceId: ''}],
  ['of whom one is to be confirmed', 1, {}, {status: 'pending_confirmation'}],
  ['of whom one did not come', 2, {}, {status: 'no_show'}],
  ['of whom one stays longer', 1, {}, {endsAt: '2025-03-10T11:00:00.000Z'}],
  ['for one day, and for two', 2, tour, {...tour, endsAt: '2025-03-11T10:00:00.000Z'}],
])('two bookings %s take %i in the grid', (_, blocks, one, other) => {
  const both = [booking({id: 'a', ...one}), booking({id: 'b', ...other})]
  const placed = placeBookings(both, '2025-03-10')
  expect(placed).toHaveLength(blocks)
  expect(placed.flatMap(({bookings}) => bookings)).toHaveLength(2)
  const latest = Math.max(...both.map(({endsAt}) => Date.parse(endsAt)))
  expect(Math.max(...placed.map(({end}) => end))).toBe(
    Math.min(1440, (latest - Date.parse('2025-03-10T00:00Z')) / 60_000),
  )
})

test.each([
  [[], 600],
  [[[600, 645]], 645],
  [
    [
      [630, 660],
      [540, 630],
    ],
    600,
  ],
  [[[0, 1440]], 600],
  [[[615, 645]], 600],
])('beside %j somebody can begin at %i', (spans, at) => {
  const placed = spans.map(([start = 0, end = 0]) => ({start, end, column: 0, columns: 1}))
  expect(freeFrom(placed, 10)).toBe(at)
})

test('a cancelled booking takes no day', () => {
  const days = bookingsByDay([
    booking({startsAt: '2025-03-10T00:30:00Z'}),
    booking({status: 'cancelled_customer'}),
    booking({status: 'rescheduled'}),
  ])
  expect([...days].map(([day, {length}]) => [day, length])).toEqual([['2025-03-10', 1]])
})

test('a whole day stands on itself alone, wherever its seller is', () => {
  const day = {bookingUnit: 'day', dateFrom: '2025-03-10', dateTo: '2025-03-10'} as const
  const abroad = booking({...day, startsAt: '2025-03-10T17:00:00Z', endsAt: '2025-03-11T03:00:00Z'})
  expect([...bookingsByDay([abroad]).keys()]).toEqual(['2025-03-10'])
})

test('a stay stands on each of its days, from the hour it begins to the hour it ends', () => {
  const stay = booking({startsAt: '2025-03-10T15:00:00Z', endsAt: '2025-03-13T11:00:00Z'})
  const untilMidnight = booking({startsAt: '2025-03-10T20:00:00Z', endsAt: '2025-03-11T00:00:00Z'})
  const days = bookingsByDay([stay, untilMidnight])
  expect([...days].map(([day, {length}]) => [day, length])).toEqual([
    ['2025-03-10', 2],
    ['2025-03-11', 1],
    ['2025-03-12', 1],
    ['2025-03-13', 1],
  ])
  const minutes = [...days.keys()].map(day => {
    const [{start, end}] = placeBookings([stay], day)
    return [start / 60, end / 60]
  })
  expect(minutes).toEqual([
    [15, 24],
    [0, 24],
    [0, 24],
    [0, 11],
  ])
})
