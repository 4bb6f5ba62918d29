import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  getBusiness,
  openBusinessCreate,
  openBusinessStatus,
  setBusinessDraft,
} from '@/state/business/business'
import {readBusinessLine} from './line'

vi.mock('@/lib/places/geocode', () => ({
  searchPlaces: async (name: string) =>
    ['Casablanca', 'Marrakech'].includes(name) ? [{name, lat: 33, lng: -7, countryCode: 'MA'}] : [],
}))

const words = {apartment: '', house: '', privateRoom: '', tent: '', familyTent: ''}
const say = (line: string) => readBusinessLine(line, words)
const draft = () => {
  const {kind, name, place, playbook, ownOffers} = getBusiness().draft
  return [kind, name, place?.city, playbook, ownOffers]
}

beforeEach(() => {
  resetAccountData()
  openBusinessStatus('one')
  openBusinessCreate(null, false)
})

test('what was understood stays, and the next sentence may change it', async () => {
  await say('A plumber in Casablanca called Quick Pipes')
  expect(draft()).toEqual(['services', 'Quick Pipes', 'Casablanca', 'trades', false])
  // What else they have makes no other business of it.
  await say('We also have a shop')
  expect(draft()).toEqual(['services', 'Quick Pipes', 'Casablanca', 'trades', false])
  await say('No, I do house cleaning')
  expect(draft()).toEqual(['services', 'Quick Pipes', 'Casablanca', 'freelancer', true])
  await say('No, I sell olives in Marrakech')
  expect(draft()).toEqual(['shop', 'Quick Pipes', 'Marrakech', 'ecommerce', false])
})

test('who is asked for a name may say it alone, and a sentence is none', async () => {
  await say('a bakery')
  setBusinessDraft(now => now, 'name')
  expect(await say('We serve breakfast and homemade cakes')).toBe(false)
  expect(getBusiness().draft.name).toBe('')
  await say('Hotel des Pains')
  expect(draft().slice(0, 2)).toEqual(['food', 'Hotel des Pains'])
})
