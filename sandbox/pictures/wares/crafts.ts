/*
 * Paints scenes of handmade goods, one function to a scene, and offers them in a table keyed by
 * name. A scene lays its background first and then builds the object from back to front; later
 * shapes cover earlier ones, so the order of calls is part of the picture. Apart from the tile
 * wall, which measures itself against the real canvas size, the objects use fixed coordinates
 * around 500, 500 inside canvas.centred. Nothing is kept between calls.
 */
import type {Canvas} from '../canvas'
import {darker, lighter, mix} from '../colour'
import {table} from '../dishes'
import {hangingWall, setting} from '../settings'
import {shadow} from '../things'
import {rosette} from './clay'

type Draws = (canvas: Canvas, colour: string) => void

/**
 * Base tone shared by tray, hat and hamper, whose straw shades are derived from it, so a change
 * here recolours all three.
 */
const STRAW = '#e2bd7c'

const tray: Draws = (canvas, colour) => {
  hangingWall(canvas, canvas.random.pick(['#efe0c8', '#c3d6d6', '#e9cdbb', '#d8dcc6']))
  canvas.centred(() => {
    canvas.circle(524, 534, 404, '#1a1026', 'opacity=".22"')
    canvas.circle(500, 500, 400, STRAW)
    const paints = [
      STRAW,
      colour,
      STRAW,
      darker(colour, 0.3),
      STRAW,
      colour,
      '#f4e4c2',
      darker(STRAW, 0.2),
    ]
    for (let ring = 0; ring < 16; ring++) {
      const radius = 386 - ring * 24
      const round = Math.PI * 2 * radius
      // An even whole number of weaves, at least 8, lets the dashes close up where the circle
      // meets itself. At radius 386 it is 48 * 2 = 96, so the circumference of about 2425 gives
      // 25.3 to a weave, 15.7 of dash and 9.6 of gap. At radius 26 the rounding gives only 6, and
      // the minimum applies.
      const weaves = Math.max(8, Math.round(radius / 8) * 2)
      // The unbroken pale ring goes down first so that it shows through the gaps of the dashed
      // ring on top.
      canvas.circle(
        500,
        500,
        radius,
        'none',
        `stroke="${mix(STRAW, '#fff3d6', 0.3)}" stroke-width="23"`,
      )
      canvas.circle(
        500,
        500,
        radius,
        'none',
        `stroke="${paints[ring % paints.length]}" stroke-width="21" stroke-dasharray="${(round / weaves) * 0.62} ${(round / weaves) * 0.38}"`,
      )
    }
    rosette(canvas, [500, 500], [70, 300], 8, darker(colour, 0.1))
    rosette(canvas, [500, 500], [120, 250], 8, '#f4e4c2')
    canvas.circle(500, 500, 30, colour)
    canvas.circle(500, 500, 400, 'none', `stroke="${darker(STRAW, 0.24)}" stroke-width="12"`)
  }, 0.98)
}

const hat: Draws = canvas => {
  setting(canvas, '#b8402f')
  canvas.centred(() => {
    shadow(canvas, 440, 812)
    canvas.ellipse(500, 740, 440, 104, canvas.gradient([lighter(STRAW, 0.35), darker(STRAW, 0.12)]))
    for (const ring of [1, 2, 3, 4]) {
      canvas.ellipse(
        500,
        740,
        440 - ring * 46,
        104 - ring * 12,
        'none',
        `stroke="${darker(STRAW, 0.22)}" stroke-width="5" opacity=".5" stroke-dasharray="20 7"`,
      )
    }
    const dome = 'M282 726 C280 470 370 330 500 330 C630 330 720 470 718 726 Q500 786 282 726 Z'
    canvas.path(dome, canvas.gradient([lighter(STRAW, 0.45), STRAW, darker(STRAW, 0.22)], 15))
    // The weave and the band run from 260 to 740, wider than the crown's 282 to 718, and rely on
    // this clip to end at its edge. The band comes after the weave to cover the rows behind it.
    canvas.inside(dome, () => {
      for (let y = 360; y < 760; y += 30) {
        canvas.path(
          `M260 ${y} Q500 ${y + 60} 740 ${y}`,
          'none',
          `stroke="${darker(STRAW, 0.25)}" stroke-width="5" opacity=".45" stroke-dasharray="18 8"`,
        )
      }
      canvas.path('M260 640 Q500 710 740 640 V714 Q500 782 260 714 Z', '#2b3a5e')
      canvas.path(
        'M260 664 Q500 734 740 664',
        'none',
        'stroke="#f4e8d2" stroke-width="8" stroke-dasharray="16 16"',
      )
    })
    for (const [x, y, paint] of [
      [110, 770, '#b8402f'],
      [330, 834, '#e0a13a'],
      [650, 836, '#2f8a7a'],
      [884, 770, '#b8402f'],
    ] as const) {
      canvas.circle(x, y, 44, canvas.gradient([lighter(paint, 0.3), darker(paint, 0.12)], 60))
      // Twelve spokes stand 30 degrees apart, and their length equals the circle's radius of 44,
      // so they stop at its edge.
      for (let index = 0; index < 12; index++) {
        const angle = (index / 12) * Math.PI * 2
        canvas.stroke(
          `M${x} ${y} l${Math.cos(angle) * 44} ${Math.sin(angle) * 44}`,
          lighter(paint, 0.35),
          4,
          'opacity=".6"',
        )
      }
    }
  }, 0.94)
}

