import {i18n} from '@lingui/core'
import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {currentAccount} from '@/state/session/current-account'
import {rememberLed} from '@/state/talks/led'
import {useResumedSpace} from './useResumedSpace'

const phone = vi.hoisted(() => ({
  resumeHosting: vi.fn(),
  resume: vi.fn(),
  showNotice: vi.fn(),
  stopStream: vi.fn(async () => {}),
  getActiveStream: vi.fn(async () => ({stream: {id: 'talk', kind: 'space', status: 'live'}})),
}))
vi.mock('@/state/talks/ActiveSpace', () => ({resumeHosting: phone.resumeHosting}))
vi.mock('@/state/live/session/own', () => ({live: {resume: phone.resume}}))
vi.mock('@/state/shell/notices', () => ({showNotice: phone.showNotice}))
vi.mock('@/base/useDrawn', () => ({useDrawn: () => true}))
vi.mock('@/lib/api/mirvak/client', async importOriginal => ({
  ...(await importOriginal<object>()),
  useIsMirvakAuthenticated: () => true,
}))
vi.mock('@/lib/live/api/streaming/streams', () => ({
  stopStream: phone.stopStream,
  getActiveStream: phone.getActiveStream,
}))

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

async function start() {
  renderHook(useResumedSpace)
  await new Promise(done => setTimeout(done, 20))
  cleanup()
}

test('only the phone that led it is asked, and only while it goes on', async () => {
  currentAccount.set({did: 'did:plc:amina'} as never)
  await start()
  rememberLed({id: 'an older one', isSilent: false})
  await start()
  // The server never heard of the end.
  rememberLed({id: 'talk', isSilent: false, isOver: true})
  await start()
  expect(phone.stopStream).toHaveBeenCalledOnce()
  expect(phone.showNotice).not.toHaveBeenCalled()
})

test.each([
  ['live', true, phone.resume],
  ['talk', false, phone.resumeHosting],
])('a %s goes on once its host says so, and ends if they wish', async (_, isShow, resume) => {
  phone.stopStream.mockClear()
  rememberLed({id: 'talk', isSilent: false, isShow})
  for (const answer of [null, 'end', 'resume']) {
    phone.showNotice.mockResolvedValueOnce(answer)
    await start()
    const calls = () => [phone.stopStream.mock.calls.length, resume.mock.calls.length]
    await expect.poll(calls).toEqual([answer === null ? 0 : 1, answer === 'resume' ? 1 : 0])
  }
})

test('a host whose first answer was lost is asked once the app is back in front', async () => {
  phone.showNotice.mockReset().mockResolvedValue(null)
  phone.getActiveStream.mockClear().mockRejectedValueOnce(new Error('Failed to fetch'))
  rememberLed({id: 'talk', isSilent: false})
  renderHook(useResumedSpace)
  await expect.poll(() => phone.getActiveStream.mock.results.length).toBeGreaterThan(0)
  expect(phone.showNotice).not.toHaveBeenCalled()
  for (const state of ['background', 'active', 'background', 'active']) preview.appState.set(state)
  await expect.poll(() => phone.showNotice.mock.calls.length).toBe(1)
})
