import {expect, test} from 'vitest'
import type {DayPart} from './DayParts'
import {type KnownLines, lateLinesLast} from './late-lines'

const part = (key: string, ids: string): DayPart => ({
  key,
  isThere: true,
  section: {
    testID: key,
    title: key,
    lines: [...ids].map(id => ({id, title: id, detail: ''})),
    isRTL: false,
    onOpen() {},
  },
})

test('a line that comes late stands last, and a section that can’t grow takes it in', () => {
  const known: KnownLines = new Map()
  const shown = (...parts: DayPart[]) =>
    lateLinesLast(parts, known)
      .map(({key, section}) => `${key}:${section!.lines.map(({id}) => id).join('')}`)
      .join(' ')
  expect(shown(part('orders', 'ab'), part('full', 'uvwxyz'), part('bookings', 'm'))).toBe(
    'orders:ab full:uvwxyz bookings:m',
  )
  expect(shown(part('orders', 'ab'), part('full', '1uvwxyz'), part('bookings', 'lm'))).toBe(
    'orders:ab full:uvwxyz1 bookings:ml',
  )
  for (const _ of 'twice')
    expect(shown(part('orders', 'cab'), part('full', 'uvwxyz'), part('bookings', 'klm'))).toBe(
      'orders:ab full:uvwxyz bookings:lm ordersLate:c bookingsLate:k',
    )
})