const hamper: Draws = canvas => {
  setting(canvas, '#7a5230')
  canvas.centred(() => {
    shadow(canvas, 400)
    const body = 'M130 500 H870 L820 800 Q812 838 770 838 H230 Q188 838 180 800 Z'
    canvas.path(body, canvas.gradient([lighter(STRAW, 0.2), STRAW, darker(STRAW, 0.24)], 0))
    canvas.inside(body, () => {
      for (let row = 0; row < 9; row++) {
        const y = 522 + row * 38
        // A dash and its gap make 58, so the offset of 29 moves odd rows by half a step and the
        // strands look interlaced.
        canvas.stroke(
          `M100 ${y} H900`,
          row === 3 || row === 5 ? '#2f8a7a' : darker(STRAW, 0.34),
          17,
          `stroke-dasharray="34 24" stroke-dashoffset="${(row % 2) * 29}" opacity=".75"`,
        )
      }
    })
    canvas.path(
      'M110 506 Q150 356 500 348 Q850 356 890 506 Z',
      canvas.gradient([lighter(STRAW, 0.42), darker(STRAW, 0.06)]),
    )
    // The arcs mirror themselves about x = 500. For ring 1 the ends are 160 and 840 and the
    // controls 206 and 794, so a change on one side needs its twin on the other.
    for (let ring = 1; ring < 5; ring++) {
      canvas.path(
        `M${110 + ring * 50} ${506 - ring * 4} Q${160 + ring * 46} ${366 + ring * 22} 500 ${356 + ring * 26} Q${840 - ring * 46} ${366 + ring * 22} ${890 - ring * 50} ${506 - ring * 4}`,
        'none',
        `stroke="${darker(STRAW, 0.28)}" stroke-width="7" opacity=".6" stroke-dasharray="22 9"`,
      )
    }
    canvas.rect(100, 488, 800, 34, darker(STRAW, 0.3), 'rx="17"')
    for (const x of [250, 750]) {
      canvas.stroke(`M${x - 60} 560 C${x - 70} 690 ${x + 70} 690 ${x + 60} 560`, '#7a4526', 24)
      canvas.circle(x - 60, 560, 12, '#e8c98c')
      canvas.circle(x + 60, 560, 12, '#e8c98c')
    }
    canvas.rect(470, 470, 60, 92, '#7a4526', 'rx="14"')
    canvas.circle(500, 534, 12, '#e8c98c')
  }, 0.96)
}

const spoons: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    canvas.group('transform="rotate(9 500 500)"', () => {
      for (let index = 0; index < 6; index++) {
        const x = 150 + index * 140
        const wood = ['#d9a76a', '#c48a4c', '#e3b981', '#b67c44', '#d39a58', '#e8c593'][index]
        // Sizes cycle through 56, 63 and 70. Spoons stand 140 apart and two neighbouring sizes add
        // up to 133 at most, so the bowls do not touch.
        const size = 56 + (index % 3) * 7
        canvas.group('transform="translate(12 16)"', () => {
          canvas.ellipse(x, 250, size, size * 1.42, '#1a1026', 'opacity=".25"')
          canvas.rect(x - 13, 300, 26, 580, '#1a1026', 'rx="13" opacity=".25"')
        })
        canvas.rect(
          x - 14,
          300,
          28,
          580,
          canvas.gradient([lighter(wood, 0.25), darker(wood, 0.16)], 0),
          'rx="14"',
        )
        canvas.ellipse(
          x,
          250,
          size,
          size * 1.42,
          canvas.gradient([lighter(wood, 0.3), darker(wood, 0.08)], 0),
        )
        // This gradient runs from dark to light, against the light to dark of the bowl around it,
        // which makes the ellipse read as a hollow.
        canvas.ellipse(
          x + 2,
          246,
          size * 0.74,
          size * 1.14,
          canvas.gradient([darker(wood, 0.26), lighter(wood, 0.12)], 40),
        )
        canvas.circle(x, 850, 6, darker(wood, 0.4))
      }
    })
  }, 0.98)
}

