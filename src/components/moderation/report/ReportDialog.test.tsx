import {i18n} from '@lingui/core'
import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {Pressable} from 'react-native'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {timeout} from '@/lib/async/wait'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {SheetStage} = await import('@/components/BottomSheet/testing')
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {ReportDialog, useReportDialogControl} = await import('./ReportDialog')

beforeEach(async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  await persisted.init()
  await persisted.write('session', {accounts: []})
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const MESSAGE = {
  $type: 'chat.zudi.convo.defs#messageView',
  convoId: 'c1',
  message: {id: 'm1', text: 'Hey you', sender: {did: 'did:plc:rude'}},
}

function Example({onAfterSubmit}: {onAfterSubmit: () => void}) {
  const control = useReportDialogControl()
  return (
    <>
      <Pressable accessibilityLabel="Open" onPress={control.open} />
      <Pressable accessibilityLabel="Swipe away" onPress={() => control.close()} />
      <ReportDialog control={control} subject={MESSAGE} onAfterSubmit={onAfterSubmit} />
    </>
  )
}

const press = async (label: string) =>
  fireEvent.click(await screen.findByLabelText(label, {}, {timeout: 5000}))
const reports = () => sandbox.requests.filter(({path}) => path.endsWith('createReport'))

test('a message is reported in spite of two failures, and what was written stays in sight', async () => {
  const onAfterSubmit = vi.fn()
  sandbox.faults.next('app.zudi.labeler.getServices', {status: 500, times: 9})
  render(
    <App>
      <SheetStage>
        <Example onAfterSubmit={onAfterSubmit} />
      </SheetStage>
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await press('Open')
  await screen.findByLabelText('Try again')
  sandbox.faults.clear()
  await press('Try again')
  await press('Report as Harassment or hate')
  await press('Report as Trolling')
  await press('Add details')
  fireEvent.change(screen.getByLabelText('Details'), {target: {value: 'Every day'}})

  sandbox.faults.next('com.atproto.moderation.createReport', {status: 500})
  await press('Send report')
  await screen.findByRole('alert')
  expect(screen.getByLabelText<HTMLTextAreaElement>('Details').value).toBe('Every day')
  await press('Send report')
  await waitFor(() => expect(onAfterSubmit).toHaveBeenCalledOnce(), {timeout: 5000})
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(reports()).toHaveLength(2)
  expect(reports()[1].body).toMatchObject({
    subject: {messageId: 'm1', convoId: 'c1', did: 'did:plc:rude'},
    reason: 'Every day',
  })
}, 20_000)

test('an answer that comes late leaves the next report open', async () => {
  const held = sandbox.faults.hold('com.atproto.moderation.createReport')
  render(
    <App>
      <SheetStage>
        <Example onAfterSubmit={() => {}} />
      </SheetStage>
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  const choose = async () => {
    await press('Open')
    await press('Report as Harassment or hate')
    await press('Report as Trolling')
  }
  await choose()
  await press('Send report')
  await held.arrived
  await press('Swipe away')
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  await choose()
  held.letGo()
  // As long as a report that was sent stays in sight.
  await timeout(2200)
  expect(screen.getByLabelText('Send report')).toBeTruthy()
}, 20_000)
