import {expect, test} from 'vitest'
import {sparkPoints} from './spark-line'

test.each<[string, number[], boolean, string[]]>([
  ['nothing', [], false, []],
  ['one value', [5], false, ['0,1', '100,1']],
  ['only zeros', [0, 0], false, ['0,11', '100,11']],
  ['the values', [0, 10, 5], false, ['0,11', '50,1', '100,6']],
  ['the running total', [0, 5, 5], true, ['0,11', '50,6', '100,1']],
  ['a loss', [-5, 5], false, ['0,11', '100,1']],
])('a line of %s stays within its box', (_name, values, cumulative, points) => {
  expect(sparkPoints({values, width: 100, height: 12, strokeWidth: 2, cumulative})).toEqual(points)
})
