import {renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useIsMoving} from './useIsMoving'

const listed = (ids: string) => [...ids].map(id => ({id, code: id}))

afterEach(() => void vi.useRealTimers())

test.each([
  ['a letter was typed', 'acd', 'x', true],
  ['the list begins anew with the same people', 'abc', 'x', true],
  ['somebody came before others', 'azbc', '', true],
  ['somebody came behind all', 'abcd', '', false],
  ['nothing moved', 'abc', '', false],
])('a tap just after %s', (_, ids, question, isMeantForOthers) => {
  vi.useFakeTimers()
  const {result, rerender} = renderHook(({ids, question}) => useIsMoving(listed(ids), question), {
    initialProps: {ids: 'abc', question: ''},
  })
  expect(result.current()).toBe(false)
  rerender({ids, question})
  expect(result.current()).toBe(isMeantForOthers)
  vi.advanceTimersByTime(300)
  expect(result.current()).toBe(false)
})
