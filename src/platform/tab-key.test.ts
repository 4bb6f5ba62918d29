// @vitest-environment jsdom
import {expect, test} from 'vitest'
import {followFocus, moveTab} from './tab-key'

/**
 * Gives the id of the control that Tab leads to. Where `moveTab` leaves the key to the browser,
 * nothing has prevented the event.
 */
const after = (from: string, shiftKey = false) => {
  document.getElementById(from)!.focus()
  // Without `cancelable`, `preventDefault` would do nothing and `defaultPrevented` would stay
  // false.
  const event = new KeyboardEvent('keydown', {key: 'Tab', shiftKey, cancelable: true})
  moveTab(event)
  return event.defaultPrevented ? document.activeElement!.id : 'out of the page'
}

test('the Tab key goes round in a dialog', () => {
  document.body.innerHTML = `<button id="behind"></button>
    <div id="dialog" role="dialog" aria-modal="true" tabindex="-1">
      <button id="first"></button><input id="middle"><button id="last"></button><button disabled></button>
    </div>
    <div id="empty" role="dialog" aria-modal="true" tabindex="-1"></div>`
  const ids = ['dialog', 'first', 'middle', 'last', 'empty']
  // The disabled button is no stop, so "last" leads round to "first". With its tabindex of -1 the
  // dialog can be a start but not a stop, and an empty one keeps the focus.
  expect(ids.map(id => after(id))).toEqual(['first', 'middle', 'last', 'first', 'empty'])
  expect([after('first', true), after('last', true)]).toEqual(['last', 'middle'])
})

test('elsewhere it passes over what a screen reader would not hear either', () => {
  document.body.innerHTML = `<button id="a"></button>
    <div aria-hidden="true"><button id="away"></button></div>
    <button id="b"></button>`
  // A hidden button still has its place in the document: from "away" the next stop is "b". Behind
  // "b" nothing is left.
  expect([after('a'), after('away'), after('b'), after('b', true)]).toEqual([
    'b',
    'b',
    'out of the page',
    'a',
  ])
})

test('from nowhere the browser moves, and never stays at something hidden', async () => {
  document.body.innerHTML = `<div aria-hidden="true"><button id="away"></button></div>
    <button id="a"></button>`
  // With no control in focus and none remembered, the key is left to the browser, and a timer
  // looks where the focus landed. Focusing "away" plays that landing.
  moveTab(new KeyboardEvent('keydown', {key: 'Tab'}))
  document.getElementById('away')!.focus()
  await expect.poll(() => document.activeElement!.id).toBe('a')
})

test('the rows of a list come as they are read, whichever was drawn first', () => {
  document.body.innerHTML = `<button id="head"></button><div>
      <div style="position: absolute; top: 320px"><button id="third"></button></div>
      <div style="position: absolute; top: 0px"><button id="first"></button><button id="more"></button></div>
      <div style="position: absolute; top: 96px"><button id="second"></button></div>
    </div><button id="foot"></button>`
  // Rows go by their `top`, so 0, 96, 320. "first" and "more" share a row, where the order of the
  // document decides, as it does for "head" and "foot".
  const ids = ['head', 'first', 'more', 'second', 'third']
  expect(ids.map(id => after(id))).toEqual([...ids.slice(1), 'foot'])
  expect(['foot', 'third', 'first'].map(id => after(id, true))).toEqual(['third', 'second', 'head'])
})

test('back on a page, it goes on from the control that led away', () => {
  // Has to come before the focus moves, as only what it sees is remembered.
  followFocus(document)
  document.body.innerHTML = `<div id="list">
      <button id="a"></button><button id="b"></button><button id="c"></button>
    </div><div id="page"><button id="back"></button></div>`
  const [list, page] = ['list', 'page'].map(id => document.getElementById(id)!)
  document.getElementById('b')!.focus()
  list!.ariaHidden = 'true'
  document.getElementById('back')!.focus()
  // With its control gone, the focus falls back to the body. "back" is no longer connected, so "b"
  // is the latest one remembered that is, and Tab goes on to "c".
  page!.remove()
  // While the list is hidden, "b" would not count as a place to go on from.
  list!.ariaHidden = null
  moveTab(new KeyboardEvent('keydown', {key: 'Tab'}))
  expect(document.activeElement!.id).toBe('c')
})
