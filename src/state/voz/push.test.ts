/*
 * Tests the permission hook and the question that is put once, on a preview platform whose
 * permission is set by hand. Registration is mocked, so a call to `register` means that a token
 * was sent.
 */
import {act, cleanup, renderHook, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {askForPush, resetPushAsk, usePushState} from './push'

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted too.
 */
const register = vi.hoisted(() => vi.fn())
vi.mock('@/state/notifications/push/registration', () => ({
  useMirvakPushTokenRegistration: () => register,
}))

beforeEach(() => {
  register.mockClear()
  resetPushAsk()
})
afterEach(cleanup)

const stateOf = async (permission: typeof preview.permissions.push) => {
  preview.permissions.push = permission
  const {result} = renderHook(() => usePushState(true))
  await waitFor(() => expect(result.current.state).not.toBeNull())
  return result
}

test('only who has just allowed it is registered', async () => {
  expect((await stateOf('granted')).current.state).toBe('on')
  // Permission that was there from the start is no change, so nothing is sent.
  expect(register).not.toHaveBeenCalled()
  expect((await stateOf('denied')).current.state).toBe('off')

  const result = await stateOf('undetermined')
  expect(result.current.state).toBe('ask')
  await act(() => result.current.ask())
  await waitFor(() => expect(result.current.state).toBe('on'))
  await waitFor(() => expect(register).toHaveBeenCalledOnce())
})

test('the phone asks once while the app runs', async () => {
  preview.permissions.push = 'undetermined'
  // The first call sets its flag before it awaits anything, so the second, begun in the same tick,
  // returns at once.
  await Promise.all([askForPush(register), askForPush(register)])
  expect([preview.permissions.push, register.mock.calls.length]).toEqual(['granted', 1])
  preview.permissions.push = 'undetermined'
  await askForPush(register)
  // Still undetermined: a question put again would have made it `granted`.
  expect(preview.permissions.push).toBe('undetermined')
})
