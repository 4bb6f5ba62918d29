/*
 * Checks the order of a grid's tiles and which videos play in it, first for a fresh grid and then
 * for one that is already shown. Tiles are written as short names, which serve as their uris too.
 */
import {expect, test} from 'vitest'
import {arrangeAfter, arrangeForAutoplay} from './arrange'

/** "v1" is a video, "p1" a picture. */
const tilesOf = (names: string) =>
  names.split(' ').map(uri => ({
    uri,
    post: {
      embed: uri.startsWith('v')
        ? {$type: 'app.zudi.embed.video#view'}
        : {$type: 'app.zudi.embed.images#view', images: [{}]},
    } as never,
  }))
const names = (tiles: {uri: string}[]) => tiles.map(({uri}) => uri).join(' ')

// In the second case row one runs from its end, so v1 swaps with p3 to place 2; row two runs from
// its beginning, so v6 swaps with p4 to place 3. In the last, v5 stands in a row that is not full
// and does not play.
test.each([
  ['v1 p2 v3 v4 p5 p6 v7', 'v1 p2 v3 v4 p5 p6 v7', [2, 3]],
  ['v1 p2 p3 p4 p5 v6', 'p3 p2 v1 v6 p5 p4', [2, 3]],
  ['v1 v2 p3 p4 v5 v6', 'v1 p3 v2 v5 p4 v6', [2, 3]],
  ['p1 p2 p3 p4 v5', 'p1 p2 p3 p4 v5', []],
])('in rows of three, %s becomes %s', (given, expected, playing) => {
  const arranged = arrangeForAutoplay(tilesOf(given), 3)
  expect(names(arranged.tiles)).toBe(expected)
  expect([...arranged.playing]).toEqual(playing)
})

test.each([
  ['a next page fills the row behind it', 'p3 p2 v1 v4', 'v1 p2 p3 v4 p5 p6', 'p3 p2 v1 v4 p5 p6'],
  ['what comes in between joins at the end', 'p1 p2 p3', 'p1 p4 v5 p6 p2 p3', 'p1 p2 p3 v5 p4 p6'],
  ['somebody was blocked', 'p1 p2 v3 p4', 'p2 v3 p4', 'p2 v3 p4'],
  ['the grid was loaded anew', 'p1 p2 p3', 'p9 p1 v2', 'p9 p1 v2'],
])('what is shown stays in its place: %s', (_, shown, items, expected) => {
  const arranged = arrangeAfter(shown.split(' '), tilesOf(items), 3)
  expect(names(arranged.tiles)).toBe(expected)
  // Drawn once more, nothing moves, and the same videos play.
  const again = arrangeAfter(expected.split(' '), tilesOf(items), 3)
  expect(names(again.tiles)).toBe(expected)
  expect(again.playing).toEqual(arranged.playing)
})

test('newer posts that nobody asked for join at the end', () => {
  // The last argument says that the grid is the same. Without it p9, which was not shown, would
  // start a new grid and come first.
  const {tiles} = arrangeAfter(['p1', 'p2', 'p3'], tilesOf('p9 p1 p2 p3'), 3, true)
  expect(names(tiles)).toBe('p1 p2 p3 p9')
})
