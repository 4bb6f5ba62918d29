/*
 * Runs the notice queue through its real host, on a fake clock. `ask` queues a notice and writes
 * its answer into `answers` when the promise resolves, so the list shows both what was answered
 * and in which order. Time passes only through `wait`, which makes the moment of each answer
 * exact.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {askInDusk, NoticeSheetHost, showNotice} from '.'

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => vi.useFakeTimers())
// The host is unmounted while the clock is still fake, so its last timers are cleared on the clock
// that set them.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const host = () =>
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <NoticeSheetHost />
      </SafeAreaProvider>
    </I18nProvider>,
  )

/** Asks, and notes the answer under the title once it comes. */
const answers: [string, string | null][] = []
function ask(title: string, body?: string[]) {
  const actions = [
    {key: 'yes', label: `Yes to ${title}`, tone: 'strong'} as const,
    {key: 'no', label: 'No'},
  ]
  // `void` keeps the promise from `act`, which would otherwise wait for an answer that the test
  // has yet to give.
  act(() => void showNotice({title, body, actions}).then(key => answers.push([title, key])))
}
/**
 * The async form also lets promises run, so that a `then` has been called by the time it returns.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
/** The card comes a frame after its ground. */
const FRAME = 20
const title = () => screen.queryByRole('heading')?.textContent
beforeEach(() => {
  answers.length = 0
})

test('notices come one after another, each answered once its card has left', async () => {
  host()
  ask('One', ['Why', ' ', 'How'])
  ask('Two')
  await wait(FRAME)
  expect(title()).toBe('One')
  expect(screen.getByText('How')).toBeTruthy()
  fireEvent.click(screen.getByText('Yes to One'))
  // Going back while the card leaves must not replace the "yes" already given.
  act(() => void preview.back())
  // One millisecond before the end nobody has been told and the card is still there.
  await wait(299)
  expect([answers.length, title()]).toEqual([0, 'One'])
  await wait(1)
  expect(answers).toEqual([['One', 'yes']])
  await wait(FRAME)
  expect(title()).toBe('Two')
  act(() => void preview.back())
  await wait(300)
  expect([answers[1], title()]).toEqual([['Two', null], undefined])
})

test('a question in a dark room is as dark, and the next one elsewhere is not', async () => {
  host()
  const leave = askInDusk()
  ask('In the room')
  // The room is left before either card is drawn: the tone is settled when a notice is asked, not
  // when it is shown.
  leave()
  ask('Elsewhere')
  await wait(FRAME)
  const ground = () => screen.getByTestId('noticeCard').style.backgroundColor
  const dark = ground()
  act(() => void preview.back())
  await wait(300 + FRAME)
  expect([dark, ground()]).toEqual(['rgb(32, 29, 27)', 'rgb(255, 255, 255)'])
})

test('a question goes with the account that it was asked of, also when it has just been answered', async () => {
  host()
  for (const name of ['One', 'Two']) ask(name)
  await wait(FRAME)
  fireEvent.click(screen.getByText('Yes to One'))
  // The "yes" is still held back for the leaving card, so the reset turns it into null. "Two" gets
  // null without ever being shown.
  act(() => void resetAccountData())
  await wait(300)
  expect([answers, title()]).toEqual([
    [
      ['One', null],
      ['Two', null],
    ],
    undefined,
  ])
})

test('with the last host gone, everybody is told null in order', async () => {
  const {unmount} = host()
  for (const name of ['One', 'Two', 'Three']) ask(name)
  await wait(FRAME)
  fireEvent.click(screen.getByText('Yes to One'))
  // Short of the 300 ms after which "One" would have been told "yes".
  await wait(100)
  unmount()
  await wait(1000)
  expect(answers).toEqual([
    ['One', null],
    ['Two', null],
    ['Three', null],
  ])
  // Without a host a notice is answered at once and not kept, so the host mounted below finds
  // nothing to show.
  ask('Four')
  await wait(0)
  expect(answers[3]).toEqual(['Four', null])
  host()
  expect(title()).toBeUndefined()
})
