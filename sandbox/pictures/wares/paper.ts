/*
 * Paints scenes of paper goods, offered by name in a table, and exports a separate function that
 * frames a picture supplied by its caller. The table scenes draw fixed objects from back to front,
 * and tilted ones sit in a rotated group so that all their parts turn together. The framing
 * function works from the real canvas size instead and takes a drawing callback in place of a
 * colour, which is why it stays out of the table.
 */
import type {Canvas} from '../canvas'
import {darker, lighter} from '../colour'
import {table} from '../dishes'
import {setting} from '../settings'
import {shadow} from '../things'
import {rosette} from './clay'

type Draws = (canvas: Canvas, colour: string) => void

const notebook: Draws = (canvas, colour) => {
  table(canvas)
  canvas.centred(() => {
    canvas.group('transform="rotate(7 500 500)"', () => {
      canvas.rect(236, 130, 560, 780, '#1a1026', 'opacity=".32" rx="18"')
      canvas.rect(230, 122, 552, 772, '#f4ecdc', 'rx="10"')
      canvas.rect(
        214,
        104,
        556,
        780,
        canvas.gradient([lighter(colour, 0.2), colour, darker(colour, 0.2)], 60),
        'rx="16"',
      )
      canvas.rect(214, 104, 74, 780, darker(colour, 0.34), 'rx="16"')
      for (let y = 150; y < 860; y += 58) canvas.stroke(`M230 ${y} h44`, '#f2dcb0', 7)
      canvas.circle(528, 420, 176, 'none', 'stroke="#f2dcb0" stroke-width="7"')
      rosette(canvas, [528, 420], [40, 164], 8, '#f2dcb0')
      rosette(canvas, [528, 420], [66, 138], 8, darker(colour, 0.1))
      canvas.rect(418, 690, 220, 74, '#fbf5e6', 'rx="8"')
      canvas.rect(446, 722, 164, 9, darker(colour, 0.3), 'rx="4"')
      canvas.path('M640 880 V984 L662 962 L684 984 V880 Z', '#c24a35')
    })
    // A group of its own gives the pencil its own tilt, and coming second lays it over the
    // notebook.
    canvas.group('transform="rotate(-24 860 640)"', () => {
      canvas.rect(850, 330, 30, 500, '#1a1026', 'rx="8" opacity=".25"')
      canvas.rect(840, 320, 30, 460, canvas.gradient(['#f0c53a', '#c8921c'], 0))
      canvas.path('M840 780 H870 L855 838 Z', '#f2dcb0')
      // The lead's width of 12 at 814 follows the taper of the wooden tip, which narrows from 30
      // at 780 to nothing at 838.
      canvas.path('M849 814 H861 L855 838 Z', '#2c2a3a')
      canvas.rect(840, 300, 30, 30, '#d9778c', 'rx="6"')
    })
  }, 0.98)
}

const book: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 300)
    canvas.path('M716 190 L772 230 V806 L716 838 Z', '#efe3ca')
    // The lines shorten to follow the slanted page edge. From x = 724 to 769 the top moves down
    // from 206 to 237.5 and the bottom up from 830 to 807.5.
    for (let x = 724; x < 770; x += 9)
      canvas.stroke(`M${x} ${206 + (x - 724) * 0.7} V${830 - (x - 724) * 0.5}`, '#c9b896', 2)
    canvas.rect(
      250,
      186,
      470,
      652,
      canvas.gradient([lighter(colour, 0.16), colour, darker(colour, 0.24)], 60),
      'rx="8"',
    )
    canvas.rect(250, 186, 40, 652, darker(colour, 0.34), 'rx="6"')
    canvas.rect(318, 226, 374, 572, 'none', 'stroke="#f2dcb0" stroke-width="6"')
    canvas.rect(354, 280, 302, 12, '#f2dcb0', 'rx="6"')
    canvas.rect(394, 312, 222, 9, '#f2dcb0', 'rx="4" opacity=".8"')
    const round = 'M385 540 a120 120 0 1 0 240 0 a120 120 0 1 0 -240 0 Z'
    canvas.path(round, canvas.gradient(['#f7d9a8', '#e9a079']))
    // The landscape shapes run past the medallion on both sides and below, so they need the clip.
    // The ring drawn afterwards has the same centre and radius and covers the cut edge.
    canvas.inside(round, () => {
      canvas.circle(548, 490, 34, '#fff3d0')
      canvas.path('M370 570 Q440 540 505 570 T640 570 V680 H370 Z', darker(colour, 0.1))
      canvas.path('M370 610 Q440 586 505 610 T640 610 V680 H370 Z', darker(colour, 0.4))
      canvas.path('M470 560 h76 l-14 24 h-48 Z M506 556 V486 l34 58 Z', '#fbf5e6')
    })
    canvas.circle(505, 540, 120, 'none', 'stroke="#f2dcb0" stroke-width="8"')
    canvas.rect(434, 730, 142, 9, '#f2dcb0', 'rx="4"')
    canvas.path('M250 186 L430 186 L270 600 L250 610 Z', '#ffffff', 'opacity=".1"')
  }, 0.94)
}

