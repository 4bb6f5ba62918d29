/** The things that several icons show, so that they are the same wherever they stand. */
import {box, circle, cut, dot, flat, form, line, type Marks, oval, path, polar} from './shape'

/**
 * A bare path, so that icons can line, fill or cut it. Lined, it reaches 9.85 from the middle.
 */
export const DISC = circle(12, 12, 9)
export const FRAME = box(3.75, 3.75, 16.5, 16.5, 2.5)

// Signs, centred, for a ring or a badge
export const CHECK = path(
  [
    [8, 12.4],
    [10.8, 15.2],
    [16, 9.2],
  ],
  0,
)
export const CROSS = 'M9 9l6 6M15 9l-6 6'
export const PLUS = 'M12 8v8M8 12h8'
export const QUESTION = 'M9.5 9.7a2.55 2.55 0 1 1 3.9 2.2c-.9.55-1.4 1-1.4 1.9'

// People
export const HEAD = circle(12, 7.75, 4)
export const SHOULDERS = 'M4.75 20.5a7.25 7.25 0 0 1 14.5 0'
/** Leaves room for a sign at the right. */
export const personAside = [line(circle(9.75, 7.75, 3.9)), line('M2.75 20a7 7 0 0 1 14 0')]

// Talk
const [tailX, tailY] = polar(12.3, 11.5, 8.6, 152)
/**
 * Angles grow clockwise from the right because y points down. The tail joins the round between 116
 * and 152 degrees, at the lower left.
 */
const [footX, footY] = polar(12.3, 11.5, 8.6, 116)
/**
 * The arc goes the long way round, 324 of 360 degrees, hence both flags at 1. It runs from about
 * (4.71, 15.54) to (8.53, 19.23), and Z returns to the tip of the tail.
 */
export const BUBBLE = `M3.8 20.2L${tailX.toFixed(2)} ${tailY.toFixed(2)}A8.6 8.6 0 1 1 ${footX.toFixed(2)} ${footY.toFixed(2)}Z`
/**
 * The lower left corner has little room, as its bottom side is 3.25 long and bend allows half of
 * that. A radius of 3 asks for 2.7 there and gets 1.625.
 */
export const squareBubble = (radius: number) =>
  form(
    [
      [3, 4, radius],
      [21, 4, radius],
      [21, 17.25, radius],
      [10.75, 17.25, 1],
      [6.25, 20.9, 0.9],
      [6.25, 17.25, 0.3],
      [3, 17.25, radius * 0.9],
    ],
    radius,
  )
export const BELL =
  'M12 3C8.5 3 5.9 5.6 5.75 9l-.2 3.2c0 .7-.3 1.3-.6 1.9l-.8 1.3c-.6 1 .1 2.1 1.2 2.1h13.3c1.1 0 1.8-1.1 1.2-2.1l-.8-1.3c-.3-.6-.6-1.2-.6-1.9l-.2-3.2C18.1 5.6 15.5 3 12 3Z'
/**
 * Kept apart from BELL so that it stays a line when the bell is filled.
 */
export const BELL_SWING = 'M9.6 20.6a4.6 4.6 0 0 0 4.8 0'
export const ROUND_BELL = 'M5.25 16.75V10a6.75 6.75 0 0 1 13.5 0v6.75Z'
/**
 * Starts and ends at y 10.5, at x 3.5 and 20.5, which are the sides of the open envelope.
 */
export const ENVELOPE_FOLD = 'M3.5 10.5l7.1 4.7a2.5 2.5 0 0 0 2.8 0l7.1-4.7'

// Marks of liking and keeping
export const HEART =
  'M12 20.5C7 17.3 3 13.9 3 9.2A5 5 0 0 1 8 4.1c1.7 0 3.1.8 4 2.3.9-1.5 2.3-2.3 4-2.3a5 5 0 0 1 5 5.1c0 4.7-4 8.1-9 11.3Z'