const box: Draws = canvas => {
  const wood = '#9a5a2c'
  setting(canvas, wood)
  canvas.centred(() => {
    shadow(canvas, 400)
    canvas.path(
      'M170 560 L230 400 H770 L830 560 Z',
      canvas.gradient([lighter(wood, 0.34), darker(wood, 0.05)]),
    )
    canvas.path('M262 536 L300 424 H700 L738 536 Z', 'none', 'stroke="#f2dcb0" stroke-width="7"')
    canvas.rect(160, 556, 680, 282, canvas.gradient([wood, darker(wood, 0.32)]), 'rx="14"')
    canvas.rect(160, 556, 680, 26, lighter(wood, 0.3), 'rx="10"')
    for (let grain = 0; grain < 7; grain++) {
      const y = 604 + grain * 32
      // The t command mirrors the random control point, so a line that bows up in its first half
      // bows down in its second.
      canvas.path(
        `M176 ${y} q160 ${canvas.random.between(-26, 26)} 320 0 t330 0`,
        'none',
        `stroke="${darker(wood, 0.42)}" stroke-width="4" opacity=".4"`,
      )
    }
    canvas.rect(
      196,
      604,
      608,
      202,
      'none',
      'stroke="#f2dcb0" stroke-width="8" stroke-dasharray="20 10" rx="8"',
    )
    for (const x of [330, 500, 670]) {
      for (const [size, paint] of [
        [70, '#f2dcb0'],
        [52, '#3a2218'],
        [30, '#e0a13a'],
      ] as const) {
        // Two squares, one turned by 45 degrees, overlap into an eight-pointed star. For size 70
        // half a side is 49 and the points reach about 69 from the centre, so stars 170 apart stay
        // separate.
        for (const turn of [0, 45]) {
          canvas.rect(
            x - size * 0.7,
            705 - size * 0.7,
            size * 1.4,
            size * 1.4,
            paint,
            `transform="rotate(${turn} ${x} 705)"`,
          )
        }
      }
    }
  }, 0.94)
}

const tiles: Draws = (canvas, colour) => {
  const {width, height, random} = canvas
  // Four tiles fit along the shorter side, while along the longer one the last may run past the
  // edge: on 900 by 1000 the side is 225 and a fifth row starts at 900. Both loops step by this
  // value, so it has to be above zero for them to advance.
  const side = Math.min(width, height) / 4
  const ink = darker(colour, 0.3)
  const cream = '#f3ead6'
  canvas.rect(0, 0, width, height, '#b8ab94')
  for (let y = 0; y < height; y += side) {
    for (let x = 0; x < width; x += side) {
      const cx = x + side / 2
      const cy = y + side / 2
      // No two of them have the same glaze.
      const glaze = () => random.between(0, 0.16)
      canvas.rect(x + 3, y + 3, side - 6, side - 6, lighter(colour, 0.1 + glaze()), 'rx="3"')
      for (const [reach, paint] of [
        [0.46, cream],
        [0.39, ink],
        [0.33, lighter('#e0a13a', glaze())],
        [0.24, cream],
        [0.17, lighter(colour, glaze())],
      ] as const) {
        // The reaches go from large to small because each star covers the middle of the one
        // before.
        const half = side * reach * 0.72
        for (const turn of [0, 45]) {
          canvas.rect(
            cx - half,
            cy - half,
            half * 2,
            half * 2,
            paint,
            `transform="rotate(${turn} ${cx} ${cy})"`,
          )
        }
      }
      for (const [dx, dy] of [
        [0, 0],
        [1, 0],
        [0, 1],
        [1, 1],
      ]) {
        // Neighbouring tiles share these corners, and a later tile's rectangle covers part of a
        // dot drawn earlier. Drawing all four dots for every tile makes them whole again.
        canvas.circle(x + dx * side, y + dy * side, side * 0.13, ink)
        canvas.circle(x + dx * side, y + dy * side, side * 0.07, cream)
      }
      canvas.path(
        `M${x + 6} ${y + 6} h${side * 0.7} l${-side * 0.7} ${side * 0.7} Z`,
        '#ffffff',
        `opacity="${glaze() + 0.04}"`,
      )
    }
  }
  canvas.circle(
    width * 0.25,
    height * 0.2,
    Math.max(width, height) * 0.6,
    canvas.glow('#ffffff', 0.3),
  )
}

