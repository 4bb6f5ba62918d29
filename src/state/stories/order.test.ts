import {expect, test} from 'vitest'
import {scaleAt, wishOf} from '@/screens/stories/StoryViewer/swipe'
import {authorsFrom, type Spot, settle, step} from './order'

const story = (id: string, isViewed = false) => ({id, isViewed})
const start: Spot = {author: 0, at: 0, look: 0, begins: 'unseen'}

test.each([
  {first: 'b', authors: ['a', 'b', 'c']},
  {first: 'me', authors: ['me', 'a', 'b', 'c']},
  {first: 'stranger', authors: ['stranger']},
])('the tray gives the order of the authors: from $first', ({first, authors}) => {
  const faces = [
    {did: 'you'},
    {did: 'a'},
    {did: 'live', live: true},
    {did: 'b'},
    {did: 'suggested', plain: true},
    {did: 'c'},
  ]
  expect(authorsFrom(faces, first, 'me')).toEqual(authors)
})

test('an author’s stories begin at the first unseen one; on the way back, at the last', () => {
  const stories = [story('1', true), story('2'), story('3')]
  const seen = [story('1', true), story('2', true)]
  const at = (spot: Spot, of = stories) => settle(spot, of).at
  expect([at(start), at(start, seen), at({...start, begins: 'last'})]).toEqual([1, 0, 2])
  expect(settle(start, [])).toBe(start)
})

test('the story on show stays, whatever comes and goes around it', () => {
  const spot = settle(start, [story('1', true), story('2'), story('3')])
  expect(settle(spot, [story('1', true), story('2', true), story('3')])).toBe(spot)
  expect(settle(spot, [story('2'), story('3'), story('4')])).toMatchObject({
    id: '2',
    at: 0,
    look: 0,
  })
  // Its own end shows the one that took its place, or the one before, from its start.
  expect(settle(spot, [story('1'), story('3')])).toMatchObject({id: '3', at: 1, look: 1})
  expect(settle(spot, [story('1')])).toMatchObject({id: '1', at: 0, look: 1})
})

test('after the last story comes the next author, before the first the one before, and then the end', () => {
  const stories = [story('1'), story('2')]
  const first = settle(start, stories)
  const second = step(first, 1, stories, 2)!
  expect(second).toMatchObject({id: '2', at: 1, look: 1})
  const next = step(second, 1, stories, 2)!
  expect(next).toEqual({author: 1, at: 0, look: 2, begins: 'unseen'})
  expect(step(settle(next, stories), -1, stories, 2)).toMatchObject({author: 0, begins: 'last'})
  expect(step(second, 1, stories, 1)).toBeUndefined()
  // There is nothing before: the story begins anew.
  expect(step(first, -1, stories, 2)).toEqual({...first, look: -1})
})

test.each([
  {translationY: 60, velocityY: 900, own: false, wish: 'close'},
  {translationY: 60, velocityY: 500, own: false, wish: 'stay'},
  {translationY: 120, velocityY: 0, own: true, wish: 'close'},
  {translationY: -60, velocityY: -900, own: true, wish: 'viewers'},
  {translationY: -60, velocityY: -900, own: false, wish: 'stay'},
  {translationY: -40, velocityY: -900, own: true, wish: 'stay'},
])('a swipe of $translationY at $velocityY, own: $own', ({own, wish, ...swipe}) => {
  expect(wishOf(swipe, own)).toBe(wish)
})

test('a story shrinks by a fifth at most', () => {
  expect([-1, 0, 0.5, 2].map(scaleAt)).toEqual([1, 1, 0.9, 0.8])
})
