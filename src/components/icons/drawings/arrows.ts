/*
 * Draws the arrows, chevrons and sharing icons. A shape that points right is drawn once and turned
 * for the other directions, and shapes that differ just in their rounding come from functions that
 * take the corner radius. Since turn gives back something that can stand as a whole drawing or as
 * one entry of a list, its result is used both ways. draw.ts reads the exported map and writes the
 * modules from it.
 */
import {DISC, FORWARD} from './pieces'
import {circle, type Drawings, line, path, turn} from './shape'

/**
 * Spans x 4 to 20 along y 12, so it is centred on 12, 12 and stays in the middle when it is
 * turned. An off-centre change here would shift the turned arrows in different directions.
 */
const ARROW = line('M4 12h16M13.5 5.5 20 12l-6.5 6.5')
const CHEVRON = line('M8.5 5l7 7-7 7')

/**
 * The bracket is open on the right, and the arrow leaves through that gap with its tip at 20.5,
 * 12.
 */
const leavingBracket = (radius: number) => [
  line(
    path(
      [
        [10, 4],
        [4, 4],
        [4, 20],
        [10, 20],
      ],
      radius,
    ),
  ),
  line('M9.5 12h11M16 7.5l4.5 4.5-4.5 4.5'),
]

/**
 * The sides are 7.5 units high (12.75 to 20.25), which leaves room for the larger radius of 4.5.
 */
const outOfBox = (radius: number) => [
  line(
    path(
      [
        [4, 12.75],
        [4, 20.25],
        [20, 20.25],
        [20, 12.75],
      ],
      radius,
    ),
  ),
  line('M12 15V3.5M7.5 8 12 3.5 16.5 8'),
]

const diagonal = (radius: number, inwards: boolean) => {
  // The corner of the arrowhead. The sign of arm sends both of its strokes back from there:
  // outwards they run from 20, 4 to 20, 9.5 and to 14.5, 4.
  const [x, y] = inwards ? [14, 10] : [20, 4]
  const arm = inwards ? 5.5 : -5.5
  // the shaft ends on the bend, not in its corner
  const short = (Math.sign(arm) * radius * (Math.SQRT2 - 1)) / Math.SQRT2
  // With a radius of 2, short is 0.59 in size, so the outward shaft ends at 19.41, 4.59 and the
  // inward one at 14.59, 9.41. With a radius of 0 it reaches the corner itself.
  const shaft = inwards ? `M20 4L${x + short} ${y - short}` : `M14 10L${x + short} ${y - short}`
  const arrow = [
    line(shaft),
    line(
      path(
        [
          [x, y - arm],
          [x, y],
          [x + arm, y],
        ],
        radius,
      ),
    ),
  ]
  // The second arrow is the first one turned by half, so the pair stays symmetrical whatever
  // changes above.
  return [...arrow, turn(180, arrow)]
}

/**
 * ArrowRotateCounterClockwise is this path mirrored by hand: x becomes 24 - x (18.9 gives 5.1),
 * and the arc's sweep flag goes from 1 to 0. A change to one needs the same change in the other.
 */
const turning = [line('M18.9 16A8 8 0 1 1 19.5 9.25M19.9 4.25v5h-5')]

export const arrows: Drawings = {
  ArrowBottom_Stroke2_Corner0_Rounded: turn(90, ARROW),
  ArrowBoxLeft_Stroke2_Corner0_Rounded: leavingBracket(2),
  ArrowBoxLeft_Stroke2_Corner2_Rounded: leavingBracket(4.5),
  ArrowCornerDownRight_Stroke2_Corner2_Rounded: [
    line(
      path(
        [
          [4.5, 4.5],
          [4.5, 15],
          [19.5, 15],
        ],
        4,
      ),
    ),
    line('M15 10.5l4.5 4.5-4.5 4.5'),
  ],
  ArrowLeft_Stroke2_Corner0_Rounded: turn(180, ARROW),
  ArrowOutOfBox_Stroke2_Corner0_Rounded: outOfBox(2),
  ArrowOutOfBoxModified_Stroke2_Corner2_Rounded: outOfBox(4.5),
  ArrowRight_Stroke2_Corner0_Rounded: [ARROW],
  ArrowRotateClockwise_Stroke2_Corner0_Rounded: turning,
  ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded: [
    line('M5.1 16A8 8 0 1 0 4.5 9.25M4.1 4.25v5h5'),
  ],
  ArrowsDiagonalIn_Stroke2_Corner0_Rounded: diagonal(0, true),
  ArrowsDiagonalIn_Stroke2_Corner2_Rounded: diagonal(2, true),
  ArrowsDiagonalOut_Stroke2_Corner0_Rounded: diagonal(0, false),
  ArrowsDiagonalOut_Stroke2_Corner2_Rounded: diagonal(2, false),
  ArrowShareRight_Stroke2_Corner2_Rounded: [line(FORWARD)],
  ArrowTop_Stroke2_Corner0_Rounded: turn(-90, ARROW),
  ArrowTopCircle_Stroke2_Corner0_Rounded: [
    line(DISC),
    line('M12 16.25v-8.5M8.25 11.5 12 7.75l3.75 3.75'),
  ],
  ArrowTopRight_Stroke2_Corner0_Rounded: [line('M6.25 17.75l11.5-11.5M8.25 6.25h9.5v9.5')],
  ChevronBottom_Stroke2_Corner0_Rounded: turn(90, CHEVRON),
  ChevronLeft_Stroke2_Corner0_Rounded: turn(180, CHEVRON),
  ChevronRight_Stroke2_Corner0_Rounded: [CHEVRON],
  ChevronTop_Stroke2_Corner0_Rounded: turn(-90, CHEVRON),
  ChevronTopBottom_Stroke2_Corner0_Rounded: [
    line('M7.25 9 12 4.25 16.75 9M7.25 15 12 19.75 16.75 15'),
  ],
  Download_Stroke2_Corner0_Rounded: [
    line(
      path(
        [
          [4, 15.25],
          [4, 20.25],
          [20, 20.25],
          [20, 15.25],
        ],
        2,
      ),
    ),
    line('M12 3.5v11.75M7.25 10.5 12 15.25l4.75-4.75'),
  ],
  Share_Stroke2_Corner0_Rounded: [
    line(circle(6, 12, 2.6)),
    line(circle(17.5, 5.75, 2.6)),
    line(circle(17.5, 18.25, 2.6)),
    line('M8.3 10.75 15.2 7M8.3 13.25l6.9 3.75'),
  ],
  SquareArrowTopRight_Stroke2_Corner0_Rounded: [
    line(
      path(
        [
          [10.5, 4],
          [4, 4],
          [4, 20],
          [20, 20],
          [20, 13.5],
        ],
        2,
      ),
    ),
    line('M11.5 12.5 20 4M14.5 4H20v5.5'),
  ],
  TinyChevronBottom_Stroke2_Corner0_Rounded: [line('M4 8.25l8 8 8-8', 4)],
}
