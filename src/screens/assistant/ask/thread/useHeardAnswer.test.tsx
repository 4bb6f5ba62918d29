import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {setAskListening} from '@/state/assistant/ask/composer'

let isInSight = true
vi.mock('@/state/shell/in-sight', () => ({useIsInSight: () => isInSight}))
const {useHeardAnswer} = await import('./useHeardAnswer')

test('an answer is read aloud once it is whole, where somebody looks at its conversation', () => {
  const old = {key: '1', text: 'What was there'}
  const {rerender} = renderHook(({answer, isStill}) => useHeardAnswer(answer, isStill), {
    initialProps: {answer: old as typeof old | undefined, isStill: false},
  })
  const heard = (answer?: typeof old, isStill = false) => {
    rerender({answer, isStill})
    return preview.announced.splice(0)
  }
  expect(heard(old)).toEqual([])
  expect(heard()).toEqual([])
  const answer = {key: '2', text: 'At **noon**.'}
  expect(heard(answer)).toEqual(['At noon.'])
  expect(heard({...answer})).toEqual([])
  expect(heard({key: '3', text: 'Another page is in front'}, true)).toEqual([])
  isInSight = false
  expect(heard({key: '4', text: 'An island lies over it'})).toEqual([])
  isInSight = true
  expect(heard({key: '4', text: 'An island lies over it'})).toEqual([])
  expect(heard({key: '5', text: 'Well?'})).toEqual(['Well?'])
  setAskListening('talk')
  expect(heard({key: '6', text: 'The assistant says it itself'})).toEqual([])
})
