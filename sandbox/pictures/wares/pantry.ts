/*
 * Paints scenes of pantry and household goods and offers them by name. Glass vessels are built
 * around a single outline string, which is filled, used as a clip for the contents and then
 * stroked, so that contents and outline always agree. Random values scatter the bubbles, spice
 * grains and loose ellipses, while the main shapes stay fixed. The candle paints its own dark room
 * and glow, where the other scenes take a shared background from setting or table.
 */
import type {Canvas} from '../canvas'
import {darker, lighter, mix} from '../colour'
import {table} from '../dishes'
import {setting} from '../settings'
import {shadow} from '../things'

type Draws = (canvas: Canvas, colour: string) => void

/**
 * Stroke attributes for the rim of a glass vessel. They go with a fill of none, after the
 * contents, so that the contents do not cover the inner half of the line.
 */
const GLASS = 'stroke="#ffffff" stroke-opacity=".75" stroke-width="7"'

/**
 * Draws a stem to the right of x, y with leaves on alternating sides, starting above it. Stem
 * length and leaf spacing both rest on 42, so they grow together: five leaves give a stem of 210
 * with the last leaf at 192. Every third leaf, counting from the first, is the lighter green.
 */
function sprig(canvas: Canvas, x: number, y: number, leaves = 5) {
  canvas.stroke(`M${x} ${y} q110 -26 ${leaves * 42} 6`, '#5d6b38', 8)
  for (let index = 0; index < leaves; index++) {
    const at = x + 24 + index * 42
    const side = index % 2 ? 1 : -1
    canvas.ellipse(
      at,
      y - 14 + side * 22,
      34,
      12,
      index % 3 ? '#7d8b4a' : '#98a862',
      `transform="rotate(${side * 34} ${at} ${y - 14 + side * 22})"`,
    )
  }
}

const oil: Draws = (canvas, colour) => {
  const gold = mix('#dfa32c', colour, 0.12)
  setting(canvas, '#5d6b38')
  canvas.centred(() => {
    shadow(canvas, 250)
    const bottle =
      'M440 190 H560 V330 C560 400 670 410 670 520 V800 Q670 838 632 838 H368 Q330 838 330 800 V520 C330 410 440 400 440 330 Z'
    canvas.path(bottle, '#ffffff', 'opacity=".35"')
    // The oil is a plain rectangle as wide as the bottle's belly, and the clip gives it the curved
    // shoulders and rounded foot. Its top at 400 sets the level, so the ellipse at 402 has to move
    // along with it.
    canvas.inside(bottle, () => {
      canvas.rect(
        330,
        400,
        340,
        440,
        canvas.gradient([lighter(gold, 0.35), gold, darker(gold, 0.25)], 0),
      )
      canvas.ellipse(500, 402, 180, 16, lighter(gold, 0.55))
    })
    canvas.path(bottle, 'none', GLASS)
    // The stopper comes after the outline to cover the mouth of the bottle at 190.
    canvas.rect(432, 110, 136, 92, canvas.gradient(['#c99a6a', '#9a6a40'], 0), 'rx="14"')
    canvas.rect(372, 540, 256, 190, '#f8f1e0', 'rx="10"')
    canvas.rect(388, 556, 224, 158, 'none', `stroke="${darker(gold, 0.3)}" stroke-width="4" rx="6"`)
    canvas.stroke(
      'M500 690 V610 M500 650 q-44 -6 -50 -44 q46 2 50 44 M500 632 q44 -6 50 -44 q-46 2 -50 44',
      '#66763c',
      9,
    )
    canvas.stroke('M362 470 V780', '#ffffff', 18, 'opacity=".55"')
    sprig(canvas, 660, 800)
    for (const [x, y] of [
      [240, 800],
      [296, 818],
      [192, 822],
    ]) {
      canvas.ellipse(x, y, 40, 27, canvas.gradient(['#c08a54', '#7c4f2c']))
      canvas.ellipse(x - 10, y - 9, 13, 6, '#e8c093', 'opacity=".7"')
    }
  }, 0.92)
}

