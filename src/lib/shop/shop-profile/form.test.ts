import {expect, test} from 'vitest'
import type {StoreProfile} from '@/lib/trade/api/types'
import {formOf, hasRoom, monogram, profileChanges} from './form'
import {joinPlace, splitPlace, wayToShop} from './place'

test.each([
  ['Médina, près de la porte', 'Bab Doukkala', 'fr', 'Médina, près de la porte — Bab Doukkala'],
  ['Agdal', 'Facing the post office', 'en', 'Agdal, Facing the post office'],
  ['أكدال', 'أمام البريد', 'ar-MA', 'أكدال، أمام البريد'],
  ['Old  town', 'By the well — the blue door', 'en', 'Old town — By the well — the blue door'],
])('the place %s, %s is read back as it was written', (neighbourhood, landmark, language, line) => {
  expect(joinPlace(neighbourhood, landmark, language)).toBe(line)
  expect(splitPlace(line)).toEqual({
    neighbourhood: neighbourhood.replace(/\s+/g, ' '),
    landmark,
  })
})

test.each([
  ['North — South', 'East', 'North - South, East'],
  ['A — — B', 'C', 'A - - B, C'],
  ['', 'By the sea, left', 'By the sea, left'],
  [' ', '', null],
])('%j and %j make %j', (neighbourhood, landmark, line) => {
  expect(joinPlace(neighbourhood, landmark, 'en')).toBe(line)
})

test.each([
  ['Agdal, facing the post office', 'Rabat', 'Agdal, facing the post office, Rabat'],
  ['12 rue Longue, MEKNES', 'Meknès', '12 rue Longue, MEKNES'],
  [undefined, 'Tanger', 'Tanger'],
  ['Derb Touil 22', undefined, 'Derb Touil 22'],
  [undefined, undefined, ''],
])('the way to %j in %j is told as %j', (address, city, line) => {
  expect(wayToShop({address, city})).toBe(line)
})

const store: StoreProfile = {
  storeName: 'Amina',
  storeDescription: 'Clay',
  address: 'Agdal  —  By the post office',
  whatsappNumber: '+212612345678',
  sellerCountry: 'MA',
  logoUrl: '',
  paymentInstructions: 'Cash',
}

test('a profile that is saved unchanged sends nothing', () => {
  expect(profileChanges(store, formOf(store), 'ar')).toEqual({changes: {}, problem: null})
  const spaced = {...formOf(store), about: ' Clay ', whatsapp: ' +212612345678'}
  expect(profileChanges(store, spaced, 'en')).toEqual({changes: {}, problem: null})
})

test('only what differs is sent, and a cleared field is null', () => {
  const form = {
    ...formOf(store),
    about: ' ',
    neighbourhood: '',
    landmark: '',
    whatsapp: '0655 44 33 22',
  }
  expect(profileChanges(store, form, 'en')).toEqual({
    changes: {storeDescription: null, address: null, whatsappNumber: '+212655443322'},
    problem: null,
  })
})

test('a long address that was stored elsewhere holds up nothing else', () => {
  const long = {...store, address: 'x'.repeat(140)}
  const saved = (fields: object) =>
    hasRoom(profileChanges(long, {...formOf(long), ...fields}, 'en').changes)
  expect(saved({about: 'Tea bowls'})).toBe(true)
  expect(saved({landmark: 'By the well'})).toBe(false)
})

test('a number that is none stays out, and the rest goes', () => {
  const form = {...formOf(store), whatsapp: '12', payWith: 'Card'}
  expect(profileChanges(store, form, 'en')).toEqual({
    changes: {paymentInstructions: 'Card'},
    problem: 'whatsapp',
  })
})

test('the first character of a name stands for it', () => {
  expect([' écharpe', '🧵 Atelier', '', undefined].map(monogram)).toEqual(['É', '🧵', 'M', 'M'])
})
