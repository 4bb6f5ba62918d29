/*
 * Puts a pressable inside a view that carries `keyPress` and sends Enter to each: the inner event
 * bubbles up to the outer handler, which must let it pass.
 */
import {fireEvent, render, screen} from '@testing-library/react'
import {Pressable, View} from 'react-native'
import {expect, test, vi} from 'vitest'
import {keyPress} from './key-press'

test('a key presses what has the focus, and not what lies around it', () => {
  const press = vi.fn()
  render(
    <View testID="around" {...keyPress(press)}>
      <Pressable testID="within" />
    </View>,
  )
  fireEvent.keyDown(screen.getByTestId('within'), {key: 'Enter'})
  expect(press).not.toHaveBeenCalled()
  fireEvent.keyDown(screen.getByTestId('around'), {key: 'Enter'})
  expect(press).toHaveBeenCalledOnce()
})
