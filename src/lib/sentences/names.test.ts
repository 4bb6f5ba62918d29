import {expect, test} from 'vitest'
import {readsLikeName, tellsMore} from './names'

test.each([
  ['Hotel California', true],
  ['Pains et Délices', true],
  ['دار لينا', true],
  ['We serve breakfast and homemade cakes', false],
  ['Je vends des olives', false],
  ['No, I sell olives', false],
  ['A bakery in Fez', false],
  ['عندنا فطور', false],
])('“%s” can be a name: %s', (text, isName) => expect(readsLikeName(text)).toBe(isName))

test.each([
  ['We also have a restaurant', true],
  ['Nous avons un spa', true],
  ['No, I sell olives', false],
  ['A restaurant in Fez', false],
])('“%s” goes on about the same business: %s', (text, isMore) => {
  expect(tellsMore(text)).toBe(isMore)
})
