import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {useBoard} from './useBoard'

const line = (phase: string, ended: string | null = null) => {
  const table = {phase: phase === 'over' ? 'over' : 'playing'}
  return {table, ended, newest: () => ({phase})} as unknown as VozTableHook
}

test('the end of a match outlasts its table until the player goes on; a match in its middle doesn’t', () => {
  const {result, rerender} = renderHook(useBoard, {initialProps: line('throwing')})
  rerender(line('throwing', 'closed'))
  expect(result.current.isOpen).toBe(false)

  rerender(line('throwing'))
  rerender(line('over'))
  rerender(line('over', 'closed'))
  expect(result.current.isOpen).toBe(true)
  act(() => result.current.close())
  expect(result.current.isOpen).toBe(false)
})
