/*
 * Checks the words on an offer's chip for prices given as numbers, as strings, as zero, unreadable
 * or not at all.
 */
import {expect, test} from 'vitest'
import {offerWords} from './offer'

test.each([
  [{price: 120, currency: 'MAD'}, 'Buy · MAD 120'],
  [{price: '120.5', currency: 'MAD'}, 'Buy · MAD 120.50'],
  [{price: 120}, 'Buy · MAD 120'],
  [{price: 0, currency: 'MAD'}, 'Buy'],
  [{price: 'soon'}, 'Buy'],
  [{price: 5, currency: '?', also: [{}, {}]}, 'Buy · ? 5 · +2'],
  [{}, 'Buy'],
  [{flow: 'view', price: 120}, 'Buy'],
])('%j reads %j', (offer, words) => {
  const read = offerWords({sellerDid: 'did:plc:a', flow: 'buy', ...offer}, 'Buy')
  // A formatted price may hold a no-break space, so all white space is evened out first.
  expect(read.replaceAll(/\s/g, ' ')).toBe(words)
})
