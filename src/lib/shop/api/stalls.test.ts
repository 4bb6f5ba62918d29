import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {HANDLE_SUFFIX} from '@/atproto/services'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {getStalls, rankStalls, type Stall, shortHandle, stallIdentity} from './stalls'

i18n.loadAndActivate({locale: 'en', messages: {}})

const asked: string[] = []
const backend = (data: unknown) =>
  ({
    async getNoAuth(path: string) {
      asked.push(path)
      return {success: true, data}
    },
  }) as unknown as MirvakApiClient

test('stalls are read whatever form their fields have', async () => {
  const stalls = [
    {sellerDid: 'did:a', name: ' Dar ', productCount: '3', serviceCount: 2, openNow: 'yes'},
    {sellerDid: 'did:b', offeringCount: 'many'},
    {sellerDid: 'did:c', offeringCount: 1, codEnabled: 'true', city: ' ', openNow: false},
    {name: 'Nobody', offeringCount: 4},
    null,
  ]
  expect(await getStalls({city: ' Fès el Bali '}, backend({stalls}))).toEqual([
    {
      sellerDid: 'did:a',
      name: 'Dar',
      handle: null,
      avatar: null,
      city: null,
      country: null,
      productCount: 3,
      serviceCount: 2,
      offeringCount: 5,
      codEnabled: false,
      hasHours: false,
      openNow: null,
    },
    expect.objectContaining({sellerDid: 'did:c', codEnabled: false, city: null, openNow: false}),
  ])
  expect(await getStalls({city: ' '}, backend({stalls: 'none'}))).toEqual([])
  const path = '/api/v1/commerce/stalls'
  expect(asked).toEqual([`${path}?city=F%C3%A8s%20el%20Bali`, path])
})

const ltr = (text: string) => `\u202A${text}\u202C`

test.each([
  [{name: ' The shop of Ali ', handle: null}, 'The shop of Ali', 'name'],
  [{name: 'My SHOP', handle: `Amina${HANDLE_SUFFIX}`}, ltr('@amina'), 'handle'],
  [{name: 'متجري', handle: 'Lea.Elsewhere.org'}, ltr('@lea.elsewhere.org'), 'handle'],
  [{name: 'shop', handle: null}, 'shop', 'nothing'],
  [{name: '', handle: 'handle.invalid'}, 'Store', 'nothing'],
  [{name: '', handle: HANDLE_SUFFIX}, 'Store', 'nothing'],
])('the stall %j is called %j', (stall, label, by) => {
  expect(stallIdentity(stall)).toEqual({
    label,
    fromHandle: by === 'handle',
    anonymous: by === 'nothing',
  })
})

test('named stalls come first, then those that offer most, then by name', () => {
  const stall = (name: string, offeringCount: number) => ({name, offeringCount}) as Stall
  const given = [stall('B', 3), stall('my store', 50), stall('A', 3), stall('C', 9)]
  expect(rankStalls(given).map(({name}) => name)).toEqual(['C', 'A', 'B', 'my store'])
  expect(shortHandle(' ')).toBeNull()
})
