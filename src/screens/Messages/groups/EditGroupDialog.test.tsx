import {i18n} from '@lingui/core'
import {act, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Dialog from '@/components/Dialog'
import {Provider as DialogState} from '@/components/Dialog/registry'
import {EditGroupDialog} from './EditGroupDialog'

let control: Dialog.DialogControl

function Page({onSave}: {onSave: () => Promise<void>}) {
  control = Dialog.useDialogControl()
  return <EditGroupDialog control={control} group={{name: 'Walks'}} onSave={onSave} />
}

test('a description that could not be saved stands in the form until it is', async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const onSave = vi.fn(async () => {}).mockRejectedValueOnce(new Error('The line was lost'))
  render(
    <DialogState>
      <SheetStage>
        <Page onSave={onSave} />
      </SheetStage>
    </DialogState>,
  )
  act(() => control.open())
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Description')
  fireEvent.change(field, {target: {value: 'Every Sunday'}})
  fireEvent.click(screen.getByRole('button', {name: 'Save'}))
  await screen.findByTestId('formError')
  expect(field.value).toBe('Every Sunday')
  fireEvent.click(screen.getByRole('button', {name: 'Save'}))
  await waitFor(() => expect(screen.queryByLabelText('Description')).toBeNull())
  expect(onSave).toHaveBeenLastCalledWith({description: 'Every Sunday'})
})
