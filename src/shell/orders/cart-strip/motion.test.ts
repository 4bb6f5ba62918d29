/*
 * Pins the numbers by which the strip fades with Home's pages and leaves with the footer
 * elsewhere.
 */
import {expect, test} from 'vitest'
import {stripLook, stripVisibility} from './motion'

test.each([
  [0, 0],
  [0.5, 0.5],
  [1, 1],
  [1.5, 0.5],
  [2, 0],
  [3, 1],
  [-9, 0],
])('with Home’s pager at %d the strip is %d there', (progress, visibility) => {
  // With the videos on page 2, a progress of 1.5 is halfway there and gives 0.5; -9 is clamped to
  // 0.
  const home = {progress, watchPageIndex: 2}
  expect(stripVisibility({isShown: true, home, footerMode: 1})).toBe(visibility)
  expect(stripVisibility({isShown: false, home, footerMode: 0})).toBe(0)
  expect(stripLook({isShown: true, home, footerMode: 1}, 80)).toMatchObject({
    opacity: visibility,
    shift: 0,
  })
})

test('elsewhere it leaves with the footer', () => {
  const at = (footerMode: number) => stripLook({isShown: true, footerMode}, 80)
  expect(at(0)).toEqual({opacity: 1, shift: 0, takesTouches: true})
  // Opacity is (1 - 0.5) squared, and 65 is half of 80 plus a strip height of 50.
  expect(at(0.5)).toEqual({opacity: 0.25, shift: 65, takesTouches: true})
  expect(at(0.6).takesTouches).toBe(false)
  expect(stripLook({isShown: false, footerMode: 0}, 80)).toMatchObject({
    opacity: 0,
    takesTouches: false,
  })
})
