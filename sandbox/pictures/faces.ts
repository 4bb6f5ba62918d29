/*
 * Draws a head and shoulders from flat shapes in the 1000 by 1000 square of centred. A look starts
 * as random picks, over which the fixed traits of a known name are laid. The painters then work
 * from back to front, so later parts cover earlier ones: back hair, body, head, front hair,
 * glasses. One entry point paints a wall first, the other leaves the background empty.
 */
import type {Canvas} from './canvas'
import {darker, lighter, mix} from './colour'

type Hair = 'short' | 'long' | 'curls' | 'bun' | 'scarf' | 'bald' | 'cap' | 'bob'

type Look = {
  skin: string
  hair: Hair
  /**
   * Colours the hair, or the cloth when hair is a scarf or a cap.
   */
  colour: string
  /** Of the clothes and the wall behind. */
  wear: string
  wall: string
  /**
   * Set only by a KNOWN entry, as are glasses and grey; chance never gives them.
   */
  beard?: boolean
  glasses?: boolean
  grey?: boolean
}

/**
 * KNOWN refers to these by position, so a new order would change people. Chance uses just the
 * first four.
 */
const SKIN = ['#f3cfb0', '#e9b992', '#d69f74', '#b97c52', '#8d5a3b', '#6d432c']
const HAIR = ['#2a1c1c', '#3d2620', '#5b3626', '#8a5632', '#c58b4a']
const WEAR = [
  '#2f6fb3',
  '#c24a35',
  '#2f8a7a',
  '#e0a13a',
  '#7a3f66',
  '#37415e',
  '#6d8f4e',
  '#d9778c',
]
const WALL = [
  '#ffd9b0',
  '#bfe3e0',
  '#f6c3b4',
  '#cdd3f2',
  '#e6dcc4',
  '#f2d27f',
  '#c9e0b5',
  '#e3c6ea',
]

/** Of the picture's shorter side. */
const SHARE = 1.14

/** What is fixed about a person; chance chooses the rest. */
const KNOWN: Record<string, Partial<Look>> = {
  amina: {skin: SKIN[1], hair: 'bun', colour: HAIR[0], wear: '#2f6fb3', wall: '#ffd0a3'},
  youssef: {skin: SKIN[2], hair: 'short', colour: HAIR[0], beard: true, wear: '#efe9dd'},
  salma: {hair: 'scarf', colour: '#c24a35'},
  karim: {skin: SKIN[3], hair: 'curls', colour: HAIR[3]},
  nadia: {hair: 'bob', colour: HAIR[0], glasses: true},
  omar: {hair: 'bald', beard: true, glasses: true, grey: true},
  fatima: {hair: 'scarf', colour: '#e0a13a'},
  hicham: {hair: 'short', beard: true},
  zineb: {hair: 'scarf', colour: '#2f8a7a'},
  mehdi: {hair: 'short', glasses: true},
  leila: {hair: 'curls', colour: HAIR[2], glasses: true},
  rachid: {skin: SKIN[4], hair: 'scarf', colour: '#2f6fb3', beard: true},
  soukaina: {hair: 'long'},
  ilyas: {hair: 'short', beard: true, grey: true},
  hafsa: {hair: 'scarf', colour: '#d9778c', glasses: true},
  driss: {hair: 'cap', beard: true, grey: true},
  khadija: {hair: 'scarf', colour: '#efe9dd', glasses: true},
  anas: {hair: 'cap'},
  meryem: {hair: 'bob'},
  tarik: {hair: 'short', skin: SKIN[3]},
  houda: {hair: 'long', colour: HAIR[4]},
  sami: {hair: 'cap', beard: true},
  lea: {skin: SKIN[0], hair: 'bob', colour: HAIR[4]},
  samir: {skin: SKIN[1], hair: 'cap', colour: '#c24a35', beard: true},
  tom: {skin: SKIN[0], hair: 'short', colour: HAIR[4], beard: true},
  ines: {hair: 'long'},
  jonas: {skin: SKIN[0], hair: 'cap', beard: true, colour: '#37415e'},
  paolo: {hair: 'curls', beard: true},
  grace: {skin: SKIN[5], hair: 'bun', colour: HAIR[0]},
  noor: {hair: 'scarf', colour: '#7a3f66'},
  hugo: {hair: 'bald', beard: true},
  yara: {hair: 'curls'},
  ben: {skin: SKIN[5], hair: 'short', colour: HAIR[0], glasses: true},
  clara: {skin: SKIN[0], hair: 'bun', grey: true, glasses: true},
  kenza: {hair: 'long', skin: SKIN[3]},
  sofia: {hair: 'long', colour: HAIR[0]},
  igor: {hair: 'short'},
  brahim: {hair: 'cap', colour: '#e0a13a', grey: true},
}

