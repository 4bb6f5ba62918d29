import type {SharedValue} from 'react-native-reanimated'
import {expect, test} from 'vitest'
import {getHoveredHoverable, type Hoverable, hasMoved, placeList} from './hover'

const shared = <T>(value: T) => ({get: () => value}) as SharedValue<T>
const rows: Record<string, Hoverable> = {
  a: {id: 'a', rect: {x: 10, y: 0, width: 100, height: 40}},
  b: {id: 'b', rect: {x: 10, y: 30, width: 100, height: 40}},
}

test.each([
  [10, 0, 0, 'a'],
  [110, 40, 0, 'a'],
  [60, 41, 0, 'b'],
  [60, 70, 0, 'b'],
  [60, 71, 0, null],
  [111, 20, 0, null],
  [60, 0, 40, null],
  [60, 40, 40, 'a'],
])('the finger at %d, %d, with the list moved by %d, is on %s', (absoluteX, absoluteY, by, id) => {
  expect(getHoveredHoverable({absoluteX, absoluteY}, shared(rows), shared(by))).toBe(id)
})

test('a finger that rests rolls a little, and has chosen nothing', () => {
  const from = {absoluteX: 100, absoluteY: 300}
  expect(hasMoved(from, {absoluteX: 106, absoluteY: 291})).toBe(false)
  expect(hasMoved(from, {absoluteX: 100, absoluteY: 330})).toBe(true)
})

test('the pressed control makes room for the list as far as it can', () => {
  const room = {height: 640, top: 30, bottom: 20}
  const control = (y: number, height = 60) => ({x: 0, y, width: 200, height})
  expect(placeList(control(100), 200, room)).toEqual({translation: -0, top: 168})
  expect(placeList(control(500), 200, room)).toEqual({translation: -156, top: 412})
  // Too tall to clear the way: the list covers its end.
  expect(placeList(control(40, 580), 200, room)).toEqual({translation: -2, top: 412})
})
