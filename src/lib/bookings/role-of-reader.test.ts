import {expect, test} from 'vitest'
import {roleIn} from './role-of-reader'

const offered = {status: 'active', sellerDid: 'did:seller'} as const
const shared = {...offered, affiliateLink: {affiliateDid: 'did:friend', isOwn: false}}
const own = {...offered, affiliateLink: {affiliateDid: 'did:seller', isOwn: true}}

test.each([
  [offered, undefined, 'buyer'],
  [offered, 'did:friend', 'buyer'],
  [offered, 'did:seller', 'seller'],
  [shared, 'did:friend', 'affiliate'],
  [shared, undefined, 'buyer'],
  [{...shared, sellerDid: 'did:friend'}, 'did:friend', 'affiliate'],
  [own, 'did:seller', 'seller'],
  [{...offered, status: 'draft'} as const, 'did:seller', undefined],
  [null, 'did:seller', undefined],
])('%j is to %s what they are to it: %s', (service, did, role) => {
  expect(roleIn(service, did)).toBe(role)
})
