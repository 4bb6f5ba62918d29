import {expect, test} from 'vitest'
import {encodeQr} from './encode'

/** Read back with a QR reader. */
const MIRVAK = `
#######....#..#######
#.....#.##....#.....#
#.###.#..##...#.###.#
#.###.#.###.#.#.###.#
#.###.#.##.##.#.###.#
#.....#...##..#.....#
#######.#.#.#.#######
........#.#..........
.#.####.#.#..##.##.#.
..####.#...##.#.#....
#..#..#..#..###.#.###
##..##.##.#.......##.
..##..#.####..#......
........##.#......###
#######....#.####....
#.....#.#.####.#.##..
#.###.#.#..##.###..##
#.###.#.##.##.....#..
#.###.#.......#.##.##
#.....#.#.#..###.####
#######..#.#...##....
`

const drawn = (text: string) =>
  encodeQr(text)
    .map(row => row.map(dark => (dark ? '#' : '.')).join(''))
    .join('\n')

test('a short text gives the code that readers know', () => {
  expect(drawn('Mirvak')).toBe(MIRVAK.trim())
})

test('a code grows with its text, up to an end', () => {
  const size = (length: number) => encodeQr('a'.repeat(length)).length
  expect([11, 12, 20, 21, 200].map(size)).toEqual([21, 25, 25, 29, 65])
  expect(() => size(600)).toThrow('too long')
})
