/*
 * Checks what happens to a dialog that is opened before its code has arrived. A promise held by
 * the test stands for the module, so the press surely comes first; the code is released
 * afterwards, and the dialog's own control tells whether it opened. The two rounds differ only in
 * whether the top layer is closed in between.
 */
import {act, render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import * as Dialog from '@/components/Dialog'
import {Provider, useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {Text} from '@/components/Text/Text'
import {closeTopLayer} from '@/state/shell/layers'
import {onDemand, opened} from './on-demand'

/**
 * Set anew by `Press` on each render, so that the test can open the dialog from outside React.
 */
let control: Dialog.DialogControl
function Press() {
  control = useGlobalDialogsControlContext().mutedWordsDialogControl
  return null
}

/**
 * The dialog that arrives late. It uses the same control that `Press` hands out; with another one
 * the kept press would never reach it.
 */
function Words() {
  const {mutedWordsDialogControl} = useGlobalDialogsControlContext()
  return (
    <Dialog.Outer control={mutedWordsDialogControl}>
      <Text>The words</Text>
    </Dialog.Outer>
  )
}

test('a press is kept until the dialog has loaded, unless Back takes it back', async () => {
  for (const isTakenBack of [false, true]) {
    // The promise stays open until `resolve` is called below, so the host is caught waiting in its
    // Suspense.
    const code = Promise.withResolvers<{Words: typeof Words}>()
    const Host = onDemand(
      opened(dialogs => dialogs.mutedWordsDialogControl),
      () => code.promise,
      'Words',
    )
    const {unmount} = render(
      <Provider>
        <Press />
        <Host />
      </Provider>,
    )
    act(() => control.open())
    // While the press is awaited, `opened` keeps a layer whose `leave` closes the control. Closing
    // the top layer therefore withdraws the press, though the host goes on loading.
    if (isTakenBack) act(() => void closeTopLayer())
    // The async `act` lets React finish the suspended render once the code is there, before
    // anything is checked.
    await act(async () => code.resolve({Words}))
    // Without Back the dialog is open, with Back it is not, though its code has loaded in both
    // rounds.
    expect(control.ref.current.isOpen?.()).toBe(!isTakenBack)
    // The next round needs a fresh provider and a host that has not loaded yet.
    unmount()
  }
  expect(screen.queryByText('The words')).toBeNull()
})
