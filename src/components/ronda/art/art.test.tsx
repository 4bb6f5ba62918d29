/*
 * Checks the drawings of the cards, mostly as plain lists of shapes without a screen. Counts of
 * signs, corner texts, gradients and coordinates are read straight from those lists. The last test
 * alone renders the cards, since clashing ids can show up just when many drawings share a page.
 */
import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {DECK, rankOf, type Suit, suitOf} from '@/lib/ronda/deck'
import {backShapes} from './back'
import {CardBack, CardFace} from './CardFace'
import {faceShapes} from './face'
import {GRADIENTS} from './gradients'
import {flip, gradientsIn, khatamPath, place, type Shape} from './shapes'
import {INK, suitShapes} from './signs'

const SQUARE: Shape[] = [{k: 'rect', x: 0, y: 0, w: 1, h: 1, fill: 'url(#paper)'}]

/**
 * Groups at any depth, the outer one before those inside it.
 */
const groups = (shapes: readonly Shape[]): Extract<Shape, {k: 'g'}>[] =>
  shapes.flatMap(shape => (shape.k === 'g' ? [shape, ...groups(shape.c)] : []))

test('a card shows its suit as often as it counts, and its rank in both corners', () => {
  for (const card of DECK) {
    const rank = rankOf(card)
    const suit = suitOf(card)
    const shapes = faceShapes(card)
    // Compared by identity, so suitShapes must hand back the same array at each call. Drawing
    // needs this as well to share a sign between its places.
    const signs = groups(shapes).filter(({c}) => c === suitShapes(suit))
    expect(signs.length, card).toBe(rank < 10 ? rank : 1)
    const corners = [...shapes, ...groups(shapes).flatMap(({c}) => c)].filter(({k}) => k === 'text')
    // Ranks of two digits are set smaller and closer.
    const type = rank < 10 ? {size: 16, ls: 0} : {size: 13.5, ls: -0.8}
    const text = expect.objectContaining({s: String(rank), fill: INK[suit], ...type})
    expect(corners, card).toEqual([text, text])
  }
})

test('the frame of a suit is broken as often as the old decks have it', () => {
  const pieces = (suit: Suit) => {
    const frame = faceShapes(`${suit}2`).find(shape => shape.k === 'path')
    // A path has one M for each separate line, so the pieces after splitting, less the empty one
    // before the first M, give the number of lines.
    return frame?.k === 'path' && frame.d.split('M').length - 1
  }
  // Two whole lines; then a left side, a right side, and what stands between the breaks above and below.
  expect((['O', 'C', 'E', 'B'] as const).map(pieces)).toEqual([2, 2, 4, 6])
})

test('a list names the gradients that it needs, in its groups, too', () => {
  expect([...gradientsIn(backShapes())]).toEqual(['backField'])
  expect([...gradientsIn(faceShapes('O1'))]).toEqual(expect.arrayContaining(['paper', 'sunburst']))
  const inks = ['url(#club)', 'url( #skin)', "url('#horse')", 'url(#gold-bar)', 'none']
  // Of these, 'url(#club)' alone counts as a reference. A space, a quote, a hyphen in the name or
  // a plain word must not match.
  const list = inks.map((stroke): Shape => ({k: 'path', d: '', stroke}))
  const found = new Set(['blade'])
  // A set that is passed in is added to and handed back, which lets nested groups collect into
  // one.
  expect(gradientsIn([place(SQUARE, 0, 0, 1), ...list], found)).toBe(found)
  expect([...found]).toEqual(['blade', 'paper', 'club'])
  // A name missing from GRADIENTS would make Drawing fail when it takes the entry apart.
  for (const card of DECK)
    for (const name of gradientsIn(faceShapes(card))) expect(GRADIENTS, card).toHaveProperty(name)
})

test('drawings are placed, turned and rounded', () => {
  expect(place(SQUARE, 1.234, 5, 0.105, 14).t).toBe(
    'translate(1.23 5) rotate(14) scale(0.11) translate(-50 -50)',
  )
  expect(flip(SQUARE, 50, 76)).toEqual({k: 'g', t: 'rotate(180 50 76)', c: SQUARE})
  // Sixteen points in all, beginning at the top: one M, two L spelled out and thirteen more.
  expect(khatamPath(50, 76, 10)).toMatch(/^M50 66 L52\.76 69\.35 L57\.07 68\.93 (L\S+ \S+ ){13}Z$/)
  const drawn = JSON.stringify([backShapes(), ...DECK.map(faceShapes)])
  expect(drawn.match(/\d\.\d{3,}/g)).toBeNull()
})

test('the small stars of the back leave the large one alone', () => {
  const stars = backShapes().flatMap(shape =>
    shape.k === 'path' && shape.op === 0.2 ? shape.d.split('M').slice(1) : [],
  )
  expect(stars).toHaveLength(36)
  for (const star of stars) {
    // A star's path starts at its top point, so adding its radius of 3.6 gives the middle, which
    // is what the lattice measures from.
    const [x, y] = star.split(' ').map(Number)
    expect(Math.hypot(x - 50, 0.9 * (y + 3.6 - 76))).toBeGreaterThanOrEqual(30)
  }
})

test('cards that lie side by side find their own colours and parts', () => {
  // Two backs are rendered on purpose: they hold the same shapes, so their keys alone can keep the
  // ids apart.
  const {container} = render(
    <>
      {DECK.map(card => (
        <CardFace key={card} card={card} width={44} />
      ))}
      <CardBack width={44} />
      <CardBack width={44} />
    </>,
  )
  const ids = [...container.querySelectorAll('[id]')].map(({id}) => id)
  expect(new Set(ids).size).toBe(ids.length)
  const used = [...container.innerHTML.matchAll(/(?:url\(|href=")#(\w+)/g)].map(([, id]) => id)
  // Equal sets mean that every reference has its target and that no gradient or part is defined
  // without being used.
  expect(new Set(used)).toEqual(new Set(ids))
})
