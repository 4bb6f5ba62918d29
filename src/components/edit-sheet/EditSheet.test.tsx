import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Dialog from '@/components/Dialog'
import {closeLayers} from '@/state/shell/layers'
import {EditSheet, useEditUnsaved} from './EditSheet'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

let control: Dialog.DialogControl

function Form() {
  useEditUnsaved(true)
  return <Text>Form</Text>
}

function Page() {
  control = Dialog.useDialogControl()
  return (
    <EditSheet control={control}>
      <Form />
    </EditSheet>
  )
}

test('the page of a push waits for the answer, and whoever stays with the form stays where it is', async () => {
  render(
    <I18nProvider i18n={i18n}>
      <SheetStage>
        <Page />
      </SheetStage>
    </I18nProvider>,
  )
  act(() => control.open())
  await screen.findByText('Form')
  const openPage = vi.fn()
  const answer = async (words: string) => {
    fireEvent.click(await screen.findByText(words))
    await waitFor(() => expect(screen.queryByText(words)).toBeNull())
  }

  let isClear = true
  act(() => {
    isClear = closeLayers('link', undefined, openPage)
  })
  expect(isClear).toBe(false)
  await answer('Cancel')
  // Asked once more, this time by the back button: no page waits any longer.
  act(() => void closeLayers('step'))
  await answer('Cancel')
  expect(openPage).not.toHaveBeenCalled()

  // Of two pushes, the second one counts.
  const openFirst = vi.fn()
  act(() => void closeLayers('link', undefined, openFirst))
  act(() => void closeLayers('link', undefined, openPage))
  await answer('Discard')
  await waitFor(() => expect(openPage).toHaveBeenCalledOnce())
  expect(screen.queryByText('Form')).toBeNull()

  act(() => control.open())
  await screen.findByText('Form')
  act(() => void closeLayers('link', undefined, openPage))
  // Saved while the question stands, the form goes by itself.
  act(() => control.close())
  await waitFor(() => expect(openPage).toHaveBeenCalledTimes(2))
  expect(openFirst).not.toHaveBeenCalled()
})
