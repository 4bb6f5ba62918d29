/*
 * Checks the pure geometry of `layout.ts` with plain numbers, without rendering. Two shared
 * layouts, one from above and one from the chair, feed the tests on sizes, screen bounds, turned
 * seats and the fan, while the low boxes are built inside their own test.
 */
import {describe, expect, it} from 'vitest'
import {CARD_RATIO} from '@/lib/games/look/table'
import {
  fanSlot,
  lowLayout,
  overLayout,
  project,
  seatedLayout,
  seatLayout,
  seatOrigin,
} from './layout'

const over = overLayout(360, 640, 0, 12)
const seat = seatLayout(390, 844, 47, 34)

describe('the table', () => {
  it('fits a small phone, and grows no further than a large one', () => {
    // On 360 points the hand card is 360 / 5.1 = 70.6, rounded to 71. On 900 the caps of 56, 74
    // and 92 take over.
    expect(over).toMatchObject({avatar: 50, trickCard: 58, backCard: 30, hand: {card: 71}})
    expect(overLayout(900, 1200, 0, 0)).toMatchObject({avatar: 56, trickCard: 74, hand: {card: 92}})
    // So short a box leaves no height for the felt, and its floor of 320 applies.
    expect(overLayout(360, 300, 0, 0).felt.h).toBe(320)
  })

  it('shows far things small, and keeps every face on the screen', () => {
    const cam = seat.cam!
    expect(project(cam, 0, -100).scale).toBeLessThan(1)
    expect(project(cam, 0, 100).scale).toBeGreaterThan(1)
    for (const layout of [over, seat]) {
      for (const [index, {x, y}] of layout.seats.entries()) {
        const half = (layout.avatar * layout.seatScale[index]) / 2
        expect(x - half).toBeGreaterThanOrEqual(0)
        expect(x + half).toBeLessThanOrEqual(layout.width)
        expect(y - half).toBeGreaterThanOrEqual(layout.top)
      }
    }
  })

  // 519 is one point below `LOW_BELOW`, so the last row is the tallest box that gets the low
  // layout.
  it.each([
    [360, 320],
    [390, 422],
    [480, 519],
  ])(
    'has room for a trick between the faces and the hand in a box of %i by %i',
    (width, height) => {
      const {seats, avatar, trick, trickCard, hand} = lowLayout(width, height, 0, 0)
      const half = (trickCard * CARD_RATIO) / 2
      expect(trickCard).toBeGreaterThan(44)
      expect(trick[2].y - half).toBeGreaterThan(seats[2].y + avatar / 2 + 16)
      expect(trick[0].y + half).toBeLessThan(hand.baseY - hand.card * CARD_RATIO)
      expect(hand.baseY - hand.card * CARD_RATIO).toBeLessThan(height - 50)
    },
  )

  it('turns so that everybody has the near side', () => {
    const turned = seatedLayout(over, 2)
    expect(turned.place).toEqual([2, 3, 0, 1])
    expect(turned.seats[2]).toEqual(over.seats[0])
    expect(turned.trick[3]).toEqual(over.trick[1])
    expect(seatOrigin(turned, 2)).toEqual(seatOrigin(over, 0))
  })
})

describe('the hand', () => {
  it('opens as far as the phone is wide', () => {
    const slots = Array.from({length: 8}, (_, index) => fanSlot(over, index, 8))
    // The width sets this step: 71 * 0.62 = 44 would run past the edges. Eight cards would spread
    // 3.2 * 7 = 22.4 degrees, and the cap of 22 gives 11 to either side.
    expect(slots[1].x - slots[0].x).toBeCloseTo(35.15, 1)
    expect(slots[0].x).toBeCloseTo(56.98, 1)
    expect(slots[7].x).toBeCloseTo(303.02, 1)
    expect([slots[0].angle, slots[7].angle]).toEqual([-11, 11])
    expect(slots[0].y - (over.hand.baseY - 71 * 0.7)).toBeCloseTo(4.62, 1)
  })

  it('holds a single card upright', () => {
    expect(fanSlot(over, 0, 1)).toMatchObject({x: 180, angle: 0})
  })
})
