import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {StatusView} from '@/atproto/lexicon/actor'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {metrics} = await import('@/state/analytics/metrics')
const {useFollowLiveStreams} = await import('@/state/live/live-now')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {updateProfileShadow} = await import('@/state/cache/profile-shadow')
const {queryClient} = await import('@/state/queries/client')
const {PreviewableUserAvatar} = await import('./PreviewableUserAvatar')

const {amina, kenza, khadija, youssef} = sandbox.accounts

beforeEach(async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
})
afterEach(() => {
  closeApp()
  cleanup()
})
afterAll(() => sandbox.close())

const HOUR = 3600_000
const liveOn = (uri: string, endsIn = HOUR): StatusView => ({
  status: 'app.zudi.actor.status#live',
  record: {},
  isActive: true,
  expiresAt: new Date(Date.now() + endsIn).toISOString(),
  embed: {
    $type: 'app.zudi.embed.external#view',
    external: {uri, title: 'Records', description: ''},
  },
})

test.each([
  ['live', liveOn('https://www.twitch.tv/kenza'), 'button'],
  ['live until a moment ago', liveOn('https://www.twitch.tv/kenza', -1), 'link'],
  ['live where nobody may go live', liveOn('https://twitch.tv.example/kenza'), 'link'],
  ['not live', undefined, 'link'],
])('the picture of somebody who is %s', async (_, status, role) => {
  const track = vi.spyOn(metrics, 'track').mockImplementation(() => {})
  const view = <PreviewableUserAvatar size={40} profile={{...kenza, status}} />
  render(<App>{view}</App>)
  const picture = await screen.findByRole(role, {name: /picture/})
  expect(screen.queryByText('LIVE') !== null).toBe(role === 'button')
  if (role === 'link') return
  act(() => void fireEvent.click(picture))
  const event = {subject: kenza.did, from: 'post'}
  expect(track).toHaveBeenCalledWith('live:card:open', event, expect.anything())
})

test('a picture that stands there already follows its owner’s new face', async () => {
  const {did, handle} = youssef
  const view = <PreviewableUserAvatar size={40} profile={{did, handle, displayName: 'Youssef'}} />
  render(<App>{view}</App>)
  await screen.findByRole('link', {name: /^Youssef’s/})
  act(() => updateProfileShadow(queryClient, did, {displayName: 'The cook'}))
  await screen.findByRole('link', {name: /^The cook’s/})
})

function Faces() {
  useBackend()
  useFollowLiveStreams(true)
  return [khadija, youssef].map(({did, handle}) => (
    <PreviewableUserAvatar key={did} size={40} profile={{did, handle, displayName: handle}} />
  ))
}

test('a stream in the app marks the pictures of its host alone, which still open the profile', async () => {
  render(
    <App>
      <Faces />
    </App>,
  )
  await signIn(amina)
  await waitFor(() => expect(screen.getAllByText('LIVE')).toHaveLength(1), {timeout: 5000})
  const [host] = screen.getAllByRole('link')
  expect(host.textContent).toContain('LIVE')
})
