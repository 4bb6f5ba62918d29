/*
 * Renders SheetCatch around a page that throws on demand, and checks that the failure is reported,
 * can be retried or closed, and ends with a new key or a reopened sheet. A log transport collects
 * the reports of one test and comes off after it. `broken` and `mounts` outlive a test, so a test
 * that renders sets what it needs first.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useEffect} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Text} from '@/components/Text/Text'
import {addTransport, type Metadata} from '@/logger'
import {reportSheetFailure} from './report'
import {SheetCatch} from './SheetCatch'

i18n.loadAndActivate({locale: 'en', messages: {}})

type Entry = {message: string | Error; metadata: Metadata}
let log: Entry[] = []
let stop = () => {}

beforeEach(() => {
  log = []
  stop = addTransport((_level, _context, message, metadata) => log.push({message, metadata}))
  // React prints caught render errors to the console as well; this keeps them out of the test
  // output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => {
  stop()
  cleanup()
  vi.restoreAllMocks()
})

let broken = false
let mounts = 0
/**
 * A render that throws is not committed, so its effect does not run: `mounts` counts real mounts,
 * and re-renders leave it alone.
 */
function Page() {
  useEffect(() => void mounts++, [])
  if (broken) throw new Error('no such order')
  return <Text>The page</Text>
}

const sheet = (props: {open?: boolean; resetKey?: unknown; onClose?: () => void} = {}) => (
  <I18nProvider i18n={i18n}>
    <SheetCatch open onClose={() => {}} {...props}>
      <Page />
    </SheetCatch>
  </I18nProvider>
)

test('a page that fails can be tried again, or closed', () => {
  broken = true
  const onClose = vi.fn()
  render(sheet({onClose}))
  expect(log).toHaveLength(1)
  fireEvent.click(screen.getByTestId('mirvakSheetFailedClose'))
  expect(onClose).toHaveBeenCalledOnce()
  // The page throws again on this retry, which is why a second report is expected.
  fireEvent.click(screen.getByTestId('mirvakSheetFailedRetry'))
  expect(log).toHaveLength(2)
  broken = false
  fireEvent.click(screen.getByTestId('mirvakSheetFailedRetry'))
  expect(screen.getByText('The page')).toBeTruthy()
})

test.each([
  ['a new key', [{resetKey: 2}]],
  ['opening again', [{open: false}, {open: true}]],
])('%s gives a failed page a fresh start', (_, steps) => {
  broken = true
  const view = render(sheet({resetKey: undefined}))
  broken = false
  // The cause is gone, but the key and `open` are unchanged, so the failure stays on show. This
  // proves that the steps below bring the page back, not a mere re-render.
  view.rerender(sheet())
  expect(screen.queryByText('The page')).toBeNull()
  for (const step of steps) view.rerender(sheet(step))
  expect(screen.getByText('The page')).toBeTruthy()
})

test('a new key leaves healthy pages as they are', () => {
  broken = false
  mounts = 0
  const view = render(sheet({resetKey: 1}))
  view.rerender(sheet({resetKey: 2}))
  expect(mounts).toBe(1)
})

test('a report tells what failed and of whom nothing', () => {
  const error = new TypeError('no profile "Amina H" for did:plc:abc123 (amina@mail.example)')
  // The stack repeats the message and adds an id in a frame, so it needs both the swapped message
  // and a pass of its own.
  error.stack = `TypeError: ${error.message}\n    at load (did:web:shop.example/x.js:1)`
  reportSheetFailure(error, '\n    at Page (app.js:1:2)\n    at SheetCatch (app.js:3:4)')
  reportSheetFailure('gone: did:plc:xyz')
  const [first, second] = log as {message: Error; metadata: Metadata}[]
  expect(first.message.name).toBe('TypeError')
  expect(first.message.message).toBe('no profile "…" for did:… (…@…)')
  expect(first.message.stack).not.toMatch(/Amina|abc123|shop\.example/)
  expect(first.metadata.components).toBe('Page < SheetCatch')
  expect(second.message.message).toBe('gone: did:…')
})
