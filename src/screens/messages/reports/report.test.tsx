import {i18n} from '@lingui/core'
import {act, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import {type DialogControl, useDialogControl} from '@/components/Dialog'
import {MirvakReportDialog} from './MirvakReportDialog'

/** The report that is under way; its answer comes when the test gives it. */
const backend = vi.hoisted(() => ({answer: (): void => {}}))

vi.mock('@/state/shell/toasts', () => ({show() {}, showError() {}}))
vi.mock('@/lib/messages/api/conversations', () => ({
  reportConversation: () =>
    new Promise<void>(resolve => {
      backend.answer = resolve
    }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})

let control: DialogControl
const onSent = vi.fn()

function Example() {
  control = useDialogControl()
  const params = {convoId: 'c1', reportedDid: 'did:plc:rude'}
  return <MirvakReportDialog control={control} params={params} onSent={onSent} />
}

async function send() {
  act(() => control.open())
  fireEvent.click(await screen.findByText('Spam'))
  fireEvent.click(screen.getByTestId('sendChatReport'))
}
const isClosed = () => waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())

test('only a report that is still open goes on to what else can be done', async () => {
  render(
    <SheetStage>
      <Example />
    </SheetStage>,
  )
  await send()
  act(() => control.close())
  await isClosed()
  act(() => control.open())
  await screen.findByText('Spam')
  await act(async () => backend.answer())
  expect(onSent).not.toHaveBeenCalled()

  await send()
  await act(async () => backend.answer())
  await isClosed()
  expect(onSent).toHaveBeenCalledOnce()
})