/**
 * Outer and inner corners take turns, and the inner ones get half the radius.
 */
export const star = (points: number, outer: number, inner: number, radius: number, y = 12) =>
  form(
    Array.from({length: points * 2}, (_, i) => {
      // Corners are 180 / points degrees apart, 36 for five points, and the first one is straight
      // up at -90.
      const [px, py] = polar(12, y, i % 2 ? inner : outer, (i * 180) / points - 90)
      return [px, py, i % 2 ? radius / 2 : radius]
    }),
    radius,
  )
/**
 * A five-pointed star reaches 10 up but about 8.1 down, so its middle sits at 12.9 to span roughly
 * 2.9 to 21.
 */
export const STAR = star(5, 10, 4.7, 0.7, 12.9)
export const BOOKMARK = form(
  [
    [5.75, 3.5],
    [18.25, 3.5],
    [18.25, 20.5, 0.8],
    [12, 16.2, 0.8],
    [5.75, 20.5, 0.8],
  ],
  2,
)
export const SPARKLE =
  'M12 3c.9 5.4 3.6 8.1 9 9-5.4.9-8.1 3.6-9 9-.9-5.4-3.6-8.1-9-9 5.4-.9 8.1-3.6 9-9Z'

// Tools
export const GEAR = form(
  Array.from({length: 8}, (_, i) => {
    // Eight teeth stand 45 degrees apart, the first one pointing up.
    const at = i * 45 - 90
    // Two corners on the tooth, then two in the gap. The next tooth starts at 45 - 9 = 36, so both
    // flanks turn through 5 degrees: 9 to 14 and 31 to 36.
    return [
      polar(12, 12, 9.2, at - 9),
      polar(12, 12, 9.2, at + 9),
      polar(12, 12, 6.8, at + 14),
      polar(12, 12, 6.8, at + 31),
    ]
  }).flat(),
  0.8,
)
export const LENS = circle(10.75, 10.75, 7.25)
/**
 * Starts at the lower right of LENS, whose edge lies at about 15.9 on that diagonal.
 */
export const GRIP = 'M16 16l4.5 4.5'
/** A pencil on the rising diagonal, by the place of its point and its length. */
export const pencil = (x: number, y: number, length: number, radius = 1.5) => {
  // The share of the length in x and in y: a length of 10 goes 7.07 right and 7.07 up.
  const along = length * Math.SQRT1_2
  return form(
    [
      [x, y, 0.3],
      [x + 1.2, y - 4.5, 0.8],
      [x + along - 1.65, y - along - 1.65, radius],
      [x + along + 1.65, y - along + 1.65, radius],
      [x + 4.5, y - 1.2, 0.8],
    ],
    1,
  )
}
export const WRENCH =
  'M20.4 7.3a5.3 5.3 0 0 1-7 6.3l-5.7 5.7a2.1 2.1 0 0 1-3-3l5.7-5.7a5.3 5.3 0 0 1 6.3-7l-3 3 .5 3.2 3.2.5Z'
/**
 * These are marks, already given their pen, unlike the bare strings that icons can also fill.
 */
export const KEY = [line(circle(8, 16, 4.25)), line('M11.2 12.8 20 4M16.75 7.25l2.75 2.75')]

// Places
export const house = (radius: number) =>
  form(
    [
      [12, 3, radius],
      [20.25, 9.75, radius],
      [20.25, 20.25, radius],
      [3.75, 20.25, radius],
      [3.75, 9.75, radius],
    ],
    radius,
  )
export const PLACE =
  'M12 21.1C8 17.7 4.75 14.2 4.75 10.25a7.25 7.25 0 0 1 14.5 0C19.25 14.2 16 17.7 12 21.1Z'
export const GLOBE = [line(DISC), line(oval(12, 12, 4, 9)), line('M3 12h18')]
export const CALENDAR = [
  line(box(3.75, 4.75, 16.5, 15.75, 2.5)),
  line('M8 3v3.5M16 3v3.5M3.75 9.75h16.5'),
]

