import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useWanted} from './useWanted'

test('a choice holds until it is refused, or something newer was read', async () => {
  let answer = Promise.withResolvers<void>()
  const view = renderHook(({stored}) => useWanted(stored, () => answer.promise), {
    initialProps: {stored: false},
  })
  const shown = () => view.result.current[0]
  const choose = (value: boolean) => act(async () => void view.result.current[1](value))

  await choose(true)
  expect(shown()).toBe(true)
  await act(async () => answer.reject(new Error('no')))
  expect(shown()).toBe(false)

  answer = Promise.withResolvers()
  await choose(true)
  // It is kept, and could not be read anew.
  await act(async () => answer.resolve())
  expect(shown()).toBe(true)
  view.rerender({stored: true})
  view.rerender({stored: false})
  expect(shown()).toBe(false)
})
