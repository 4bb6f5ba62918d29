import {i18n} from '@lingui/core'
import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {currentAccount} from '@/state/session/current-account'
import {rememberLed} from '@/state/talks/led'
import {useResumedSpace} from './useResumedSpace'

const phone = vi.hoisted(() => ({
  resumeHosting: vi.fn(),
  resume: vi.fn(),
  showNotice: vi.fn(),
  stopStream: vi.fn(async () => {}),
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
  getActiveStream: async () => ({stream: {id: 'talk', kind: 'space', status: 'live'}}),
}))

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

async function start() {
  renderHook(useResumedSpace)
  await new Promise(done => setTimeout(done, 20))
  cleanup()
}

test('a talk goes on by itself on the phone that led it, and on no other', async () => {
  currentAccount.set({did: 'did:plc:amina'} as never)
  await start()
  rememberLed({id: 'an older one', isSilent: false})
  await start()
  expect(phone.resumeHosting).not.toHaveBeenCalled()
  rememberLed({id: 'talk', isSilent: false})
  await start()
  expect(phone.resumeHosting).toHaveBeenCalledOnce()

  // The server never heard of the end.
  rememberLed({id: 'talk', isSilent: false, isOver: true})
  await start()
  expect(phone.resumeHosting).toHaveBeenCalledOnce()
  expect(phone.stopStream).toHaveBeenCalledOnce()
  phone.stopStream.mockClear()
})

test('a live goes on once its host says so, and ends if they wish', async () => {
  rememberLed({id: 'talk', isSilent: false, isShow: true})
  for (const answer of [null, 'end', 'resume']) {
    phone.showNotice.mockResolvedValueOnce(answer)
    await start()
    const calls = () => [phone.stopStream.mock.calls.length, phone.resume.mock.calls.length]
    await expect.poll(calls).toEqual([answer === null ? 0 : 1, answer === 'resume' ? 1 : 0])
  }
})
