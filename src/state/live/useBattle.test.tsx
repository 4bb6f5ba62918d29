import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {LiveSession} from './session/useLiveSession'
import {useBattle} from './useBattle'

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test.each(['a', undefined])(
  'the result of battle %s leaves, and the next one is seen',
  battleId => {
    const handlers = new Map<string, (frame: object) => void>()
    const on = (type: string, handler: (frame: object) => void) => {
      handlers.set(type, handler)
      return () => {}
    }
    const session = {on, streamId: '7', phase: 'live'} as unknown as LiveSession
    const {result} = renderHook(() => useBattle({session, isHost: true, inLine: words => words}), {
      wrapper: ({children}: PropsWithChildren) => (
        <I18nProvider i18n={i18n}>{children}</I18nProvider>
      ),
    })
    const hear = (type: string) => act(() => handlers.get(type)?.({type, battleId}))
    for (const _ of [1, 2]) {
      hear('battle-started')
      expect(result.current.phase).toBe('on')
      hear('battle-ended')
      expect(result.current.phase).toBe('over')
      act(() => vi.advanceTimersByTime(10_000))
      expect(result.current.phase).toBe('none')
    }
  },
)
