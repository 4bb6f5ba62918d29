import {expect, test} from 'vitest'
import {routeBarInput} from './route'
import {isStayAsk, stayPlace} from './stay'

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

test('who looks for a bed for the night, and where', () => {
  const cases: [string, boolean, string | null][] = [
    ['I need somewhere nice. We stay friends', false, null],
    ['I need a quiet stay for two nights', true, null],
    ['can we stay near Dakhla tomorrow?', true, 'Dakhla'],
    ['stay with me', false, null],
    ['book a bystander', false, null],
    ['Je cherche un endroit pour dormir à Essaouira', true, 'Essaouira'],
    ['I need a bed in Essaouira', true, 'Essaouira'],
    ['Un lit à vendre', false, 'vendre'],
    ['Je cherche un lit à deux places', false, 'deux places'],
    ['I sell beds in Rabat', false, 'Rabat'],
    ['أريد سريرًا في الصويرة', true, 'الصويرة'],
    ['a hotel in the old town', true, null],
    ['فين نبات في الصويرة', true, 'الصويرة'],
    ['  ', false, null],
  ]
  expect(cases.map(([input]) => [input, isStayAsk(input), stayPlace(input)])).toEqual(cases)
})
