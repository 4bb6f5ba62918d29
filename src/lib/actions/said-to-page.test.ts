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
  ['ride', 'it’s urgent, take me to the hospital', {where: 'the hospital', at: true}],
  ['ride', 'I’m 10 minutes late, take me to the station', {where: 'the station'}],
  ['ride', 'j’ai 10 minutes de retard, emmenez-moi à la gare', {where: 'la gare'}],
  ['ride', 'to the airport at 8pm, I pay by card', {where: 'the airport', at: at(30, 20)}],
  ['ride', 'laissez-moi à la gare', {where: 'la gare'}],
  ['ride', 'from home', {from: 'home', where: undefined}],
  ['eat', 'pizza tomorrow at 8pm', {what: 'pizza', at: at(31, 20)}],
  ['eat', 'je voudrais une pizza', {what: 'une pizza'}],
  ['eat', 'I want to have dinner at 8pm', {what: 'meal:dinner', at: at(30, 20)}],
  ['eat', 'change of plan, sushi at 8pm', {what: 'sushi', at: at(30, 20)}],
  ['eat', 'pizza at 8pm, please call me', {what: 'pizza', at: at(30, 20)}],
  ['eat', 'un couscous à 20h, payer à la livraison', {what: 'un couscous', at: at(30, 20)}],
  ['eat', 'C’est pour ce soir, un couscous à 20h', {what: 'un couscous', at: at(30, 20)}],
  ['eat', 'It’s for 8pm: a burger', {what: 'a burger', at: at(30, 20)}],
  ['eat', 'It’s for 8pm: two burgers', {what: 'burgers', at: at(30, 20)}],
])('on the page "%s" “%s” asks for one', (page, text, said) => {
  const slots = Object.entries(saidToPage(page, text, NOW) ?? {})
  const values = slots.map(([name, slot]) => {
    const value: unknown = slot?.value
    const {name: place, iso, now} = Object(value)
    return [name, place ?? iso ?? now ?? value]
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
  'I want my money back',
  'I want to stop the order',
  'I want to pay for the ride by card',
  'leave it at the door please',
  'it is 30 minutes late',
  'je voudrais changer d’adresse',
  'svp sans oignons',
  'بغيت نبدل العنوان',
  'bghit flousi',
  'I want to book a table tomorrow at 8',
  'coupe de cheveux demain à 15h',
])('“%s” is for the assistant', text => {
  expect([saidToPage('ride', text, NOW), saidToPage('eat', text, NOW)]).toEqual([
    undefined,
    undefined,
  ])
})

test('who waits for a meal tells of it', () => {
  expect(saidToPage('eat', 'C’est pour ce soir, annulez', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'c’est pour 20h et toujours rien', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'It’s for 8pm, the order is wrong', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'It’s for 8pm, one is missing', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'please hurry', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'je veux voir le menu', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'I want to have my money back', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'my pizza is 30 minutes late', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'one hour late', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'it’s for the second floor, at 8pm', NOW)).toBeUndefined()
})

test('a meal is asked for on no ride’s page, and a ride on no meal’s', () => {
  expect(saidToPage('ride', 'pizza tomorrow at 8pm', NOW)).toBeUndefined()
  expect(saidToPage('eat', 'taxi to the station at 8pm', NOW)).toBeUndefined()
})
