/*
 * Checks which address a shop gets and when it gets none. `shopLink` looks at whether the shop is
 * open before it chooses an address; `storeLinkUrl` is also called directly, without that
 * condition.
 */
import {expect, test} from 'vitest'
import {type ProfileStore, shopLink} from './shop-link'
import {storeLinkUrl} from './store'

test.each<[ProfileStore | undefined, string | undefined]>([
  [undefined, undefined],
  [{customDomain: 'tea.example'}, undefined],
  [{storefrontEnabled: false, websiteEnabled: true, customDomain: 'tea.example'}, undefined],
  [{websiteEnabled: true}, 'https://mirvak.test/store/amina.mirvak.test'],
  [{websiteEnabled: true, storefrontSlug: 'tea'}, 'https://mirvak.test/store/amina.mirvak.test'],
  [{storefrontEnabled: true, storefrontSlug: 'dar.naji'}, 'https://mirvak.test/store/dar.naji'],
  [{storefrontEnabled: true, customDomain: 'tea.example'}, 'https://tea.example'],
  [
    {
      storefrontEnabled: true,
      storefrontCustomDomain: 'http://a.example',
      customDomain: 'b.example',
    },
    'http://a.example',
  ],
  [{storefrontEnabled: true, customDomain: 'httpshop.example'}, 'https://httpshop.example'],
])('the shop of %j is at %s', (store, link) => {
  expect(shopLink(store, 'amina.mirvak.test')).toBe(link)
})

// An empty storefront domain counts as none, and `customDomain` follows.
test.each([
  [{storefrontCustomDomain: 'https://a.example', customDomain: 'b.example'}, 'https://a.example'],
  [{storefrontCustomDomain: '', customDomain: 'b.example'}, 'https://b.example'],
])('what is shared of the shop of %j is %s', (store, link) => {
  expect(storeLinkUrl(store)).toBe(link)
})
