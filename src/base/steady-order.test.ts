import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useSteadyOrder} from './steady-order'

test('what comes late stands last until the page is opened anew, or read anew', () => {
  const page = renderHook(
    ({keys, isSeen}: {keys: string; isSeen: boolean}) => {
      const {steady, startOver} = useSteadyOrder(isSeen)
      const things = steady(
        'sales',
        [...keys].map(key => ({key})),
      )
      return {shown: things.map(({key}) => key).join(''), startOver}
    },
    {initialProps: {keys: 'bd', isSeen: true}},
  )
  const shown = (keys: string, isSeen = true) => {
    page.rerender({keys, isSeen})
    return page.result.current.shown
  }
  expect(shown('abcd')).toBe('bdac')
  expect(shown('')).toBe('')
  expect(shown('acd')).toBe('dac')
  expect(shown('abcd', false)).toBe('abcd')
  expect(shown('abcd')).toBe('abcd')
  expect(shown('_abcd')).toBe('abcd_')
  act(() => page.result.current.startOver())
  expect(page.result.current.shown).toBe('_abcd')
})