// Things
export const BAG = form(
  [
    [5.1, 7.5],
    [18.9, 7.5],
    [20.4, 20.5],
    [3.6, 20.5],
  ],
  1.8,
)
/**
 * Both ends stand on y 7.5, the top of BAG.
 */
export const BAG_LOOP = 'M8.5 7.5V7a3.5 3.5 0 0 1 7 0v.5'
export const PAGE = form(
  [
    [5, 3],
    [13.5, 3, 1],
    [19, 8.5, 1],
    [19, 21],
    [5, 21],
  ],
  2,
)
export const PAGE_FOLD = 'M13.25 3.25V7a1.75 1.75 0 0 0 1.75 1.75h3.75'
export const CAMERA = form(
  [
    [3, 7.25],
    [7.4, 7.25, 1],
    [9, 4.5, 1.2],
    [15, 4.5, 1.2],
    [16.6, 7.25, 1],
    [21, 7.25],
    [21, 19.5],
    [3, 19.5],
  ],
  2.2,
)
export const SPEAKER = form(
  [
    [3.25, 9, 1.2],
    [6.75, 9, 0.6],
    [12, 4.75, 0.9],
    [12, 19.25, 0.9],
    [6.75, 15, 0.6],
    [3.25, 15, 1.2],
  ],
  1,
)
/**
 * The radius is half the width of 6.5, which makes both ends half circles.
 */
export const MICROPHONE = box(8.75, 3, 6.5, 11, 3.25)
/**
 * The arc bottoms out at 11.25 + 6.75 = 18, where the stem begins.
 */
export const MICROPHONE_CRADLE = 'M5.25 11.25a6.75 6.75 0 0 0 13.5 0M12 18v3'
export const PLANE = form(
  [
    [20.75, 3.25, 0.7],
    [14.2, 20.75, 0.9],
    [10.7, 13.3, 0.6],
    [3.25, 9.8, 0.9],
  ],
  0.8,
)
export const FLAME =
  'M12 21c-4.1 0-7.1-2.8-7.1-6.8 0-2.6 1.4-4.5 2.9-6.3.3 1.3.9 2.2 1.9 2.7C9.6 7.4 11 4.6 13.9 3c-.1 2.7 1.1 4.2 2.6 5.8 1.4 1.5 2.6 3.1 2.6 5.4 0 4-3 6.8-7.1 6.8Z'
export const EYE =
  'M2.75 12C4.9 8 8.1 5.75 12 5.75S19.1 8 21.25 12C19.1 16 15.9 18.25 12 18.25S4.9 16 2.75 12Z'
export const SHIELD =
  'M11.3 3.25 5.8 5.2a2 2 0 0 0-1.3 1.9v4.4c0 4.4 2.9 7.5 6.7 9.2a2 2 0 0 0 1.6 0c3.8-1.7 6.7-4.8 6.7-9.2V7.1a2 2 0 0 0-1.3-1.9l-5.5-1.95a2 2 0 0 0-1.4 0Z'
/** Tail at the lower left, head to the right. */
export const FORWARD =
  'M13.25 4.75V8.9C7.2 9.3 3.4 13.1 3 19.25c2.3-3.2 5.6-4.7 10.25-4.75v4.25l7.75-7Z'

/** Strikes out what was drawn before, with a clear edge above the bar. */
export const slash: Marks = [cut(line('M1.1-1.1 23.1 20.9', 1.5)), line('M4 4l16 16')]

/** Clears a round place in what was drawn before, for a badge. */
export const clearing = (x: number, y: number, radius: number) => cut(flat(circle(x, y, radius)))

/**
 * The stem stops 3.3 above the middle of the dot. Less 0.85 for its round end and 1.1 for the dot,
 * 1.35 stays clear between them.
 */
export const exclamation = (top: number, foot: number) => [
  line(`M12 ${top}V${foot - 3.3}`),
  dot(12, foot),
]
