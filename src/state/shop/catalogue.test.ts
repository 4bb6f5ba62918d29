import {expect, test} from 'vitest'
import {interleave} from './catalogue'

test('products and services take turns', () => {
  expect(interleave(['p1', 'p2', 'p3'], ['s1'])).toEqual(['p1', 's1', 'p2', 'p3'])
})
