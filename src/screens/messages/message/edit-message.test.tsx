import {i18n} from '@lingui/core'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {MessageView} from '@/atproto/lexicon/chat'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Dialog from '@/components/Dialog'
import {EditDialog} from './MessageDialogs'

let control: Dialog.DialogControl

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

function Page({onSave}: {onSave: (text: string) => Promise<boolean>}) {
  control = Dialog.useDialogControl()
  const message = {id: 'm', text: 'At seven'} as MessageView
  return <EditDialog control={control} message={message} onSave={onSave} />
}

test('new words of a message that could not be saved stay for another try', async () => {
  const onSave = vi.fn(async () => true).mockResolvedValueOnce(false)
  render(
    <SheetStage>
      <Page onSave={onSave} />
    </SheetStage>,
  )
  act(() => control.open())
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Your message')
  fireEvent.change(field, {target: {value: 'At eight, by the door'}})
  const save = () => screen.getByRole('button', {name: 'Save'})
  fireEvent.click(save())
  await waitFor(() => expect(save().getAttribute('aria-busy')).not.toBe('true'))
  expect([field.isConnected, field.value]).toEqual([true, 'At eight, by the door'])
  fireEvent.click(save())
  await waitFor(() => expect(field.isConnected).toBe(false))
  expect(onSave.mock.calls).toEqual([['At eight, by the door'], ['At eight, by the door']])
})
