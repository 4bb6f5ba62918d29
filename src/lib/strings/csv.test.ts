import {expect, test} from 'vitest'
import {csvOf} from './csv'

test('a name that looks like a formula stays a name, and no cell breaks out of its place', () => {
  const names = [
    '=1+1',
    '+212 Ceramics',
    '-3',
    '@teatime',
    '\t=1',
    '\n=1',
    'Ali "A", Rabat',
    'سلمى',
  ]
  expect(csvOf([names, [-3, undefined, 1.5]])).toBe(
    `\uFEFF"'=1+1","'+212 Ceramics","'-3","'@teatime","'\t=1","'\n=1","Ali ""A"", Rabat","سلمى"\r\n` +
      '"-3","","1.5"\r\n',
  )
})
