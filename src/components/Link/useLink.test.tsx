/*
 * Checks what `useLink` does with a press before and after it hands over to `followLink`. The
 * filled host logs whether a screen, the opener or the warning was reached, and each case expects
 * one of these at most.
 */
import {renderHook} from '@testing-library/react'
import type {GestureResponderEvent} from 'react-native'
import {expect, test, vi} from 'vitest'
import {ZUDI_APP_URL} from '@/lib/links/hosts'
import {linkHost} from './host'
import {useLink} from './useLink'

function press(to: string, displayText = '') {
  const log: string[] = []
  linkHost.fill(() => ({
    useNavigation: () => ({
      dispatch: () => void log.push('screen'),
      navigate: vi.fn(),
      getState: () => undefined,
    }),
    useOpenLink: () => async url => void log.push(`open ${url}`),
    useLinkWarning:
      () =>
      ({href}) =>
        void log.push(`warn ${href}`),
    // Every path has a route here, so "screen" shows only that the link stayed in the app.
    matchPath: () => ['Profile', {}],
    isAtTabRoot: () => false,
    emitSoftReset: vi.fn(),
  }))
  const {result} = renderHook(() => useLink({to, displayText}))
  // An empty event counts as not prevented, so the press goes on.
  result.current.onPress({} as GestureResponderEvent)
  return log
}

// The warning needs a web or mail address whose text misleads, which is why the intent goes
// straight to the opener.
test.each([
  ['/profile/amina', '', ['screen']],
  [`${ZUDI_APP_URL}/profile/amina`, '', ['screen']],
  ['#', 'Send it again', []],
  ['https://bank.example/', 'bank.example', ['open https://bank.example/']],
  ['https://bad.example/', 'bank.example', ['warn https://bad.example/']],
  // The opener says that these can't be opened. Here they must not look like a dead button.
  ['intent://x#Intent;end', 'a game', ['open intent://x#Intent;end']],
  // A page for feed readers, which no screen shows.
  [`${ZUDI_APP_URL}/profile/amina/rss`, '', ['open /profile/amina/rss']],
])('a press on %s', (to, displayText, expected) => {
  expect(press(to, displayText)).toEqual(expected)
})
