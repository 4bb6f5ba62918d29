/*
 * Draws the back that the cards share: paper, a coloured field, two gold frames, a lattice of
 * small stars and a large star with the app's mark on it. The lattice is worked out once on
 * loading, the whole list at the first call.
 */
import {MARK_PATH, STAR_BOX} from '@/components/star/star'
import {R} from '@/lib/ronda/look'
import {disc, khatamPath, path, type Shape} from './shapes'

/** Small stars, which leave the middle to the large one. */
const LATTICE = Array.from({length: 9}, (_, row) =>
  Array.from({length: 6}, (_, column) => [14 + 14.4 * column + (row % 2) * 7.2, 16 + 15 * row]),
)
  .flat()
  .filter(([x, y]) => x <= 88 && Math.hypot(x - 50, 0.9 * (y - 76)) >= 30)
  .map(([x, y]) => khatamPath(x, y, 3.6))
  .join('')

const MARK = 22

/** The app's star, in gold. */
function mark(): Shape {
  // The box's corner is moved to the origin, scaled, then set at 39 65. At 22 wide the mark spans
  // 39 to 61, which centres it on 50.
  const [x, y, width] = STAR_BOX.split(' ').map(Number)
  return {
    k: 'g',
    t: `translate(39 65) scale(${Number((MARK / width).toFixed(5))}) translate(${-x} ${-y})`,
    c: [
      path(MARK_PATH, {fill: R.gold, op: 0.18}),
      path(MARK_PATH, {fill: 'none', stroke: R.gold, sw: 3.6}),
    ],
  }
}

/**
 * Callers share this one array, so it must not be changed; its type is readonly for that.
 */
let back: readonly Shape[] | undefined

/** The same for every card; drawn once, and kept. */
export function backShapes(): readonly Shape[] {
  back ??= [
    {k: 'rect', x: 0, y: 0, w: 100, h: 152, rx: 7, fill: R.paper},
    {k: 'rect', x: 4, y: 4, w: 92, h: 144, rx: 5, fill: 'url(#backField)'},
    {
      k: 'rect',
      x: 8,
      y: 8,
      w: 84,
      h: 136,
      rx: 3.4,
      fill: 'none',
      stroke: R.gold,
      sw: 0.9,
      op: 0.6,
    },
    {
      k: 'rect',
      x: 10.6,
      y: 10.6,
      w: 78.8,
      h: 130.8,
      rx: 2.4,
      fill: 'none',
      stroke: R.gold,
      sw: 0.5,
      op: 0.35,
    },
    path(LATTICE, {fill: R.gold, op: 0.2}),
    path(khatamPath(50, 76, 27, 0.78), {fill: R.backDeep, stroke: R.gold, sw: 1.2, op: 0.95}),
    disc(50, 76, 17, {fill: 'none', stroke: R.gold, sw: 0.8, op: 0.7}),
    mark(),
  ]
  return back
}
