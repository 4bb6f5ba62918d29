import {expect, test} from 'vitest'
import {eachOnce} from './each-once'

test('a text that came on two pages is queued once, in its first place', () => {
  const listed = [
    {slug: 'a', at: 1},
    {slug: 'b', at: 1},
    {slug: 'a', at: 2},
  ]
  expect(eachOnce(listed, ({slug}) => slug)).toEqual([
    {slug: 'a', at: 2},
    {slug: 'b', at: 1},
  ])
})
