import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import type {Seat} from '@/lib/mariass/seats'
import {useThings} from './useThings'

afterEach(cleanup)

const thrown = (key: number, seat: Seat) => ({
  key,
  seat,
  said: {kind: 'throw', value: 'donkey', to: 0 as Seat},
})

test('what a muted person throws does not fly, also after they are heard again', () => {
  const {result, rerender} = renderHook(
    ({heard, muted}) => useThings(heard, seat => muted.includes(seat)),
    {initialProps: {heard: [thrown(1, 1)], muted: [] as Seat[]}},
  )
  const flying = () => result.current.things.map(({key}) => key)
  const heard = [thrown(1, 1), thrown(2, 1), thrown(3, 2)]
  rerender({heard, muted: [1]})
  expect(flying()).toEqual([1, 3])
  rerender({heard: [...heard, thrown(4, 1)], muted: []})
  expect(flying()).toEqual([1, 3, 4])
})
