import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {Agent} = await import('@/atproto/agent')
const {mockLabel} = await import('@/atproto/moderation/mock')
const {App} = await import('@/state/queries/testing')
const persisted = await import('@/state/persisted')
const {appealLabel} = await import('@/state/moderation/appeal')
const {ContentHider} = await import('./ContentHider')
const {PostAlerts} = await import('./PostAlerts')

beforeEach(async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  await persisted.init()
})
afterEach(cleanup)
afterAll(() => sandbox.close())

const draw = (view: React.ReactElement) =>
  render(
    <I18nProvider i18n={i18n}>
      <App>{view}</App>
    </I18nProvider>,
  )

const source = {type: 'user'} as const
const mute = {type: 'muted', source, priority: 6} as const
const hidden = {type: 'hidden', source, priority: 6} as const

test.each([
  ['a mere mute, ignored', {filters: [mute], blurs: [mute]}, true, false],
  ['a mute', {filters: [mute], blurs: [mute]}, false, true],
  ['more than a mute', {filters: [mute, hidden], blurs: [hidden]}, true, true],
  ['nothing that covers', {filters: [hidden], blurs: []}, false, false],
])('%s', (_, causes, ignoreMute, covered) => {
  const seen: boolean[] = []
  draw(
    <ContentHider modui={{...causes, noOverride: false}} ignoreMute={ignoreMute}>
      {({active}) => {
        seen.push(active)
        return 'the post'
      }}
    </ContentHider>,
  )
  expect(seen).toContain(covered)
  expect(screen.queryByText('the post') === null).toBe(covered)
})

test('what must stay covered offers no way to see it', () => {
  draw(<ContentHider modui={{filters: [], blurs: [hidden], noOverride: true}}>secret</ContentHider>)
  expect([screen.queryByText('Show'), screen.queryByText('secret')]).toEqual([null, null])
})

test('each reason is told once, but those of the view as they are given', () => {
  draw(
    <PostAlerts
      modui={{alerts: [hidden, hidden], informs: [mute]}}
      additionalCauses={[mute, mute]}
    />,
  )
  expect(screen.getAllByRole('button')).toHaveLength(4)
  cleanup()
  expect(draw(<PostAlerts modui={{alerts: [], informs: []}} />).container.textContent).toBe('')
})

test('an appeal reaches the labeler that placed the label', async () => {
  const {did, handle, password} = sandbox.accounts.amina
  const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  await agent.login({identifier: handle, password})
  const src = String(sandbox.settings.MIRVAK_LABELER_DID)
  const uri = `at://${did}/app.zudi.feed.post/3k`
  await appealLabel(agent, mockLabel({val: 'rumour', uri: did, src}), {did}, 'No')
  await appealLabel(agent, mockLabel({val: 'rumour', uri, src}), {uri, cid: 'bafy'}, 'No')
  const sent = sandbox.requests.filter(({path}) => path.endsWith('createReport'))
  expect(sent.map(({body}) => (body as {subject: object}).subject)).toEqual([
    {$type: 'com.atproto.admin.defs#repoRef', did},
    {$type: 'com.atproto.repo.strongRef', uri, cid: 'bafy'},
  ])
  expect(sent[0].headers['atproto-proxy']).toBe(`${src}#atproto_labeler`)
})
