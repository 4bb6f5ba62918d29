/*
 * Mounts several context blocks and checks which one describes a screen; `cleanup` unmounts them,
 * which also empties the shared set.
 */
import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {askContextOf, useAskContextBlock} from './context-blocks'

afterEach(cleanup)

test('the weightiest block of a screen speaks for it, as long as it is shown', () => {
  const show = (target: string, text: string, options?: {weight?: number; enabled?: boolean}) =>
    renderHook(() => useAskContextBlock(target, () => text, options))
  show('profile', 'a profile')
  show('other', 'another screen', {weight: 9})
  // Were it registered, it would win: the sort is stable, and it comes before the clip of equal
  // weight.
  show('profile', 'a clip that is not in view', {weight: 3, enabled: false})
  const clip = show('profile', 'a clip', {weight: 3})
  expect(askContextOf('profile')).toBe('a clip')
  clip.unmount()
  expect(askContextOf('profile')).toBe('a profile')
  expect(askContextOf('elsewhere')).toBeUndefined()
})
