import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {toCamel} from '@/lib/bookings/api/services/record'
import {stayFromService} from '@/lib/stays/stay'
import {factsOf} from './words'

i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  ['riad', 'Riad · '],
  // A backend can tell of kinds that have no word here.
  ['other', ''],
  ['constructor', ''],
])('guests read what kind of place a stay is: %s', (kind, words) => {
  const stay = stayFromService(toCamel({id: 'a', title: 'Blue', capacity: 2, details: {kind}}))
  expect(factsOf(stay, i18n)[0]).toBe(`${words}2 guests`)
})
