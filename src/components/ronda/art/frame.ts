import type {Suit} from '@/lib/ronda/deck'
import {path, r2, type Shape} from './shapes'
import {INK} from './signs'

const OUT = 3
const IN = 4.8
const WIDTH = 100
const HEIGHT = 152
const GAP = 6

/** By the breaks in its frame a hand knows the suit, even when the cards are held close. */
const BREAKS: Readonly<Record<Suit, number>> = {O: 0, C: 1, E: 2, B: 3}

/** Where the breaks have their middles, from the left. */
const middles = (count: number) =>
  Array.from({length: count}, (_, i) => WIDTH / 2 + 17 * (i - (count - 1) / 2))

const around = (inset: number, rx: number) => {
  const right = r2(WIDTH - inset)
  const bottom = r2(HEIGHT - inset)
  return `M${inset + rx} ${inset}H${r2(right - rx)}Q${right} ${inset} ${right} ${inset + rx}V${r2(bottom - rx)}Q${right} ${bottom} ${r2(right - rx)} ${bottom}H${inset + rx}Q${inset} ${bottom} ${inset} ${r2(bottom - rx)}V${inset + rx}Q${inset} ${inset} ${inset + rx} ${inset}Z`
}

/** One side of a broken frame, from the break in the top line around to the one in the bottom line. */
function side(end: number, isLeft: boolean) {
  const x = (value: number) => r2(isLeft ? value : WIDTH - value)
  const top = (inset: number) => inset
  const bottom = (inset: number) => r2(HEIGHT - inset)
  const o = OUT + 4.6
  const i = IN + 3
  return `M${x(end)} ${top(OUT)}H${x(o)}Q${x(OUT)} ${OUT} ${x(OUT)} ${r2(o)}V${r2(HEIGHT - o)}Q${x(OUT)} ${bottom(OUT)} ${x(o)} ${bottom(OUT)}H${x(end)}V${bottom(IN)}H${x(i)}Q${x(IN)} ${bottom(IN)} ${x(IN)} ${r2(HEIGHT - i)}V${r2(i)}Q${x(IN)} ${IN} ${x(i)} ${IN}H${x(end)}Z`
}

function outline(suit: Suit) {
  const count = BREAKS[suit]
  if (!count) return around(OUT, 4.6) + around(IN, 3)
  const at = middles(count)
  const between = at.slice(1).map((x, i) => {
    const from = r2(at[i] + GAP / 2)
    const to = r2(x - GAP / 2)
    return [OUT, HEIGHT - IN]
      .map(y => `M${from} ${r2(y)}H${to}V${r2(y + IN - OUT)}H${from}Z`)
      .join('')
  })
  const end = at[0] - GAP / 2
  return side(end, true) + side(end, false) + between.join('')
}

/** A thin double line around the card. */
export const frame = (suit: Suit): Shape[] => [
  path(outline(suit), {fill: 'none', stroke: INK[suit], sw: 0.75, round: true}),
]