function lookOf({random: {pick}}: Canvas, name: string): Look {
  // All five picks run before KNOWN overrides them, so a known name uses as much chance as an
  // unknown one. The entry salma, for instance, fixes a scarf and its colour, while skin, clothes
  // and wall stay with chance. An unknown name spreads undefined, which adds nothing.
  return {
    skin: pick(SKIN.slice(0, 4)),
    hair: pick(['short', 'long', 'curls', 'bob', 'bun']),
    colour: pick(HAIR),
    wear: pick(WEAR),
    wall: pick(WALL),
    ...KNOWN[name],
  }
}

/** Without a wall, for a picture that has one. */
export const bust = (canvas: Canvas, name: string) => person(canvas, lookOf(canvas, name))

export function face(canvas: Canvas, name: string) {
  const look = lookOf(canvas, name)
  const {width, height} = canvas
  canvas.rect(
    0,
    0,
    width,
    height,
    canvas.gradient([lighter(look.wall, 0.25), darker(look.wall, 0.1)]),
  )
  canvas.centred(() => canvas.circle(720, 260, 190, '#ffffff', 'opacity=".28"'), SHARE)
  person(canvas, look)
}

function person(canvas: Canvas, look: Look) {
  const covered = look.hair === 'scarf' || look.hair === 'cap'
  // Grey leaves cloth alone: the cap of brahim keeps '#e0a13a', while the bun of clara turns
  // '#b9b4b8'.
  const colour = look.grey && !covered ? '#b9b4b8' : look.colour
  canvas.centred(() => {
    // Optional, since short, bald and cap have nothing behind the head.
    HAIR_BEHIND[look.hair]?.(canvas, colour)
    body(canvas, look)
    head(canvas, look)
    HAIR_BEFORE[look.hair](canvas, colour)
    if (look.glasses) glasses(canvas)
  }, SHARE)
}

function body(canvas: Canvas, {skin, wear}: Look) {
  // Runs to 1010, and with SHARE the drawing overhangs a square picture, so the lower edge cuts
  // the shoulders instead of showing where they end.
  canvas.path(
    'M140 1010 C150 800 300 752 410 730 H590 C700 752 850 800 860 1010 Z',
    canvas.gradient([wear, darker(wear, 0.18)]),
  )
  canvas.path('M420 600 H580 V735 C575 810 425 810 420 735 Z', darker(skin, 0.14))
  // Covers the lower end of the neck, so it has to follow it.
  canvas.path(
    'M398 735 C420 850 580 850 602 735 L640 748 C610 905 390 905 360 748 Z',
    lighter(wear, 0.24),
  )
}

function head(canvas: Canvas, {skin, beard, grey, colour, hair}: Look) {
  // The ears come first; the face then hides their inner halves.
  canvas.ellipse(302, 478, 34, 52, darker(skin, 0.08))
  canvas.ellipse(698, 478, 34, 52, darker(skin, 0.08))
  canvas.path(
    'M300 430 C300 250 700 250 700 430 V510 C700 650 600 722 500 722 C400 722 300 650 300 510 Z',
    skin,
  )
  if (beard) {
    const covered = hair === 'scarf' || hair === 'cap'
    // Under a scarf or cap, colour belongs to the cloth, so the beard falls back to brown: rachid
    // has a scarf of '#2f6fb3' and a beard of '#3a2622'. Grey goes before both.
    const dark = grey ? '#c9c4c6' : covered ? '#3a2622' : colour
    canvas.path(
      'M300 490 C316 562 352 590 404 578 C452 558 548 558 596 578 C648 590 684 562 700 490 V520 C700 668 600 742 500 742 C400 742 300 668 300 520 Z',
      dark,
    )
  }
  for (const x of [412, 588]) {
    canvas.ellipse(x, 470, 17, 21, '#2b1d22')
    canvas.circle(x + 6, 463, 6, '#ffffff')
    canvas.stroke(`M${x - 34} 420 Q${x} ${398} ${x + 34} 420`, grey ? '#8d878c' : '#3a2622', 12)
  }
  if (!beard) {
    canvas.ellipse(374, 552, 40, 26, '#e8705f', 'opacity=".24"')
    canvas.ellipse(626, 552, 40, 26, '#e8705f', 'opacity=".24"')
  }
  canvas.stroke('M500 486 Q482 540 504 546', darker(skin, 0.25), 10)
  // Comes after the beard, which would otherwise cover the mouth.
  canvas.path('M436 598 Q500 672 564 598 Q500 618 436 598 Z', '#ffffff')
  canvas.stroke('M432 596 Q500 622 568 596', darker(mix(skin, '#c24a35', 0.5), 0.2), 11)
}

function glasses(canvas: Canvas) {
  // Lenses of radius 66 meet the bridge at 408 + 66 = 474 and 592 - 66 = 526. The faint fill lets
  // the eyes show through.
  for (const x of [408, 592])
    canvas.circle(x, 474, 66, '#ffffff', 'fill-opacity=".16" stroke="#2c2a3a" stroke-width="13"')
  canvas.stroke('M474 468 Q500 450 526 468 M342 462 L304 450 M658 462 L696 450', '#2c2a3a', 13)
}

