/*
 * Checks how a saved card is named and when it expires, leaving fields out to reach the fallbacks.
 */
import {expect, test} from 'vitest'
import {cardExpiry, cardName, isCardExpired} from './saved-card'

test('a card is called by its brand and last digits, as far as they are known', () => {
  const name = (card: object) => cardName({id: 'c', ...card}, 'Card')
  expect(name({cardBrand: 'visa', cardLast4: '4242'})).toBe('Visa •••• 4242')
  expect(name({cardLast4: '0001'})).toBe('Card •••• 0001')
  expect(name({})).toBe('Card')
})

test('it is good until its month is over', () => {
  const card = {id: 'c', cardExpMonth: 3, cardExpYear: 2027}
  expect(cardExpiry(card)).toBe('03/27')
  expect(cardExpiry({id: 'c', cardExpMonth: 3})).toBe('')
  // Months of a Date count from 0: this is the last evening of March, and the next line is
  // midnight on April 1.
  expect(isCardExpired(card, new Date(2027, 2, 31, 23))).toBe(false)
  expect(isCardExpired(card, new Date(2027, 3, 1))).toBe(true)
})
