import {expect, test} from 'vitest'
import {
  DISABLE_RULE,
  isDuetAllowed,
  isQuoteAllowed,
  isStitchAllowed,
  mirvakEmbeddingRules,
  toggleEmbeddingRule,
} from './who-may-quote'

const {disableDuetRule: noDuet, disableStitchRule: noStitch} = mirvakEmbeddingRules

test.each([
  ['no gate', undefined, [true, true, true]],
  ['a gate without rules', [], [true, true, true]],
  ['no quotes', [DISABLE_RULE], [false, true, true]],
  ['no duets', [noDuet], [true, false, true]],
  ['no stitches', [noStitch], [true, true, false]],
])('%s: who may quote, make a duet, make a stitch', (_, rules, expected) => {
  expect([isQuoteAllowed(rules), isDuetAllowed(rules), isStitchAllowed(rules)]).toEqual(expected)
})

test('a rule stands once, at the end, or not at all', () => {
  const rules = [noStitch, noDuet, noStitch]
  expect(toggleEmbeddingRule(rules, noStitch, false)).toEqual([noDuet, noStitch])
  expect(toggleEmbeddingRule(rules, noStitch, true)).toEqual([noDuet])
})
