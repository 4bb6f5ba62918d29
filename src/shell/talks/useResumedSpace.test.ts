/*
 * Plays three starts of the app in a row against a backend that always reports the same live talk,
 * and counts how often hosting is resumed.
 */
import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {currentAccount} from '@/state/session/current-account'
import {rememberLed} from '@/state/talks/led'
import {useResumedSpace} from './useResumedSpace'

/**
 * Mock factories are lifted above the imports, so what they use has to be lifted with them.
 */
const {resumeHosting} = vi.hoisted(() => ({resumeHosting: vi.fn()}))
vi.mock('@/state/talks/ActiveSpace', () => ({space: {resumeHosting}}))
vi.mock('@/components/useDrawn', () => ({useDrawn: () => true}))
vi.mock('@/lib/api/mirvak/client', async importOriginal => ({
  ...(await importOriginal<object>()),
  useIsMirvakAuthenticated: () => true,
}))
vi.mock('@/lib/live/api/streaming/streams', () => ({
  getActiveStream: async () => ({stream: {id: 'talk', kind: 'space', status: 'live'}}),
}))

afterEach(cleanup)

test('a talk goes on by itself on the phone that led it, and on no other', async () => {
  currentAccount.set({did: 'did:plc:amina'} as never)
  // Returns the running total, as the mock is not reset in between. Unmounting lets the hook look
  // again at the next start.
  const start = async () => {
    renderHook(useResumedSpace)
    // Gives the lookup and the import that follows it time to finish.
    await new Promise(done => setTimeout(done, 20))
    cleanup()
    return resumeHosting.mock.calls.length
  }
  expect(await start()).toBe(0)
  rememberLed({id: 'an older one', isSilent: false})
  expect(await start()).toBe(0)
  rememberLed({id: 'talk', isSilent: false})
  expect(await start()).toBe(1)
})
