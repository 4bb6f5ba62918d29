import {expect, test} from 'vitest'
import type {RoomLine} from '@/state/live/lines'
import {figuresOf} from './end-figures'

const line = (kind: RoomLine['kind'], quantity?: number) =>
  ({kind, gift: kind === 'gift' ? {name: 'Rose', emoji: '🌹', quantity} : undefined}) as RoomLine

test('messages and gifts of a live that is over', () => {
  expect(figuresOf([])).toEqual({messages: 0, gifts: 0})
  const lines = [line('gift', 5), line('chat'), line('gift'), line('note'), line('gift', 2)]
  expect(figuresOf(lines)).toEqual({messages: 1, gifts: 8})
})