const letter: Draws = canvas => {
  table(canvas)
  const ink = '#2b3a5e'
  canvas.centred(() => {
    canvas.group('transform="rotate(-6 500 500)"', () => {
      canvas.rect(92, 226, 860, 580, '#1a1026', 'opacity=".28" rx="8"')
      canvas.rect(80, 208, 860, 580, canvas.gradient(['#fdf6e4', '#ecdcba'], 60), 'rx="8"')
      canvas.stroke('M560 250 V746', '#cbb68c', 5)
      for (const [row, long] of [360, 400, 330, 390, 250].entries()) {
        const y = 320 + row * 66
        // One repeat is a crest and a trough, 36 wide, and rounding down keeps to whole waves. A
        // length of 400 gives 11 repeats, or 396, so that line ends at 522, short of the divider
        // at 560.
        const waves = 'q9 -22 18 0 t18 0 '.repeat(Math.floor(long / 36))
        canvas.stroke(`M126 ${y} ${waves}`, ink, 5, 'opacity=".85"')
      }
      // The goat.
      canvas.group('transform="translate(126 636)"', () => {
        canvas.path(
          'M30 90 V50 C30 22 70 16 130 20 L150 -6 L186 6 L196 26 L168 36 L156 60 V90 H144 V66 H60 L44 68 V90 Z',
          ink,
        )
        canvas.stroke('M152 -4 q-6 -30 -34 -32 M164 0 q2 -30 -22 -40 M186 30 l-4 18', ink, 7)
        canvas.stroke('M30 50 q-14 -10 -10 -26', ink, 7)
      })
      canvas.rect(
        762,
        250,
        140,
        170,
        '#ffffff',
        'stroke="#cbb68c" stroke-width="5" stroke-dasharray="12 9"',
      )
      canvas.rect(778, 266, 108, 138, canvas.gradient(['#e9a079', '#b8402f']))
      canvas.path('M778 404 L818 330 L846 370 L862 350 L886 404 Z', '#7a2a30')
      canvas.circle(860, 296, 14, '#ffe9b8')
      // The postmark comes after the stamp because its rings run across the stamp's left edge at
      // 762.
      for (const reach of [70, 56])
        canvas.circle(752, 380, reach, 'none', `stroke="${ink}" stroke-width="5" opacity=".6"`)
      canvas.stroke(
        'M620 356 q20 -14 40 0 t40 0 M620 392 q20 -14 40 0 t40 0',
        ink,
        5,
        'opacity=".6"',
      )
      for (const [row, wide] of [280, 280, 190].entries())
        canvas.rect(606, 540 + row * 62, wide, 5, ink, 'opacity=".7"')
    })
  })
}

/** A picture in a frame on a wall; what it shows is drawn by `scene`. */
export function print(canvas: Canvas, scene: () => void) {
  const {width, height, random} = canvas
  const paint = random.pick(['#e9dccb', '#c9d6d2', '#d9cfe0', '#36504f', '#8a4a44'])
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(paint, 0.24), darker(paint, 0.1)], 70))
  canvas.circle(
    width * 0.16,
    height * 0.1,
    Math.max(width, height) * 0.7,
    canvas.glow('#fff6dd', 0.5),
  )
  const share = 0.66
  // Frame and mount depend on the shorter side, so they are equally wide on all four sides
  // whatever the canvas shape. On a 1000 square the edge is 18, the mount 61.2 and the window
  // starts at 170, which leaves about 91 of wall outside the frame.
  const edge = Math.min(width, height) * 0.018
  const mount = edge * 3.4
  const wide = width * share
  const high = height * share
  const x = (width - wide) / 2
  const y = (height - high) / 2
  const out = mount + edge
  canvas.rect(
    x - out + edge,
    y - out + edge * 2.2,
    wide + out * 2,
    high + out * 2,
    '#1a1026',
    'opacity=".3"',
  )
  canvas.rect(
    x - out,
    y - out,
    wide + out * 2,
    high + out * 2,
    random.pick(['#3a2a22', '#b98a4e', '#f7f3ea']),
  )
  canvas.rect(x - mount, y - mount, wide + mount * 2, high + mount * 2, '#fbf8f1')
  canvas.rect(x - 3, y - 3, wide + 6, high + 6, '#d8d0c0')
  // The scene draws in full canvas coordinates, and the group shrinks it to 0.66 and moves it into
  // the window, so its corners meet the window's corners exactly. The clip sits outside the group
  // because its path is in wall coordinates; it cuts off whatever the scene paints past its own
  // bounds.
  canvas.inside(`M${x} ${y} h${wide} v${high} h${-wide} Z`, () =>
    canvas.group(`transform="translate(${x} ${y}) scale(${share})"`, scene),
  )
  // The faint reflection has to follow the scene in order to lie over it.
  canvas.path(
    `M${x} ${y} h${wide * 0.46} L${x + wide * 0.1} ${y + high} H${x} Z`,
    '#ffffff',
    'opacity=".08"',
  )
}

export const PAPER: Record<string, Draws> = {notebook, book, letter}
