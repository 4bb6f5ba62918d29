import {act, cleanup, render, waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: false}

const persisted = await import('@/state/persisted')
const session = await import('@/state/session')
const {QueryProvider} = await import('@/state/queries/QueryProvider')
const {queryClient} = await import('@/state/queries/client')
const {useFeedFeedback} = await import('@/state/feeds/feed-feedback/feed-feedback')
const {useContentMode} = await import('./content-mode')
const {useSelectedFeed, useSetSelectedFeed} = await import('./selected-feed')

let api: ReturnType<typeof session.useSessionApi>
let agent: Agent
let selected: string | null
let select: (feed: string) => void
let mode: string
let feedback: ReturnType<typeof useFeedFeedback>

const feedOf = (name: string) => ({
  type: 'feed' as const,
  feedDescriptor: `feedgen|at://${name}`,
  acceptsInteractions: true,
  view: {did: `did:web:${name}.test`},
})

function Probe({feed}: {feed: string}) {
  api = session.useSessionApi()
  agent = session.useAgent()
  selected = useSelectedFeed()
  select = useSetSelectedFeed()
  mode = useContentMode()
  feedback = useFeedFeedback(feedOf(feed), true)
  return null
}

const app = (feed = 'a') => (
  <session.Provider>
    <QueryProvider>
      <Probe feed={feed} />
    </QueryProvider>
  </session.Provider>
)

const signIn = ({handle, password} = sandbox.accounts.amina) =>
  act(() =>
    api.login(
      {
        service: String(sandbox.settings.MIRVAK_SERVICE),
        identifier: handle,
        password,
        authFactorToken: '',
      },
      'LoginForm',
    ),
  )

beforeEach(async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
})
afterEach(() => {
  cleanup()
  queryClient.clear()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('each account finds the feed that it last chose; a guest’s choice is not kept', async () => {
  render(app())
  expect(selected).toBeNull()
  act(() => select('following'))
  expect(selected).toBe('following')
  await signIn()
  expect(selected).toBeNull()
  act(() => select('feedgen|at://mine'))
  await signIn(sandbox.accounts.youssef)
  expect(selected).toBeNull()
  await signIn()
  expect(selected).toBe('feedgen|at://mine')
})

test('without a word from the backend only the own network is shown', async () => {
  const path = 'app.mirvak.feed.getContentMode'
  render(app())
  expect(mode).toBe('mirvak_only')
  await waitFor(() => expect(mode).toBe('mix'))
  for (const fault of [{status: 500}, {drop: true}]) {
    cleanup()
    queryClient.clear()
    sandbox.faults.next(path, fault)
    render(app())
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    expect(mode).toBe('mirvak_only')
  }
})

test('what waits for one feed’s generator reaches it before another feed takes its place', async () => {
  const {rerender} = render(app('a'))
  await signIn()
  const item = `at://${agent.did}/app.zudi.feed.post/1`
  const tell = () =>
    act(() => feedback.sendInteraction({item, event: 'app.zudi.feed.defs#interactionLike'}))
  const told = () =>
    sandbox.requests
      .filter(({path}) => path.endsWith('sendInteractions'))
      .map(({headers}) => headers['atproto-proxy'])
  tell()
  rerender(app('b'))
  await waitFor(() => expect(told()).toEqual(['did:web:a.test#zudi_fg']))
  tell()
  cleanup()
  await waitFor(() => expect(told()).toEqual(['did:web:a.test#zudi_fg', 'did:web:b.test#zudi_fg']))
})
