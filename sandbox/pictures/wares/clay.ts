/*
 * Draws vessels of clay, each by a function that paints a background and then builds the piece
 * inside `centred` from overlapping shapes. The plate is seen from above on a table; the others
 * stand in front of what `setting` picks. Parts that lie behind come first, so reordering the
 * calls changes what is hidden. `rosette` gives the plate its petals, and the table at the end
 * gives access by name.
 */
import type {Canvas} from '../canvas'
import {darker, lighter} from '../colour'
import {table} from '../dishes'
import {setting} from '../settings'
import {shadow} from '../things'

type Draws = (canvas: Canvas, colour: string) => void

/** Petals around a point of the square that `centred` gives. */
export function rosette(
  canvas: Canvas,
  [x, y]: [number, number],
  [inner, outer]: [number, number],
  petals: number,
  fill: string,
) {
  for (let index = 0; index < petals; index++) {
    const turn = (index / petals) * 360
    // Sideways offset of the two control points, so more petals means thinner ones. A quadratic
    // curve goes only half way to its control point, so a petal is about `half` wide in all: 84 ×
    // π / 24, or 11, in the plate's outer ring. With no petals the loop doesn't run, so nothing
    // divides by zero.
    const half = ((outer - inner) * Math.PI) / petals
    canvas.path(
      `M${x} ${y - inner} Q${x + half} ${y - (inner + outer) / 2} ${x} ${y - outer} Q${x - half} ${y - (inner + outer) / 2} ${x} ${y - inner} Z`,
      fill,
      `transform="rotate(${turn} ${x} ${y})"`,
    )
  }
}

const plate: Draws = (canvas, colour) => {
  table(canvas)
  const cream = '#f7f0e1'
  const ink = darker(colour, 0.12)
  canvas.centred(() => {
    canvas.circle(516, 534, 396, '#1a1026', 'opacity=".3"')
    canvas.circle(500, 500, 390, canvas.gradient(['#ffffff', '#e6dac2'], 60))
    canvas.circle(500, 500, 374, 'none', `stroke="${ink}" stroke-width="16"`)
    rosette(canvas, [500, 500], [268, 352], 24, ink)
    canvas.circle(500, 500, 250, 'none', `stroke="${ink}" stroke-width="7"`)
    canvas.circle(500, 500, 236, canvas.gradient(['#ece1ca', cream], 60))
    rosette(canvas, [500, 500], [60, 214], 8, ink)
    // Smaller petals at the same eight angles, 96 to 176 on top of 60 to 214, leave the darker
    // ones showing as an outline.
    rosette(canvas, [500, 500], [96, 176], 8, lighter(colour, 0.55))
    canvas.circle(500, 500, 44, ink)
    canvas.circle(500, 500, 22, cream)
    canvas.path(
      'M190 390 C230 270 320 190 430 166',
      'none',
      'stroke="#fff" stroke-width="24" stroke-linecap="round" opacity=".6"',
    )
  }, 0.96)
}

const jug: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 210)
    canvas.stroke('M356 330 C170 300 190 620 340 640', darker(colour, 0.2), 44)
    canvas.stroke('M352 326 C186 306 206 606 340 626', lighter(colour, 0.25), 12)
    // The lip points 390 190 and 672 176 recur in the body, the pale glaze and the dark mouth, so
    // they have to move together or the lip comes apart.
    canvas.path(
      'M390 190 C420 220 420 300 390 360 C320 440 290 560 310 680 C326 780 380 838 500 838 C620 838 674 780 690 680 C710 560 680 440 610 360 C590 300 600 240 672 176 C600 200 470 204 390 190 Z',
      canvas.gradient([lighter(colour, 0.42), colour, darker(colour, 0.34)], 12),
    )
    canvas.path(
      'M390 190 C470 204 600 200 672 176 C640 214 606 250 600 290 Q560 330 520 300 T440 318 T408 290 C414 250 410 214 390 190 Z',
      lighter(colour, 0.66),
    )
    canvas.path('M390 190 C470 216 600 212 672 176 C600 176 470 172 390 190 Z', darker(colour, 0.5))
    canvas.stroke('M372 470 C344 540 344 640 372 720', '#ffffff', 20, 'opacity=".4"')
  }, 0.92)
}

