import type {Canvas} from '../canvas'
import {darker, lighter, mix} from '../colour'
import {setting} from '../settings'
import {shadow} from '../things'

type Draws = (canvas: Canvas, colour: string) => void

const CREAM = '#f6ead4'

const cushion: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 330)
    canvas.group('transform="rotate(-5 500 520)"', () => {
      const pillow =
        'M180 240 Q500 180 820 240 Q872 530 820 826 Q500 872 180 826 Q128 530 180 240 Z'
      canvas.path(
        pillow,
        canvas.gradient([lighter(colour, 0.25), colour, darker(colour, 0.22)], 60),
      )
      canvas.path(
        'M214 274 Q500 222 786 274 Q830 530 786 792 Q500 832 214 792 Q170 530 214 274 Z',
        'none',
        `stroke="${CREAM}" stroke-width="9" stroke-dasharray="22 14"`,
      )
      for (const [size, paint] of [
        [214, CREAM],
        [176, darker(colour, 0.16)],
        [134, '#e0a13a'],
        [96, CREAM],
        [58, colour],
      ] as const) {
        for (const turn of [0, 45]) {
          canvas.rect(
            500 - size * 0.7,
            526 - size * 0.7,
            size * 1.4,
            size * 1.4,
            paint,
            `transform="rotate(${turn} 500 526)"`,
          )
        }
      }
      for (const [x, y] of [
        [180, 240],
        [820, 240],
        [820, 826],
        [180, 826],
      ]) {
        canvas.circle(x, y, 22, '#e0a13a')
        canvas.stroke(`M${x} ${y} l-12 54 M${x} ${y} l0 60 M${x} ${y} l12 54`, '#e0a13a', 8)
      }
      canvas.path('M230 300 Q480 240 700 262 Q420 300 300 520 Z', '#ffffff', 'opacity=".12"')
    })
  }, 0.9)
}

/** Folded cloth: one piece on top of the other. */
function pile(canvas: Canvas, paints: string[], top: number, stripe: (paint: string) => string) {
  const high = (838 - top) / paints.length
  for (const [index, paint] of paints.entries()) {
    const x = 190 + (index % 2) * 16
    const y = top + index * high
    const wide = 620 - (index % 3) * 14
    canvas.rect(
      x,
      y,
      wide,
      high - 4,
      canvas.gradient([lighter(paint, 0.3), paint, darker(paint, 0.2)]),
      `rx="${high * 0.42}"`,
    )
    canvas.path(
      `M${x + wide - high * 0.5} ${y + high * 0.2} q${high * 0.42} ${high * 0.28} 0 ${high * 0.56}`,
      'none',
      `stroke="${darker(paint, 0.35)}" stroke-width="6" opacity=".6"`,
    )
    for (const at of [0.16, 0.2, 0.74, 0.78]) {
      canvas.rect(x + wide * at, y + 2, 13, high - 8, stripe(paint), 'opacity=".9"')
    }
  }
}

const blanket: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 350)
    pile(canvas, [colour, CREAM, darker(colour, 0.22)], 440, paint =>
      paint === CREAM ? colour : CREAM,
    )
    const edge = 'M230 440 C230 380 300 366 380 366 H700 C770 366 790 400 790 440 L772 700 H250 Z'
    canvas.path(edge, canvas.gradient([lighter(colour, 0.4), lighter(colour, 0.08)]))
    canvas.inside(edge, () => {
      for (const y of [430, 452, 560, 582, 604])
        canvas.stroke(`M200 ${y} H820`, y % 20 ? '#e0a13a' : darker(colour, 0.2), 9)
    })
    for (let x = 262; x < 780; x += 44) {
      canvas.stroke(`M${x} 698 v26`, CREAM, 6)
      canvas.circle(x, 742, 21, canvas.gradient(['#ffffff', mix(CREAM, colour, 0.3)]))
    }
  }, 0.92)
}

const towels: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 350)
    pile(canvas, [CREAM, colour, '#ffffff', lighter(colour, 0.45), CREAM], 380, paint =>
      paint === colour ? CREAM : colour,
    )
    canvas.stroke('M480 372 V838 M520 372 V838', '#a8753e', 8)
    canvas.stroke('M500 376 C420 300 370 350 500 376 C630 350 580 300 500 376', '#a8753e', 9)
  }, 0.92)
}

const wool: Draws = canvas => {
  setting(canvas, '#b9603a')
  canvas.centred(() => {
    shadow(canvas, 400)
    const balls: [number, number, number, string][] = [
      [330, 470, 128, '#2f6fb3'],
      [600, 450, 138, '#b8402f'],
      [220, 690, 146, '#e0a13a'],
      [500, 700, 138, '#3f8f6b'],
      [770, 690, 146, '#7a3f66'],
      [470, 300, 84, '#f4e8d2'],
    ]
    for (const [x, y, size, paint] of balls) {
      const ball = `M${x - size} ${y} a${size} ${size} 0 1 0 ${size * 2} 0 a${size} ${size} 0 1 0 ${-size * 2} 0 Z`
      canvas.path(ball, canvas.gradient([lighter(paint, 0.3), paint, darker(paint, 0.3)], 55))
      canvas.inside(ball, () => {
        const turn = canvas.random.between(-40, 40)
        canvas.group(`transform="rotate(${turn} ${x} ${y})"`, () => {
          for (let line = -5; line <= 5; line++) {
            const at = y + line * size * 0.19
            canvas.path(
              `M${x - size} ${at} Q${x} ${at + size * 0.34} ${x + size} ${at}`,
              'none',
              `stroke="${lighter(paint, 0.5)}" stroke-width="5" opacity=".5"`,
            )
          }
        })
        canvas.group(`transform="rotate(${turn + 74} ${x} ${y})"`, () => {
          for (let line = -2; line <= 2; line++) {
            const at = y + line * size * 0.17
            canvas.path(
              `M${x - size} ${at} Q${x} ${at - size * 0.3} ${x + size} ${at}`,
              'none',
              `stroke="${darker(paint, 0.25)}" stroke-width="5" opacity=".55"`,
            )
          }
        })
      })
    }
    canvas.stroke('M770 836 C640 880 560 800 420 846 S180 870 90 838', '#7a3f66', 8)
  }, 0.94)
}

export const SOFT: Record<string, Draws> = {cushion, throw: blanket, towels, wool}
