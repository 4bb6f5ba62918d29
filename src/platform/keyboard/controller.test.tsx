/*
 * Renders dialogs that ask for the keyboard controller and reads the switch in `preview` after
 * each change.
 */
import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {preview} from '../preview'
import {KeyboardControllerProvider, useEnableKeyboardController} from './controller'

function Dialog({enabled = true}: {enabled?: boolean}) {
  useEnableKeyboardController(enabled)
  return null
}

test('the keyboard moves the content while anybody needs it', async () => {
  const show = (...dialogs: React.ReactNode[]) => (
    <KeyboardControllerProvider>{dialogs}</KeyboardControllerProvider>
  )
  const isOn = () => preview.keyboardController.get()
  const view = render(show(<Dialog key="off" enabled={false} />))
  expect(isOn()).toBe(false)
  view.rerender(show(<Dialog key="a" />, <Dialog key="b" />))
  expect(isOn()).toBe(true)
  // One of two leaves: the count falls from 2 to 1, so the switch stays on.
  view.rerender(show(<Dialog key="a" />))
  expect(isOn()).toBe(true)
  view.rerender(show(<Dialog key="a" enabled={false} />))
  // Polled, since a falling count reaches the switch only after a frame.
  await expect.poll(isOn).toBe(false)
})
