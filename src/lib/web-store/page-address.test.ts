/*
 * Checks how addresses of store pages are built and which addresses are accepted as one. Expected
 * values derive from STORE_PAGES_URL, so the tests hold for whichever host is configured.
 */
import {expect, test} from 'vitest'
import {STORE_PAGES_URL} from '@/lib/links/hosts'
import {isStorePage, storePageUrl} from './page-address'

const {origin} = new URL(STORE_PAGES_URL)

test('names and tokens can’t become another part of the address', () => {
  const address = storePageUrl('a/../b', {page: 'x?y', previewToken: 'a&b#c', anchor: 'section-2'})
  const {pathname, searchParams, hash} = new URL(address)
  // The slashes are encoded, so URL sees one segment and doesn't resolve the two dots.
  expect(pathname).toBe(`${new URL(STORE_PAGES_URL).pathname}a%2F..%2Fb/x%3Fy`)
  expect([...searchParams]).toEqual([['preview_token', 'a&b#c']])
  expect(hash).toBe('#section-2')
  expect(storePageUrl('amina.test', {page: 'home'})).toBe(`${STORE_PAGES_URL}amina.test`)
})

// What stands before "@" is a user name and not the host, which is why one such address is
// accepted.
test.each([
  [storePageUrl('amina.test', {previewToken: 't'}), true],
  [`${origin}.evil.test/store/amina`, false],
  [`https://evil.test/?${STORE_PAGES_URL}`, false],
  [`${origin.replace('//', '//evil.test@')}/`, true],
  [`${origin.replace('//', '//evil@')}.evil.test`, false],
  [`blob:${origin}/1`, false],
  ['javascript:alert(1)', false],
  ['', false],
  [undefined, false],
])('%s may be shown as a store: %s', (address, isOne) => {
  expect(isStorePage(address)).toBe(isOne)
})
