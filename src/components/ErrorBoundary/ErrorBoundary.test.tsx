/*
 * Runs the text helpers on made-up input, then renders real boundaries around a view that throws.
 * The helper test checks how a stack is shortened and how a bundle is named. The rendering test
 * sets a plain boundary and one with its own `renderError` beside a sibling, which has to survive
 * both failures.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {bundleName, errorDetails, topFrames} from './details'
import {ErrorBoundary} from './ErrorBoundary'

afterEach(cleanup)

const bundle = (embedded: boolean, updateId: string | null, channel: string | null) => () => ({
  embedded,
  updateId,
  channel,
})

test('the details name the views and the script in which an error happened', () => {
  // Each entry ends in a line break and is joined by another, so blank lines lie between the
  // views: ten views go in, six come out.
  const stack = Array.from({length: 10}, (_, index) => `    at View${index}\n`).join('\n')
  expect(topFrames(stack).split('\n')).toEqual([0, 1, 2, 3, 4, 5].map(index => `at View${index}`))
  expect(errorDetails(new Error('x'))).toBe('Error: x\n\nembedded · ?')
  expect(bundleName(bundle(false, '0123456789', 'production'))).toBe('01234567 · production')
  expect(bundleName(bundle(true, '0123456789', null))).toBe('embedded · ?')
  expect(
    bundleName(() => {
      throw new Error('no service')
    }),
  ).toBe('bundle unknown')
})

function Broken(): never {
  throw new Error('no such room')
}

test('a part that fails is replaced, and the rest stays', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  i18n.loadAndActivate({locale: 'en', messages: {}})
  render(
    <I18nProvider i18n={i18n}>
      <Text>rest</Text>
      <ErrorBoundary>
        <Broken />
      </ErrorBoundary>
      <ErrorBoundary renderError={error => <Text>{`own: ${(error as Error).message}`}</Text>}>
        <Broken />
      </ErrorBoundary>
    </I18nProvider>,
  )
  expect(screen.getByText('rest')).toBeTruthy()
  expect(screen.getByText('own: no such room')).toBeTruthy()
  // One match only: the plain boundary prints the details, while the other one's text has `own:`
  // where this pattern wants `Error:`.
  expect(screen.getAllByText(/Error: no such room[\s\S]*at Broken/)).toHaveLength(1)
})
