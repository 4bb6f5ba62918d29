// @vitest-environment jsdom
import {expect, test} from 'vitest'
import {keepTabInside} from './tab-key'

test('the Tab key stays in a dialog, and is left alone elsewhere', () => {
  document.body.innerHTML = `<button id="behind"></button>
    <div id="dialog" role="dialog" aria-modal="true" tabindex="-1">
      <button id="first"></button><input id="middle"><button id="last"></button><button disabled></button>
    </div>`
  const after = (from: string, shiftKey = false) => {
    document.getElementById(from)!.focus()
    const event = new KeyboardEvent('keydown', {key: 'Tab', shiftKey, cancelable: true})
    keepTabInside(event)
    return event.defaultPrevented ? document.activeElement!.id : 'as always'
  }
  expect(['dialog', 'first', 'middle', 'last', 'behind'].map(id => after(id))).toEqual([
    'first',
    'as always',
    'as always',
    'first',
    'as always',
  ])
  expect([after('first', true), after('last', true)]).toEqual(['last', 'as always'])
})