const jars: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 390)
    const lids = ['#c24a35', '#2f6fb3', '#f4e8d2']
    // The third jar spans 380 to 650 and overlaps both others, which end at 400 and start at 620.
    // It is listed last so that it stands in front. The index also picks the cloth from lids, so
    // both lists need the same length.
    for (const [index, [x, high]] of [
      [170, 300],
      [620, 340],
      [380, 420],
    ].entries()) {
      const wide = index === 2 ? 270 : 230
      // Jars are measured up from a common foot at 838, so a height of 300 puts the top at 538.
      const top = 838 - high
      const jar = `M${x} ${top + 40} Q${x} ${top} ${x + 40} ${top} H${x + wide - 40} Q${x + wide} ${top} ${x + wide} ${top + 40} V800 Q${x + wide} 838 ${x + wide - 38} 838 H${x + 38} Q${x} 838 ${x} 800 Z`
      const paint = index === 2 ? colour : lighter(colour, 0.2 + index * 0.12)
      canvas.path(jar, canvas.gradient([lighter(paint, 0.3), paint, darker(paint, 0.26)], 0))
      canvas.inside(jar, () => {
        for (let count = 0; count < 16; count++) {
          const cx = x + canvas.random.next() * wide
          // Circles may fall up to 40 below the foot of the jar and poke out at its sides; the
          // clip cuts off what lies outside.
          const cy = top + 40 + canvas.random.next() * high
          canvas.circle(cx, cy, canvas.random.between(14, 34), lighter(paint, 0.45), 'opacity=".5"')
        }
        canvas.rect(x, top, wide, 46, '#ffffff', 'opacity=".35"')
      })
      canvas.path(jar, 'none', GLASS)
      canvas.rect(x + 42, top + high * 0.42, wide - 84, high * 0.3, '#fbf5e6', 'rx="8"')
      canvas.rect(x + 66, top + high * 0.52, wide - 132, 10, darker(paint, 0.3), 'rx="5"')
      canvas.rect(x + 84, top + high * 0.6, wide - 168, 7, darker(paint, 0.1), 'rx="4"')
      const cloth = lids[index]
      // The control point sits at top - 78, but a quadratic curve only goes halfway there, so the
      // cloth peaks at top - 28.
      canvas.path(
        `M${x + 4} ${top + 22} Q${x + wide / 2} ${top - 78} ${x + wide - 4} ${top + 22} L${x + wide + 8} ${top + 52} Q${x + wide * 0.75} ${top + 30} ${x + wide / 2} ${top + 50} T${x - 8} ${top + 52} Z`,
        canvas.gradient([lighter(cloth, 0.22), darker(cloth, 0.12)]),
      )
      canvas.stroke(`M${x + 6} ${top + 22} H${x + wide - 6}`, '#e0c48c', 9)
    }
  }, 0.94)
}

