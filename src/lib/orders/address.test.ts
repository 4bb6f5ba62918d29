import {expect, test} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {SavedAddress} from '@/lib/trade/api/types'
import {
  type AddressDraft,
  addressProblems,
  changesOf,
  draftOf,
  isAddressComplete,
  refusedFields,
  shippingAddressOf,
} from './address'
import {countryChoices, findCountries, withFirst} from './address-countries'
import {addressLines} from './address-lines'

const home: SavedAddress = {
  id: 'a1',
  isDefault: true,
  label: 'Home',
  name: 'Amina',
  line1: 'Rue des Consuls 14',
  line2: 'Green gate',
  city: 'Rabat',
  postalCode: '10030',
  country: 'MA',
  phone: '+212 600 000 101',
}
const draft = draftOf(home)

test.each<[string, Partial<AddressDraft>, string[]]>([
  ['a whole address', {}, []],
  ['an address without what is optional', {line2: '', state: '', postalCode: ''}, []],
  ['blanks', {name: ' ', line1: '\t', city: '', country: ''}, ['city', 'country', 'line1', 'name']],
  ['Arabic digits', {phone: '٠٦١٢٣٤٥٦', postalCode: '١٠٠٣٠'}, []],
  ['a number that is cut short', {phone: '+212 60'}, ['phone']],
  ['a postal code that is none there', {postalCode: '1003'}, ['postalCode']],
  ['a postal code with a blank', {postalCode: '10 030'}, []],
  ['a postal code of a country with letters in it', {country: 'GB', postalCode: 'sw1a 1aa'}, []],
])('%s', (_, change, wrong) => {
  const written = {...draft, ...change}
  expect(Object.keys(addressProblems(written)).sort()).toEqual(wrong)
  expect(isAddressComplete(written)).toBe(!wrong.some(field => field !== 'postalCode'))
})

test('an address goes out tidy, with digits that every courier reads', () => {
  const typed = {
    name: '  Amina   Haddad ',
    phone: '\u202a٠٦١٢٣٤٥٦\u202c',
    line2: ' ',
    country: 'ma',
  }
  const {line2: _, ...sent} = shippingAddressOf({...draft, ...typed})
  expect(sent).toEqual({
    name: 'Amina Haddad',
    line1: 'Rue des Consuls 14',
    city: 'Rabat',
    postalCode: '10030',
    country: 'MA',
    phone: '06123456',
  })
  expect(shippingAddressOf({...draft, ...typed})).not.toHaveProperty('line2')
})

test('only what changed is sent, and a field can be emptied', () => {
  expect(changesOf(home, draft)).toEqual({})
  expect(changesOf(home, {...draft, line2: '', city: 'Salé ', isDefault: false})).toEqual({
    line2: '',
    city: 'Salé',
    isDefault: false,
  })
})

test('a refusal finds its fields', () => {
  const details = [
    {path: ['shippingAddress', 'city'], message: 'No such city'},
    {path: 'phone'},
    {path: ['buyerEmail'], message: 'Not an address'},
    {},
  ]
  const refusal = new MirvakApiError('Check it', 400, 'VALIDATION_ERROR', details)
  expect(refusedFields(refusal)).toEqual({city: 'No such city', phone: 'Check it'})
  expect(refusedFields(new MirvakApiError('No', 500))).toEqual({})
  expect(refusedFields(undefined)).toEqual({})
})

test('an address reads as on a parcel', () => {
  expect(addressLines(home, 'fr')).toEqual([
    'Rue des Consuls 14, Green gate',
    '10030 Rabat',
    'Maroc',
  ])
  const {line2: _, postalCode: __, ...short} = home
  expect(addressLines({...short, state: 'Rabat-Salé', country: 'XX'}, 'en')).toEqual([
    'Rue des Consuls 14',
    'Rabat, Rabat-Salé',
    'XX',
  ])
})

test.each([
  ['ar', 'maroc', 'المغرب'],
  ['en', 'cote d’iv', 'Côte d’Ivoire'],
  ['fr', 'الامارات', 'Émirats arabes unis'],
  ['en', 'sp', 'Spain'],
])('in %s, %s finds %s', (language, typed, name) => {
  expect(findCountries(countryChoices(language), typed)[0]?.label).toBe(name)
})

test('the chosen country and the one around stand first, once', () => {
  const all = countryChoices('en')
  const codes = withFirst(all, ['MA', 'ma', undefined, 'FR']).map(({code}) => code)
  expect(codes.slice(0, 3)).toEqual(['MA', 'FR', 'AF'])
  expect(codes).toHaveLength(all.length)
})
