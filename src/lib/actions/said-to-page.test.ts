import {expect, test} from 'vitest'
import {saidToPage} from './said-to-page'

const NOW = new Date(2026, 11, 30, 10)
const at = (day: number, hour: number) => new Date(2026, 11, day, hour).toISOString()

test.each<[Parameters<typeof saidToPage>[0], string, object]>([
  [
    'ride',
    'Taxi from home to gare agdal tomorrow at 8',
    {from: 'home', where: 'gare agdal', at: at(31, 8)},
  ],
  ['ride', 'gare agdal tomorrow at 8', {where: 'gare agdal', at: at(31, 8)}],
  ['ride', 'a taxi tomorrow at 8, please', {at: at(31, 8)}],
  ['ride', 'طاكسي للمطار', {where: 'المطار'}],
  ['ride', 'from home', {from: 'home', where: undefined}],
  ['eat', 'pizza tomorrow at 8pm', {what: 'pizza', at: at(31, 20)}],
  ['eat', 'je voudrais une pizza', {what: 'une pizza'}],
  ['eat', 'pizza at 8pm, please call me', {what: 'pizza', at: at(30, 20)}],
])('on the page "%s" “%s” asks for one', (page, text, said) => {
  const slots = Object.entries(saidToPage(page, text, NOW) ?? {})
  const values = slots.map(([name, slot]) => {
    const value: unknown = slot?.value
    const {name: place, iso} = Object(value)
    return [name, place ?? iso ?? value]
  })
  expect(Object.fromEntries(values)).toEqual(said)
})

test.each([
  'hello',
  'Good morning',
  'How much is a taxi to Fes?',
  'how much is a taxi to Fes',
  'I need help',
  'I want to know what is open',
  'je veux annuler ma commande',
  'I forgot my bag in the car at 8',
  'tell me a joke',
  'remind me tomorrow at 8 to call mom',
  'I want to book a table tomorrow at 8',
  'coupe de cheveux demain à 15h',
])('“%s” is for the assistant', text => {
  expect([saidToPage('ride', text, NOW), saidToPage('eat', text, NOW)]).toEqual([
    undefined,
    undefined,
  ])
})

test('a meal is asked for on no ride’s page, and a ride on no meal’s', () => {
  expect(saidToPage('ride', 'pizza tomorrow at 8pm', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'taxi to the station at 8pm', NOW)).toBeUndefined()
})
