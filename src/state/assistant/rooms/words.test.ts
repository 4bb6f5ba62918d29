import {expect, test} from 'vitest'
import {routeBarInput} from './route'

test('what is typed in a bar is looked up or asked', () => {
  const cases: [string, string][] = [
    ['', 'search:'],
    ['  tea bowl ', 'search:tea bowl'],
    ['@amina.zudi.app', 'search:amina.zudi.app'],
    ['tea bowl?', 'general'],
    ['شاي أخضر؟', 'general'],
    ['a bowl of tea', 'general'],
    ['buy order', 'orders'],
    ['book sales', 'metric'],
    ['haircut', 'book'],
    ['un cadeau', 'shop'],
  ]
  const told = cases.map(([input]) => {
    const route = routeBarInput(input)
    return [input, route.kind === 'vorn' ? route.intent : `search:${route.q}`]
  })
  expect(told).toEqual(cases)
})
