import {i18n} from '@lingui/core'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Dialog from '@/components/Dialog'
import {preview} from '@/platform/preview'
import {EditGroupDialog} from './EditGroupDialog'

const showError = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({showError}))

const lost = new Error('The line was lost')
let control: Dialog.DialogControl

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

interface Props {
  description?: string
  onSave: () => Promise<void>
}

function Page({description, onSave}: Props) {
  control = Dialog.useDialogControl()
  return (
    <EditGroupDialog
      control={control}
      group={{id: 'walks', name: 'Walks', description}}
      onSave={onSave}
    />
  )
}

/** Writes a description, and saves it. */
async function save(onSave: () => Promise<void>) {
  const page = (description?: string) => (
    <SheetStage>
      <Page description={description} onSave={onSave} />
    </SheetStage>
  )
  const {rerender} = render(page())
  act(() => control.open())
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Description')
  fireEvent.change(field, {target: {value: 'Every Sunday'}})
  fireEvent.click(screen.getByRole('button', {name: 'Save'}))
  return {field, readAnew: (description: string) => rerender(page(description))}
}

test('a description that could not be saved stands in the form until it is', async () => {
  const onSave = vi.fn(async () => {}).mockRejectedValueOnce(lost)
  const {field} = await save(onSave)
  await screen.findByTestId('formError')
  expect(field.value).toBe('Every Sunday')
  fireEvent.click(screen.getByRole('button', {name: 'Save'}))
  await waitFor(() => expect(screen.queryByLabelText('Description')).toBeNull())
  expect(onSave).toHaveBeenLastCalledWith({description: 'Every Sunday'})
})

test('where only the answer was lost, the error goes once the group shows the change', async () => {
  const {readAnew} = await save(() => Promise.reject(lost))
  await screen.findByTestId('formError')
  readAnew('Every Sunday')
  await waitFor(() => expect(screen.queryByTestId('formError')).toBeNull())
})

test('what was written is thrown away only once somebody says so', async () => {
  const {field} = await save(() => Promise.reject(lost))
  await screen.findByTestId('formError')
  act(() => void preview.back())
  fireEvent.click(await screen.findByText('Discard'))
  expect(field.isConnected).toBe(true)
  await waitFor(() => expect(field.isConnected).toBe(false))
})

test('whoever closes the form before it is saved hears that it was not', async () => {
  const {promise, reject} = Promise.withResolvers<void>()
  await save(() => promise)
  act(() => control.close())
  await waitFor(() => expect(screen.queryByLabelText('Description')).toBeNull())
  reject(lost)
  await waitFor(() => expect(showError).toHaveBeenCalledExactlyOnceWith(lost))
})
