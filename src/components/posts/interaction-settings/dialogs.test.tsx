import {i18n} from '@lingui/core'
import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {Pressable} from 'react-native'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {DialogControl} from '@/components/Dialog'
import type {ThreadgateAllowUISetting as Setting} from '@/lib/posts/who-may-reply'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {Agent} = await import('@/atproto/agent')
const {SheetStage} = await import('@/components/BottomSheet/testing')
const {useDialogControl} = await import('@/components/Dialog')
const {metrics} = await import('@/state/analytics/metrics')
const persisted = await import('@/state/persisted')
const {createPostgateRecord, DISABLE_RULE} = await import('@/lib/posts/who-may-quote')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {PostInteractionSettingsControlledDialog} = await import(
  './PostInteractionSettingsControlledDialog'
)
const {PostInteractionSettingsDialog} = await import('./PostInteractionSettingsDialog')

const {amina, omar} = sandbox.accounts
const agentOf = async ({handle, password, host}: typeof amina) => {
  const service = sandbox.settings[host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE']
  const agent = new Agent({service: String(service)})
  await agent.login({identifier: handle, password})
  return agent
}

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

type Shown = (props: {control: DialogControl}) => React.ReactNode

function Opened({dialog: Settings}: {dialog: Shown}) {
  const control = useDialogControl()
  return (
    <>
      <Pressable accessibilityLabel="Open" onPress={control.open} />
      <Settings control={control} />
    </>
  )
}

async function open(dialog: Shown) {
  render(
    <App>
      <SheetStage>
        <Opened dialog={dialog} />
      </SheetStage>
    </App>,
  )
  await signIn(amina)
  await press('Open')
  await screen.findByLabelText('Save', {}, {timeout: 5000})
}
const press = async (label: string) =>
  fireEvent.click(await screen.findByLabelText(label, {}, {timeout: 5000}))
const isClosed = () =>
  waitFor(() => expect(screen.queryByRole('dialog')).toBeNull(), {timeout: 5000})
const written = () =>
  sandbox.requests.flatMap(({path, body}) =>
    path.endsWith('putRecord') ? [body as {collection: string; record: object}] : [],
  )

test('what was chosen outlasts a failed save, and is written with the next one', async () => {
  const {uri} = await (await agentOf(amina)).post({text: 'Mine'})
  await open(props => <PostInteractionSettingsDialog {...props} postUri={uri} rootPostUri={uri} />)
  await press('Save')
  await isClosed()
  expect(written()).toEqual([])

  await press('Open')
  await press('Some people')
  await press('Your followers')
  await press('People you mention')
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 400})
  await press('Save')
  await waitFor(() => expect(written()).toHaveLength(1))
  await waitFor(() => expect(screen.getByLabelText('Save').ariaDisabled).not.toBe('true'))
  await press('Save')
  await isClosed()
  const allow = [{$type: 'app.zudi.feed.threadgate#followerRule'}]
  expect(written()[1]).toMatchObject({collection: 'app.zudi.feed.threadgate', record: {allow}})
})

test("in somebody else's thread one settles the quotes of one's own answer alone", async () => {
  const root = await (await agentOf(omar)).post({text: 'His'})
  const reply = {root, parent: root}
  const {uri} = await (await agentOf(amina)).post({text: 'My answer', reply})
  const before = written().length
  await open(props => (
    <PostInteractionSettingsDialog {...props} postUri={uri} rootPostUri={root.uri} />
  ))
  await press('Nobody')
  await press('Quotes of this post')
  await press('Save')
  await isClosed()
  expect(written().slice(before)).toMatchObject([
    {collection: 'app.zudi.feed.postgate', record: {post: uri, embeddingRules: [DISABLE_RULE]}},
  ])
}, 20_000)

test('a post being written keeps its settings itself; what was chosen is told at the end', async () => {
  const ofWriter: Shown = ({control}) => {
    const [settings, setSettings] = useState<Setting[]>([{type: 'everybody'}])
    const [postgate, setPostgate] = useState(() => createPostgateRecord({post: ''}))
    return (
      <PostInteractionSettingsControlledDialog
        control={control}
        threadgateAllowUISettings={settings}
        onChangeThreadgateAllowUISettings={setSettings}
        postgate={postgate}
        onChangePostgate={setPostgate}
        isDirty={settings[0].type !== 'everybody'}
        onSave={() => control.close()}
      />
    )
  }
  const before = written().length
  await open(ofWriter)
  await press('Some people')
  await press('People you follow')
  await press('Quotes of this post')
  await press('Save')
  await isClosed()
  expect(written()).toHaveLength(before)
  expect(metrics.queue.find(({event}) => event === 'composer:threadgate:save')?.payload).toEqual({
    hasChanged: true,
    persist: false,
    replyOptions: 'mention,following',
    quotesEnabled: false,
  })
}, 20_000)