const cups: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    const glazes = [colour, lighter(colour, 0.4), darker(colour, 0.22), '#efe4cf']
    // The back cups come before the front ones, which overlap them. Each place takes the glaze
    // with the same index, so a new place needs a new glaze.
    const places = [
      [250, 742],
      [580, 742],
      [92, 786],
      [418, 788],
    ]
    for (const [index, [x, y]] of places.entries()) {
      const glaze = glazes[index]
      // A cup is drawn around its own 0 0. Its base at 54 is scaled too, so for a place at 742 it
      // lands at 742 + 54 × 1.1, about 801.
      canvas.group(`transform="translate(${x + 70} ${y}) scale(1.1)"`, () => {
        canvas.ellipse(0, 66, 138, 24, '#1a1026', 'opacity=".26"')
        canvas.ellipse(0, 54, 132, 26, canvas.gradient([lighter(glaze, 0.5), darker(glaze, 0.1)]))
        canvas.stroke('M74 -34 C142 -50 138 34 62 26', darker(glaze, 0.2), 16)
        canvas.path(
          'M-86 -72 C-84 12 -56 54 0 54 C56 54 84 12 86 -72 Z',
          canvas.gradient([lighter(glaze, 0.35), glaze, darker(glaze, 0.32)], 10),
        )
        canvas.ellipse(0, -72, 86, 22, lighter(glaze, 0.5))
        canvas.ellipse(0, -70, 74, 16, '#4a2a1c')
        canvas.ellipse(-14, -72, 36, 7, '#a9703f')
      })
    }
  }, 0.96)
}

const vase: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 190)
    canvas.stroke(
      'M500 400 C500 280 470 190 420 90 M500 360 C520 260 570 190 640 130',
      '#6b5136',
      10,
    )
    for (const [x, y, turn] of [
      [420, 90, -30],
      [446, 150, 40],
      [400, 176, -70],
      [474, 214, -40],
      [640, 130, 50],
      [590, 176, -10],
      [612, 214, 80],
      [552, 246, 20],
    ]) {
      // The second control point counts from the leaf's tip: -92 + 52 is -40, level with the
      // first, so both sides match. The turn is about the leaf's foot, which therefore stays at
      // its listed point.
      canvas.path(
        `M${x} ${y} q26 -40 0 -92 q-26 52 0 92 Z`,
        canvas.random.pick(['#7d8b4a', '#93a35c', '#66763c']),
        `transform="rotate(${turn} ${x} ${y})"`,
      )
    }
    // The body and then the rim ellipse, which covers 377 to 407, go over the branches and hide
    // the foot of the main stem at 400.
    canvas.path(
      'M440 392 H560 C546 450 700 500 700 656 C700 780 620 838 500 838 C380 838 300 780 300 656 C300 500 454 450 440 392 Z',
      canvas.gradient([lighter(colour, 0.45), colour, darker(colour, 0.3)], 14),
    )
    canvas.ellipse(500, 392, 62, 15, darker(colour, 0.42))
    canvas.stroke('M352 610 C340 680 360 750 396 784', '#ffffff', 20, 'opacity=".45"')
  }, 0.92)
}

/** For soup: round, with two ears and a lid. */
const pot: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 270)
    const light = lighter(colour, 0.36)
    const dark = darker(colour, 0.34)
    canvas.stroke('M250 560 C150 540 150 660 262 668 M750 560 C850 540 850 660 738 668', dark, 40)
    canvas.path(
      'M230 480 H770 C800 700 720 838 500 838 C280 838 200 700 230 480 Z',
      canvas.gradient([light, colour, dark], 12),
    )
    // The lid's lower edge reaches 500 in the middle and this ellipse 528, so a dark band shows
    // between lid and pot. Drawn after the lid, it would cover that edge.
    canvas.ellipse(500, 482, 276, 46, darker(colour, 0.45))
    canvas.path(
      'M228 470 C260 340 380 300 500 300 C620 300 740 340 772 470 C700 510 300 510 228 470 Z',
      canvas.gradient([lighter(colour, 0.5), colour, darker(colour, 0.24)], 16),
    )
    canvas.ellipse(500, 290, 58, 38, canvas.gradient([light, dark], 30))
    canvas.stroke('M286 580 C286 680 320 740 366 780', '#ffffff', 20, 'opacity=".4"')
  }, 0.92)
}

const tajine: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 310)
    const dark = darker(colour, 0.32)
    canvas.path(
      'M180 700 H820 C810 790 720 838 500 838 C280 838 190 790 180 700 Z',
      canvas.gradient([lighter(colour, 0.3), colour, dark], 12),
    )
    canvas.ellipse(500, 700, 322, 44, darker(colour, 0.42))
    canvas.path(
      'M216 690 C330 640 440 420 462 230 H538 C560 420 670 640 784 690 C700 736 300 736 216 690 Z',
      canvas.gradient([lighter(colour, 0.46), colour, dark], 14),
    )
    // The ends lie on the sides of the cone, which pass 318 and 682 at a height of about 606, so a
    // change to the cone's slope has to be carried over here.
    canvas.path('M318 606 C430 646 570 646 682 606', 'none', `stroke="${dark}" stroke-width="12"`)
    canvas.circle(500, 204, 56, canvas.gradient([lighter(colour, 0.5), dark], 30))
    canvas.stroke('M330 640 C400 560 446 460 464 360', '#ffffff', 18, 'opacity=".4"')
  }, 0.92)
}

export const CLAY: Record<string, Draws> = {plate, jug, cups, vase, pot, tajine}
