/*
 * Checks the button of an empty list: with a handler, a click calls it once and adds one haptic;
 * without a handler there is no button.
 */
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {Empty} from './Empty'

afterEach(cleanup)

test('an empty list offers what can be done, with a touch of feedback', () => {
  const onPress = vi.fn()
  render(<Empty sentence="Nothing yet" action={{label: 'Find shops', onPress}} />)
  // Counted before the click, so that the check rests on the difference and not on an empty
  // record.
  const felt = preview.haptics.length
  fireEvent.click(screen.getByRole('button', {name: 'Find shops'}))
  expect(onPress).toHaveBeenCalledOnce()
  expect(preview.haptics.length).toBe(felt + 1)
})

test('an action that does nothing is not offered', () => {
  render(<Empty sentence="Nothing yet" action={{label: 'Find shops'}} />)
  expect(screen.queryByRole('button')).toBeNull()
})
