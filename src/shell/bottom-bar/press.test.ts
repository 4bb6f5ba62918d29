/*
 * Checks where a press on a seat leads, by giving `pressSeat` a made-up navigation state and
 * recording what it asks for. Each result pairs the list of requests to the navigator with the
 * number of soft resets, so a press that should do only one of them is caught doing both.
 */
import {expect, test, vi} from 'vitest'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {pressSeat} from './press'

/**
 * Hoisted because `vi.mock` is moved above the other statements and its factory needs this mock.
 */
const closeAskField = vi.hoisted(() => vi.fn())
vi.mock('@/state/assistant/threads', () => ({closeAskField}))

/**
 * The last name is the screen on top. Keys equal names, so a key in an expectation can be read as
 * a screen.
 */
const stack = (key: string, ...names: string[]) => ({
  key,
  index: names.length - 1,
  routes: names.map(name => ({name, key: name})),
})

/** Presses a seat and tells what was asked of the navigator, and how often the screen was reset. */
function press(tab: Parameters<typeof pressSeat>[2], index: number) {
  const state = {
    index,
    routes: [
      {name: 'HomeTab', state: stack('home', 'Today')},
      {name: 'MessagesTab', state: stack('orders', 'Orders', 'Today')},
      {name: 'AITab'},
      {name: 'MarketTab', state: stack('shop', 'ShopHome', 'Product', 'Store')},
      {name: 'MyProfileTab', state: stack('you', 'Profile')},
    ],
  }
  const asked: string[] = []
  const reset = vi.fn()
  const stop = listenSoftReset(reset)
  pressSeat(
    {
      dispatch: ({type, target}) => asked.push(`${type} ${target}`),
      navigate: name => asked.push(name),
    },
    state,
    tab,
    action => action(),
  )
  stop()
  return [asked, reset.mock.calls.length]
}

test('a seat leads to the first screen of its tab, or starts it over', () => {
  expect(press('HomeTab', 0)).toEqual([[], 1])
  expect(press('AITab', 2)).toEqual([[], 1])
  expect(press('HomeTab', 1)).toEqual([['HomeTab'], 0])
  expect(press('AITab', 0)).toEqual([['AITab'], 0])
  // The shop's stack stands two screens deep, so it is popped first and then its tab is opened.
  expect(press('MarketTab', 0)).toEqual([['POP_TO_TOP shop', 'MarketTab'], 0])
  expect(press('MarketTab', 3)).toEqual([['POP_TO_TOP shop'], 0])
})

test('another tab’s first screen on top of this one is not its root', () => {
  expect(press('MessagesTab', 1)).toEqual([['POP_TO_TOP orders'], 0])
})

test('a tab that a link opened without its first screen gets it', () => {
  // "Profile" is at index 0 but isn't the tab's root, so popping couldn't help and the stack is
  // reset.
  expect(press('MyProfileTab', 4)).toEqual([['RESET you'], 0])
})

test('no field that was left open stands over the page, however deep its tab was left', () => {
  closeAskField.mockClear()
  press('HomeTab', 1)
  press('MarketTab', 0)
  // The key is that of the stack's first screen: "ShopHome", although "Store" is on top.
  expect(closeAskField.mock.calls).toEqual([['Today'], ['ShopHome']])
})
