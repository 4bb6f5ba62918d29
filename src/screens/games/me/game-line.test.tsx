/*
 * Moves a faked clock on under a rendered GameLine, to show that its text changes without new
 * props.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {GameLine} from './GameLine'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

const NOW = Date.parse('2040-05-01T12:00:00Z')

beforeEach(() => {
  vi.useFakeTimers({now: NOW})
  i18n.loadAndActivate({locale: 'en', messages: {}})
})
afterEach(() => {
  // Unmounting comes first, so that timers cleared on unmount are still cleared on the fake clock
  // that set them.
  cleanup()
  vi.useRealTimers()
})

test('how long ago a game was played goes on while the page is looked at', () => {
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <GameLine game="mariass" plays={1} last={NOW - 120_000} />
    </I18nProvider>,
  )
  expect(container.textContent).toContain('2m\u00A0ago')
  // 120 s and 61 s make 181 s, just past three minutes.
  act(() => vi.advanceTimersByTime(61_000))
  expect(container.textContent).toContain('3m\u00A0ago')
})