const honey: Draws = (canvas, colour) => {
  const amber = mix('#e08e1c', colour, 0.22)
  setting(canvas, '#7a4a1c')
  canvas.centred(() => {
    shadow(canvas, 270)
    const jar =
      'M270 400 Q270 350 320 350 H680 Q730 350 730 400 V780 Q730 838 672 838 H328 Q270 838 270 780 Z'
    canvas.path(jar, canvas.gradient([lighter(amber, 0.45), amber, darker(amber, 0.3)], 0))
    canvas.inside(jar, () => {
      canvas.circle(420, 520, 250, canvas.glow('#ffe9a8', 0.75))
      canvas.rect(270, 350, 460, 40, '#ffffff', 'opacity=".4"')
    })
    canvas.path(jar, 'none', GLASS)
    canvas.rect(300, 270, 400, 92, canvas.gradient(['#f4e8d2', '#cdb58c']), 'rx="18"')
    canvas.rect(300, 318, 400, 12, '#b8996a', 'opacity=".6"')
    const cell = 52
    for (const [column, row] of [
      [0, 0],
      [1, 0],
      [-1, 0],
      [0.5, 1],
      [-0.5, 1],
      [0.5, -1],
      [-0.5, -1],
    ]) {
      // Odd rows use half columns, which sets six cells around the middle one. Cells are 93.6
      // apart across and 81.12 down, slightly more than the hexagons need, so a thin gap of amber
      // remains between them.
      const x = 500 + column * cell * 1.8
      const y = 620 + row * cell * 1.56
      const corners = [0, 1, 2, 3, 4, 5].map(index => {
        // The extra 30 degrees turns flat sides to the left and right, making a cell about 90
        // wide. Without it the corners would point sideways, the width would be 104, and
        // neighbours 93.6 apart would overlap.
        const angle = (index / 6) * Math.PI * 2 + Math.PI / 6
        return `${x + Math.cos(angle) * cell} ${y + Math.sin(angle) * cell}`
      })
      canvas.path(`M${corners.join(' L')} Z`, '#fff3cf', 'opacity=".85"')
      canvas.circle(x, y, cell * 0.5, lighter(amber, 0.2), 'opacity=".8"')
    }
    canvas.group('transform="rotate(38 800 640)"', () => {
      canvas.rect(786, 380, 28, 340, canvas.gradient(['#d9a76a', '#a8713c'], 0), 'rx="14"')
      for (let index = 0; index < 4; index++) {
        // The half widths come out as 50, 58, 58 and 50, symmetrical about index 1.5. The discs
        // are 34 high but only 30 apart, so each overlaps the one before.
        canvas.ellipse(
          800,
          730 + index * 30,
          62 - Math.abs(index - 1.5) * 8,
          17,
          index % 2 ? '#b67c44' : '#cf955a',
        )
      }
    })
  }, 0.92)
}

const spices: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    // Each bowl is finished, grains included, before the next begins. The fourth overlaps the
    // third and the fifth overlaps the fourth, so splitting this into separate passes would put
    // grains on top of the wrong bowl.
    for (const [index, [x, y, size]] of [
      [330, 300, 200],
      [700, 270, 160],
      [250, 690, 170],
      [590, 640, 215],
      [850, 560, 105],
    ].entries()) {
      const spice = ['#c8481f', '#e8b12c', '#7a8a3a', '#8a4a26', '#d8782a'][index]
      canvas.circle(x + 12, y + 24, size, '#1a1026', 'opacity=".3"')
      canvas.circle(x, y, size, canvas.gradient(['#fdf7ea', '#cdbb9c'], 60))
      canvas.circle(x, y, size * 0.88, darker(spice, 0.34))
      // The heap is shifted up and to the left by 0.03 of the size, yet still stays within the
      // dark circle of 0.88, leaving a thicker shadow at the lower right.
      canvas.circle(
        x - size * 0.03,
        y - size * 0.03,
        size * 0.82,
        canvas.gradient([lighter(spice, 0.3), darker(spice, 0.14)], 50),
      )
      canvas.circle(
        x - size * 0.1,
        y - size * 0.12,
        size * 0.5,
        canvas.glow(lighter(spice, 0.55), 0.9),
      )
      for (let grain = 0; grain < 46; grain++) {
        const angle = canvas.random.next() * Math.PI * 2
        // The square root spreads grains evenly over the area; without it they would crowd at the
        // centre. In a bowl of size 200, a random value of 0.25 gives 0.5 * 156 = 78 from the
        // middle.
        const away = Math.sqrt(canvas.random.next()) * size * 0.78
        canvas.circle(
          x + Math.cos(angle) * away,
          y + Math.sin(angle) * away,
          canvas.random.between(2, 5),
          canvas.random.next() > 0.5 ? lighter(spice, 0.45) : darker(spice, 0.25),
        )
      }
    }
  })
}

