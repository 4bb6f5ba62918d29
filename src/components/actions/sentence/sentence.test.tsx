/*
 * Checks how short labels are joined, how words type themselves out or swap, and how a sentence
 * changes at midnight. Two small components print what `useTyped` and `useSlideSwap` return, and
 * `typed` reads it back from the page. Fake timers are set before each test and moved on by
 * `wait`; the swap test goes back to real ones and polls instead.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {ActionSentence} from './ActionSentence'
import {useSlideSwap} from './useSlideSwap'
import {useTyped} from './useTyped'
import {unbroken} from './Word'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms))

// The limits are 22 characters and three pieces: 'Aït Benhaddou, Morocco' has exactly 22 and is
// joined, while the '!' makes 23 and leaves it as it was. 'a b c d' is short, but has four pieces.
test.each([
  ['Fri to Sun', 'Fri\u00A0to\u00A0Sun'],
  ['in the very big town of', 'in the very big town of'],
  ['a b c d', 'a b c d'],
  ['Aït Benhaddou, Morocco', 'Aït\u00A0Benhaddou,\u00A0Morocco'],
  ['Aït Benhaddou, Morocco!', 'Aït Benhaddou, Morocco!'],
])('%s breaks only where it is long', (label, line) => expect(unbroken(label)).toBe(line))

const Typed = ({text, retype = true}: {text: string; retype?: boolean}) => (
  <p>{`[${useTyped(text, retype)}]`}</p>
)
/**
 * The brackets let the paragraph be found while its text is still empty, and `textContent` keeps
 * the space at the end of 'this '.
 */
const typed = () => screen.getByText(/^\[/).textContent!.slice(1, -1)

test('only what is new in a word is typed', () => {
  const {rerender} = render(<Typed text="this" />)
  expect(typed()).toBe('')
  wait(32)
  expect(typed()).toBe('th')
  wait(32)
  rerender(<Typed text="this week" />)
  expect(typed()).toBe('this')
  wait(16)
  expect(typed()).toBe('this ')
  // 'today' does not begin with 'this ', so it is typed from nothing: one tick gives 't', four
  // more the rest.
  rerender(<Typed text="today" />)
  expect(typed()).toBe('')
  wait(16)
  expect(typed()).toBe('t')
  wait(64)
  expect(typed()).toBe('today')
  expect(vi.getTimerCount()).toBe(0)
  rerender(<Typed text="tonight" retype={false} />)
  expect(typed()).toBe('tonight')
})

test('long texts come faster, and no emoji is cut in two', () => {
  // 90 letters / 60 rounds to a step of 2 for each tick.
  const {rerender} = render(<Typed text={'a'.repeat(90)} />)
  wait(16)
  expect(typed()).toBe('aa')
  rerender(<Typed text="🌊 sea" />)
  wait(16)
  // The wave takes two code units, and the first tick reaches only one of them.
  expect(typed()).toBe('')
  wait(16)
  expect(typed()).toBe('🌊')
})

const Swapped = ({name}: {name: string}) => <p>{`[${useSlideSwap(name).shown}]`}</p>

test('what changes twice while it leaves is swapped once, and what comes back is not', async () => {
  vi.useRealTimers()
  const seen: string[] = []
  const {rerender} = render(<Swapped name="a" />)
  const look = async (ms: number) => {
    for (let at = 0; at < ms; at += 10) {
      await act(() => new Promise(resolve => setTimeout(resolve, 10)))
      if (seen.at(-1) !== typed()) seen.push(typed())
    }
  }
  rerender(<Swapped name="b" />)
  await look(10)
  rerender(<Swapped name="a" />)
  await look(200)
  expect(seen).toEqual(['a'])
  // 'c' arrives about 10 ms into the 110 ms slide. The cut-off animation does not count as
  // finished, so 'b' is never set.
  rerender(<Swapped name="b" />)
  await look(10)
  rerender(<Swapped name="c" />)
  await look(300)
  expect(seen).toEqual(['a', 'c'])
})

test('the night of tomorrow is tonight as soon as it is midnight', () => {
  // Months count from 0, so this is 14 March, 30 seconds before midnight; 1 + 61 seconds later it
  // is 00:00:31 on the 15th.
  vi.setSystemTime(new Date(2099, 2, 14, 23, 59, 30))
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const nights = {value: {from: '2099-03-15', to: '2099-03-16'}, weak: false}
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <ActionSentence action={{key: 'stay', slots: {nights}, editing: null, inTab: false}} />
    </I18nProvider>,
  )
  const said = () => container.textContent!.replaceAll('\u00A0', ' ')
  wait(1000)
  expect(said()).toContain('tomorrow night')
  wait(61_000)
  wait(1000)
  expect(said()).toContain('tonight')
})
