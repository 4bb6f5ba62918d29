import {expect, test} from 'vitest'
import {readZones} from '@/lib/orders/api/shipping'
import {draftOf, isValidRate, notCovered, rateOf, readDays, zoneInput} from './shipping-zone'

const MOROCCO = {
  id: 'z1',
  zone_name: 'Home',
  countries: ['MA'],
  rates: [{rate_name: 'Post', rate_type: 'free_above', rate_amount: '30.00', currency: 'MAD'}],
}

test('an edited rate that came under old names is saved with its new value alone', () => {
  const [zone] = readZones([MOROCCO])
  const draft = draftOf(zone)
  const rates = [{...draft.rates[0], rateAmount: 45}]
  const saved = JSON.parse(JSON.stringify(zoneInput({...draft, rates})))
  expect(saved).toEqual({
    zoneName: 'Home',
    isRestOfWorld: false,
    countries: ['MA'],
    rates: [{rateName: 'Post', rateType: 'free_above', rateAmount: 45, currency: 'MAD'}],
  })
  const [both] = readZones([{zoneName: 'New', zone_name: 'Old'}])
  expect(both.zoneName).toBe('New')
})

test('countries that were picked before are not those of the rest of the world', () => {
  const draft = {...draftOf(readZones([MOROCCO])[0]), isRestOfWorld: true}
  expect(zoneInput(draft)).toMatchObject({isRestOfWorld: true, countries: []})
})

test('a zone without a name, countries or a price is not saved, and no rate is lost in silence', () => {
  const home = draftOf(readZones([MOROCCO])[0])
  const [post] = home.rates
  const [empty] = draftOf({}, 'MAD').rates
  expect(zoneInput({...home, zoneName: ' '})).toBe('name')
  expect(zoneInput({...home, countries: []})).toBe('countries')
  expect(zoneInput({...home, rates: [empty]})).toBe('rates')
  expect(zoneInput({...home, rates: [post, {...empty, rateName: 'Courier'}]})).toBe('rates')
  expect(zoneInput({...home, rates: [post, empty]})).toMatchObject({rates: [{rateName: 'Post'}]})
})

test.each([
  [{rateType: 'free'}, true],
  [{rateAmount: 30, currency: 'mad'}, true],
  [{rateAmount: 30, currency: 'XQX'}, false],
  [{rateAmount: 0, currency: 'MAD'}, false],
  [{rateAmount: 30, currency: 'MAD', estimatedDaysMin: 7, estimatedDaysMax: 3}, false],
  [{rateAmount: 30, currency: 'MAD', estimatedDaysMin: 3}, true],
] as const)('whether %o is a rate', (rate, isValid) => {
  expect(isValidRate(rateOf(rate))).toBe(isValid)
})

test('days are read as they are typed', () => {
  expect(['٣', '7 days', '0', ''].map(readDays)).toEqual([3, 7, undefined, undefined])
})

test.each([
  [[{currency: 'MAD'}], ['EUR']],
  [[{currency: 'MAD'}, {currency: 'eur'}], []],
  // Free is free in any currency, but only from an amount in its own.
  [[{currency: 'MAD', rateType: 'free'}], []],
  [[{currency: 'MAD', rateType: 'free_above', freeThreshold: 300}], ['EUR']],
] as const)('of what is sold in dirhams and euros, %o leaves out %o', (rates, missing) => {
  expect(notCovered(rates.map(rateOf), ['MAD', 'EUR'])).toEqual(missing)
})