/**
 * The outlines stand on the origin, with the foot centred on x = 0 and the height running into
 * negative y. A translate therefore places the foot, and a scale grows the piece upwards from it.
 */
const PIECES = {
  pawn: 'M-30 0 H30 L22 -22 C10 -50 12 -64 20 -82 A24 24 0 1 0 -20 -82 C-12 -64 -10 -50 -22 -22 Z',
  rook: 'M-36 0 H36 L28 -26 L22 -108 H36 V-148 H20 V-134 H8 V-148 H-8 V-134 H-20 V-148 H-36 V-108 H-22 L-28 -26 Z',
  king: 'M-38 0 H38 L30 -28 C14 -70 14 -100 28 -140 C44 -180 14 -190 6 -186 V-206 H20 V-220 H6 V-238 H-6 V-220 H-20 V-206 H-6 V-186 C-14 -190 -44 -180 -28 -140 C-14 -100 -14 -70 -30 -28 Z',
  horse:
    'M-38 0 H38 L32 -24 C36 -80 30 -150 -8 -168 L-14 -186 L-26 -164 C-52 -142 -66 -110 -62 -98 L-44 -88 C-30 -98 -18 -98 -8 -100 C-18 -70 -36 -60 -30 -24 Z',
}

const chess: Draws = canvas => {
  setting(canvas, '#3a2218')
  canvas.centred(() => {
    const dark = '#6b3a20'
    const pale = '#ecd2a2'
    shadow(canvas, 450, 866)
    canvas.path('M60 800 L210 560 H790 L940 800 Z', dark)
    // Maps a board position to the picture, with row 0 at the back and row 4 at the front.
    // Fractions work too, and the pieces use them. The half width grows from 280 to 425, which
    // gives the perspective. Column 4.5, row 0.6 has share 0.15 and half 301.75, and lands at
    // about 538, 603.
    const at = (column: number, row: number): [number, number] => {
      const share = row / 4
      const half = 280 + share * 145
      return [500 - half + (column / 8) * half * 2, 570 + share * 220]
    }
    for (let row = 0; row < 4; row++) {
      for (let column = 0; column < 8; column++) {
        const corners = [
          at(column, row),
          at(column + 1, row),
          at(column + 1, row + 1),
          at(column, row + 1),
        ]
        canvas.path(
          `M${corners.map(([x, y]) => `${x} ${y}`).join(' L')} Z`,
          (row + column) % 2 ? dark : pale,
        )
      }
    }
    canvas.rect(
      60,
      800,
      880,
      46,
      canvas.gradient([lighter(dark, 0.2), darker(dark, 0.3)]),
      'rx="8"',
    )
    // Listed from the back row to the front so that nearer pieces cover farther ones. Each kind
    // must be a key of PIECES.
    for (const [kind, column, row, paint, size] of [
      ['rook', 0.5, 0.6, '#4a2614', 1],
      ['king', 4.5, 0.6, '#4a2614', 1.06],
      ['pawn', 6.5, 1, '#4a2614', 1.1],
      ['horse', 2.5, 2.2, '#e8c78e', 1.42],
      ['pawn', 5.4, 2.5, '#e8c78e', 1.36],
      ['king', 7.1, 2.7, '#e8c78e', 1.34],
      ['pawn', 0.9, 3, '#e8c78e', 1.44],
    ] as const) {
      const [x, y] = at(column, row)
      canvas.group(`transform="translate(${x} ${y + 22}) scale(${size})"`, () => {
        canvas.ellipse(6, 0, 46, 11, '#1a1026', 'opacity=".35"')
        canvas.path(
          PIECES[kind],
          canvas.gradient([lighter(paint, 0.45), paint, darker(paint, 0.35)], 0),
        )
      })
    }
  }, 0.96)
}

export const CRAFTS: Record<string, Draws> = {
  tray,
  hat,
  hamper,
  spoons,
  box,
  tiles,
  chess,
}
