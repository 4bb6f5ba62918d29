/*
 * Checks the table's geometry by arithmetic, without rendering anything. For phones, everything
 * that can stand on the table becomes a named box, and no two boxes may overlap or leave the
 * screen. The other tests compare the views of different seats with each other, and check that a
 * wide table keeps its cards clear of the faces, the pile and the calls.
 */
import {describe, expect, it, test} from 'vitest'
import {DECK} from '@/lib/ronda/deck'
import {RONDA_RATIO} from '@/lib/ronda/look'
import type {Players} from '@/lib/ronda/seats'
import {
  type At,
  CALL,
  callAt,
  fanSlot,
  NEAR_FACE,
  nameWidth,
  originOf,
  rondaLayout,
  tableSlots,
} from './layout'

interface Box {
  what: string
  x: number
  y: number
  w: number
  h: number
}

/**
 * Layout points are centres, while a box starts at its top left corner: a centre at x 100 with
 * width 40 gives x 80. Without `h` the box is square.
 */
const around = (what: string, {x, y}: At, w: number, h = w): Box => ({
  what,
  w,
  h,
  x: x - w / 2,
  y: y - h / 2,
})

/**
 * The comparisons are strict, so boxes that only touch don't meet: one ending at 100 and one
 * starting at 100 pass.
 */
const meet = (a: Box, b: Box) =>
  a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h

/** All that stands at a table with ten open cards, three in each hand, and a call at every seat. */
function standing(players: Players, dealer: number, width: number, height: number) {
  const layout = rondaLayout(width, height, 0, 12, players)
  const {seats, places, piles, stocks, stackCard, tableCard, hand, avatar} = layout
  const stack = {w: stackCard, h: stackCard * RONDA_RATIO}
  const cards = [...tableSlots(layout, DECK.slice(0, 10)).values()]
  // `callAt` already gives the top left corner, so calls skip `around`, which would shift them by
  // half their size.
  const calls = seats.map((_, seat) => ({what: `call ${seat}`, ...callAt(layout, seat)}))
  return {
    layout,
    boxes: [
      ...seats.map((at, seat) =>
        around(`face ${seat}`, at, avatar * (places[seat] === 0 ? NEAR_FACE : 1)),
      ),
      ...seats.map(({x, y}, seat) => {
        // The near face is drawn smaller, so its name moves up with it. The name is 16 high and
        // centred 8 below the face, so it starts right at the face's edge.
        const half = (avatar * (places[seat] === 0 ? NEAR_FACE : 1)) / 2
        return around(`name ${seat}`, {x, y: y + half + 8}, nameWidth(layout, seat), 16)
      }),
      ...piles.map((at, side) => around(`pile ${side}`, at, stack.w, stack.h)),
      around('stock', stocks[dealer], stack.w, stack.h),
      ...calls.map(({what, x, y}) => ({what, x, y, w: CALL.width, h: CALL.height})),
      ...cards.map((at, i) => around(`card ${i}`, at, tableCard, tableCard * RONDA_RATIO)),
      ...[0, 1, 2].map(i =>
        around(`hand ${i}`, fanSlot(layout, i, 3), hand.card, hand.card * RONDA_RATIO),
      ),
    ],
  }
}

describe.each([
  [360, 640],
  [390, 844],
  [480, 1000],
])('on a phone of %i × %i', (width, height) => {
  it.each([2, 3, 4] as const)('nothing covers anything with %i players', players => {
    // The stock lies beside the dealer, so each seat has to deal once to try all its places.
    for (let dealer = 0; dealer < players; dealer++) {
      const {boxes} = standing(players, dealer, width, height)
      // Cards in the hand are closer together than they are wide, so they may overlap one another,
      // but nothing else.
      const isHeld = ({what}: Box) => what.startsWith('hand')
      // Each box is compared only with those after it, so a pair is reported once.
      const clashes = boxes.flatMap((one, at) =>
        boxes
          .slice(at + 1)
          .filter(other => !(isHeld(one) && isHeld(other)) && meet(one, other))
          .map(other => `${one.what} × ${other.what}`),
      )
      // Comparing with an empty list makes a failure print the names of the pairs that clash.
      expect(clashes).toEqual([])
      for (const {what, x, w, y, h} of boxes) {
        // The name is in both lists only so that a failure tells which box left the screen.
        expect([what, x >= 0, x + w <= width, y >= 0, y + h <= height]).toEqual([
          what,
          ...Array(4).fill(true),
        ])
      }
    }
  })
})

test('everybody has the near side, and their own pile beside them', () => {
  // 591 is more than 0.8 of 640, so this is the wide table, seen once from each of its two seats.
  const [host, guest] = [0, 1].map(me => rondaLayout(591, 640, 0, 0, 2, me))
  expect(guest.places).toEqual([2, 0])
  expect(guest.piles).toEqual([host.piles[1], host.piles[0]])
  expect(originOf(guest, 1)).toEqual(originOf(host, 0))
  // From seat 3 of four, play goes on to seat 0 on the right, then 1 across and 2 on the left.
  const third = rondaLayout(360, 640, 0, 12, 4, 3)
  expect(third.places).toEqual([1, 2, 3, 0])
  expect(third.piles[1]).toEqual(rondaLayout(360, 640, 0, 12, 4).piles[0])
})

test.each([720, 591])(
  'on the wide table of a live (%i), ten cards lie between the faces',
  width => {
    const layout = rondaLayout(width, 640, 0, 0, 2)
    const slots = [...tableSlots(layout, DECK.slice(0, 10)).values()]
    const half = layout.tableCard / 2
    for (const {x, y} of slots) {
      expect(x - half).toBeGreaterThan(layout.seats[1].x + layout.avatar / 2)
      expect(x + half).toBeLessThan(layout.piles[1].x - layout.stackCard / 2)
      expect(y - half * RONDA_RATIO).toBeGreaterThanOrEqual(50)
      expect(y + half * RONDA_RATIO).toBeLessThan(callAt(layout, 0).y)
    }
    expect(layout.tableCard).toBeGreaterThan(60)
    // Whoever sits near has a name that can be read, and that ends before the hand.
    const nameEnd = layout.seats[0].x - (layout.avatar * NEAR_FACE) / 2 + nameWidth(layout, 0)
    // The near name may run on past its face here: 108 times the zoom, against the 100 asked for.
    expect(nameWidth(layout, 0)).toBeGreaterThan(100 * layout.zoom)
    expect(nameEnd).toBeLessThan(fanSlot(layout, 0, 3).x - layout.hand.card / 2)
  },
)
