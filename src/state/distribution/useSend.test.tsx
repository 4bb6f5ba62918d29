import {i18n} from '@lingui/core'
import {act, renderHook, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'

const tell = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({showError: tell}))
vi.mock('./useIsOwnAnswer', () => ({useIsOwnAnswer: () => () => true}))

i18n.loadAndActivate({locale: 'en', messages: {}})
const {useSend} = await import('./useSend')

test('why something failed stands in its form, and reaches who has left by a toast', async () => {
  const {result, unmount} = renderHook(useSend)
  const answer = Promise.withResolvers<never>()
  const failed = 'The office could not be saved.'
  const send = (act: () => Promise<unknown>) => result.current.send({act, failed})
  act(() => send(() => Promise.reject(new Error('InternalError'))))
  await waitFor(() => expect(result.current.error).toBe(failed))
  expect(tell).not.toHaveBeenCalled()

  await waitFor(() => expect(result.current.isBusy).toBe(false))
  act(() => send(() => answer.promise))
  unmount()
  answer.reject(new Error('InternalError'))
  await waitFor(() => expect(tell).toHaveBeenCalledWith(expect.anything(), failed))
})
