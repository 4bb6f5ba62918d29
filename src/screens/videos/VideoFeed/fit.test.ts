/*
 * Checks the choice between filling and fitting, then the move above the comments, on one page of
 * 390 by 800, whose own aspect is 0.4875.
 */
import {expect, test} from 'vitest'
import {aboveComments, filmRect, fitFor, settledFit} from './fit'

const page = {width: 390, height: 800}

test('a film fills its page where little of it is cut off, and keeps to that', () => {
  const fits = [9 / 16, 390 / 800, 0.4, 3 / 4, 16 / 9].map(aspect => fitFor(aspect, page))
  expect(fits.join(' ')).toBe('cover cover cover contain contain')
  expect(settledFit(undefined, 'a', page)).toBe('contain')
  expect(settledFit(9 / 16, 'a', page)).toBe('cover')
  // On its own, a page 300 high would give contain, since about 57 percent would be cut; the cover
  // kept for 'a' wins.
  expect(settledFit(9 / 16, 'a', {width: 390, height: 300})).toBe('cover')
})

test('above the comments the whole film is seen, in the middle of the room that is left', () => {
  const room = {top: 50, height: 200}
  const placeOf = (aspect: number) => {
    const film = filmRect(aspect, fitFor(aspect, page), page)
    const {translateY, scale} = aboveComments(film, page, room, 1)
    // The page is scaled about its middle.
    const from = page.height / 2 + (film.y - page.height / 2) * scale + translateY
    return [from, from + film.height * scale].map(Math.round)
  }
  expect(placeOf(9 / 16)).toEqual([50, 250])
  expect(placeOf(3 / 4)).toEqual([50, 250])
  // This film is 130 high and isn't enlarged.
  expect(placeOf(3)).toEqual([85, 215])
})