type Draws = (canvas: Canvas, colour: string) => void

/**
 * Each entry darkens the colour, so the back reads as shade behind the front hair or cloth.
 */
const HAIR_BEHIND: Partial<Record<Hair, Draws>> = {
  long: (canvas, colour) =>
    canvas.path(
      'M500 190 C250 190 230 400 240 600 C246 760 210 850 190 900 H810 C790 850 754 760 760 600 C770 400 750 190 500 190 Z',
      darker(colour, 0.18),
    ),
  bob: (canvas, colour) =>
    canvas.path(
      'M500 190 C260 190 236 380 236 520 C236 640 262 690 300 700 H700 C738 690 764 640 764 520 C764 380 740 190 500 190 Z',
      darker(colour, 0.18),
    ),
  bun: (canvas, colour) => canvas.circle(500, 178, 96, darker(colour, 0.1)),
  curls: (canvas, colour) => {
    for (let index = 0; index < 15; index++) {
      // Sweeps from 0.84 to 2.16 times pi. As y grows downwards, this passes over the top of the
      // head: index 7 gives 1.5 pi, at y 440 - 214 = 226, and both ends hang at about 543.
      const angle = Math.PI * (0.84 + (index / 14) * 1.32)
      canvas.circle(
        500 + Math.cos(angle) * 232,
        440 + Math.sin(angle) * 214,
        78,
        darker(colour, 0.12),
      )
    }
  },
  scarf: (canvas, colour) =>
    canvas.path(
      'M500 176 C250 176 226 400 240 590 C250 730 200 820 170 900 H830 C800 820 750 730 760 590 C774 400 750 176 500 176 Z',
      darker(colour, 0.16),
    ),
}

const fringe =
  'M292 470 C280 250 400 206 500 206 C600 206 720 250 708 470 C690 400 660 352 600 330 C520 370 400 372 344 352 C312 390 300 430 292 470 Z'

/**
 * Needs an entry for every Hair, because person calls it without a check.
 */
const HAIR_BEFORE: Record<Hair, Draws> = {
  short: (canvas, colour) =>
    canvas.path(
      'M290 450 C270 250 390 200 510 200 C640 200 730 270 710 450 C694 400 680 372 652 346 C560 360 420 352 366 322 C326 360 306 400 290 450 Z',
      colour,
    ),
  long: (canvas, colour) => canvas.path(fringe, colour),
  bob: (canvas, colour) =>
    canvas.path(
      'M286 500 C262 250 390 204 500 204 C610 204 738 250 714 500 C706 430 690 386 660 366 C560 376 440 376 340 366 C310 386 294 430 286 500 Z',
      colour,
    ),
  bun: (canvas, colour) => canvas.path(fringe, colour),
  curls: (canvas, colour) => {
    for (const [x, y, size] of [
      [322, 342, 62],
      [398, 282, 72],
      [500, 258, 76],
      [602, 282, 72],
      [678, 342, 62],
    ]) {
      canvas.circle(x, y, size, colour)
    }
  },
  scarf: (canvas, colour) => {
    // Two outlines in one path: even-odd filling leaves the inner one open, and the face shows
    // through it.
    canvas.path(
      'M500 180 C270 180 258 380 276 560 C290 690 380 760 500 792 C620 760 710 690 724 560 C742 380 730 180 500 180 Z M500 296 C640 296 672 400 664 520 C656 630 590 700 500 712 C410 700 344 630 336 520 C328 400 360 296 500 296 Z',
      canvas.gradient([lighter(colour, 0.14), colour]),
      'fill-rule="evenodd"',
    )
    // Its upper edge dips to 760 in the middle, below the chin at 722.
    canvas.path(
      'M300 640 C380 800 640 800 716 640 C760 800 700 900 560 930 C420 940 300 880 270 780 Z',
      lighter(colour, 0.08),
    )
    canvas.stroke('M330 730 Q480 850 690 740', darker(colour, 0.16), 9, 'opacity=".6"')
  },
  // Just a shine on the skin; the hair colour goes unused.
  bald: (canvas, _colour) =>
    canvas.ellipse(440, 316, 66, 24, '#ffffff', 'opacity=".22" transform="rotate(-14 440 316)"'),
  cap: (canvas, colour) => {
    canvas.path(
      'M282 410 C270 240 390 176 500 176 C610 176 730 240 718 410 Q500 330 282 410 Z',
      canvas.gradient([lighter(colour, 0.16), colour]),
    )
    // The band lies over the lower edge of the crown, so it has to follow it.
    canvas.path('M274 420 Q500 318 726 420 L722 366 Q500 270 278 366 Z', darker(colour, 0.22))
    canvas.circle(500, 178, 30, lighter(colour, 0.4))
  },
}