const soap: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 340)
    // Turns a bar about its middle, with its label turning along. The three calls stack upwards
    // from the ground: the lowest bar covers 706 to 838, the next ends where that one starts, and
    // the tilted one comes last, on top.
    const bar = (x: number, y: number, paint: string, turn = 0) =>
      canvas.group(`transform="rotate(${turn} ${x + 230} ${y + 65})"`, () => {
        canvas.rect(
          x,
          y,
          460,
          132,
          canvas.gradient([lighter(paint, 0.4), paint, darker(paint, 0.2)]),
          'rx="34"',
        )
        canvas.rect(x + 130, y, 200, 132, '#f8f1e0')
        canvas.rect(x + 150, y + 40, 160, 10, darker(paint, 0.3), 'rx="5"')
        canvas.rect(x + 180, y + 66, 100, 8, darker(paint, 0.1), 'rx="4"')
        canvas.stroke(`M${x + 40} ${y + 26} h70`, '#ffffff', 12, 'opacity=".6"')
      })
    bar(220, 706, darker(colour, 0.06))
    bar(290, 574, lighter(colour, 0.25))
    bar(250, 440, colour, -7)
    sprig(canvas, 640, 820, 6)
    for (const [x, y, size] of [
      [180, 640, 46],
      [130, 560, 26],
      [214, 540, 18],
      [820, 480, 34],
      [870, 420, 18],
    ]) {
      canvas.circle(x, y, size, '#ffffff', 'opacity=".35"')
      canvas.circle(x, y, size, 'none', 'stroke="#fff" stroke-width="4" opacity=".8"')
      canvas.circle(x - size * 0.3, y - size * 0.35, size * 0.2, '#ffffff')
    }
  }, 0.92)
}

const candle: Draws = (canvas, colour) => {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(['#3a2438', '#6b3a4a', '#2c1a2c']))
  canvas.circle(
    width / 2,
    height * 0.42,
    Math.min(width, height) * 0.62,
    canvas.glow('#ffb765', 0.85),
  )
  canvas.centred(() => {
    canvas.ellipse(500, 838, 300, 40, '#140c1c', 'opacity=".45"')
    const glass = 'M310 430 H690 V790 Q690 838 642 838 H358 Q310 838 310 790 Z'
    canvas.path(
      glass,
      canvas.gradient([lighter(colour, 0.55), lighter(colour, 0.2), darker(colour, 0.2)]),
    )
    canvas.inside(glass, () => canvas.circle(500, 470, 250, canvas.glow('#fff1c4', 0.95)))
    canvas.ellipse(500, 430, 190, 34, lighter(colour, 0.7))
    canvas.path(glass, 'none', GLASS)
    canvas.stroke('M500 430 V380', '#3a2418', 9)
    // Drawn after the wick so that the flame hides its upper end, which reaches to 380.
    canvas.path(
      'M500 236 C556 310 556 392 500 398 C444 392 444 310 500 236 Z',
      canvas.gradient(['#fff6d0', '#ffb43c']),
    )
    canvas.path('M500 306 C528 344 526 388 500 392 C474 388 472 344 500 306 Z', '#fffdf2')
    canvas.rect(400, 590, 200, 132, '#fbf3e4', 'rx="10" opacity=".95"')
    canvas.rect(436, 636, 128, 10, darker(colour, 0.4), 'rx="5"')
    canvas.rect(462, 664, 76, 8, darker(colour, 0.2), 'rx="4"')
    for (let index = 0; index < 9; index++) {
      const x = canvas.random.between(110, 890)
      const y = canvas.random.between(826, 880)
      // Half a turn is enough range, because an ellipse looks the same after 180 degrees. The
      // position is held in constants since the rotation must use the same centre as the shape.
      const turn = canvas.random.next() * 180
      canvas.ellipse(
        x,
        y,
        30,
        13,
        lighter(colour, canvas.random.between(0.1, 0.5)),
        `transform="rotate(${turn} ${x} ${y})"`,
      )
    }
  }, 0.92)
}

export const PANTRY: Record<string, Draws> = {oil, jars, honey, spices, soap, candle}
