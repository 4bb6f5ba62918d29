/** What the card tables sound like: the cards themselves, and the band that comments on them. */
import {seeded} from '../pictures/kit'
import {brush, type Stroke} from './strokes'
import {type Note, strum, type Tune} from './tunes'

/** The edge of a card that lets go or lands: a dry tick in which the stiff paper sings. */
const tick = (at: number, hz: number, loud: number): Stroke[] => [
  {at, swell: 0.0006, fade: 0.0035, from: hz, narrow: 2.2, loud},
  {at, swell: 0.0004, fade: 0.0018, from: 2.3 * hz, narrow: 0.8, loud: 0.7 * loud},
]

/** Something flat and light comes down on a covered table. */
const pat = (at: number, loud: number): Stroke[] => [
  {at, swell: 0.0015, fade: 0.013, from: 340, to: 230, narrow: 1.2, loud},
  {at, swell: 0.001, fade: 0.008, from: 760, narrow: 0.9, loud: 0.8 * loud},
]

function play() {
  return brush(0.14, [
    // The air under it, the snap, and the cloth along which it settles.
    {at: 0, swell: 0.005, fade: 0.003, from: 1800, to: 3200, narrow: 0.7, loud: 0.2},
    ...tick(0.005, 1600, 1.1),
    ...pat(0.0055, 0.62),
    {at: 0.008, swell: 0.012, fade: 0.02, from: 2600, to: 1200, narrow: 0.6, loud: 0.16},
  ])
}

function deal() {
  return brush(0.09, [
    // It slides off the pack, faster and faster, and its corner flicks free.
    {at: 0, swell: 0.017, fade: 0.006, from: 1300, to: 3600, narrow: 0.9, loud: 0.42},
    ...tick(0.017, 2000, 0.6),
    ...pat(0.018, 0.16),
    {at: 0.019, swell: 0.003, fade: 0.016, from: 3000, to: 1500, narrow: 0.7, loud: 0.34},
  ])
}

function shuffle() {
  const chance = seeded(5)
  const strokes: Stroke[] = []
  const TICKS = 25
  let at = 0.001
  for (let i = 0; i < TICKS; i++) {
    const done = i / (TICKS - 1)
    // Cards from both halves fall by turns; the thumbs let go ever faster.
    const hz = (i % 2 ? 1750 : 1450) * (1 + 0.25 * done) * chance(0.92, 1.08)
    strokes.push(...tick(at, hz, (0.5 + 0.3 * done) * chance(0.75, 1.25)))
    at += (0.034 - 0.021 * done) * chance(0.88, 1.12)
  }
  // The bridge: the bent pack falls together from the middle, softly, and is patted square.
  const bridge = at + 0.02
  const FALLING = 26
  for (let i = 0; i < FALLING; i++) {
    const done = i / FALLING
    const soft = Math.sin(Math.PI * (0.15 + 0.75 * done))
    strokes.push(...tick(bridge + 0.19 * done ** 1.2, 1700 - 600 * done, 0.3 * soft))
  }
  strokes.push(
    // Under it all, cards rub on cards.
    {at: 0, swell: 0.5, fade: 0.03, from: 1500, to: 2600, narrow: 0.6, loud: 0.035},
    {at: bridge, swell: 0.1, fade: 0.04, from: 2200, to: 900, narrow: 0.6, loud: 0.06},
    ...pat(bridge + 0.2, 0.36),
    ...tick(bridge + 0.2, 1200, 0.3),
  )
  return brush(0.9, strokes)
}

function gather() {
  const chance = seeded(9)
  // Cloth is no smooth thing: the cards hop from thread to thread.
  const threads = Array.from({length: 120}, (_, i): Stroke => {
    const done = i / 120
    const hurry = Math.sin(Math.PI * (0.1 + 0.85 * done))
    return {
      at: 0.25 * done + chance(0, 0.004),
      swell: 0.001,
      fade: chance(0.003, 0.006),
      narrow: 0.9,
      from: (700 + 1200 * hurry) * chance(0.8, 1.2),
      loud: 0.32 * hurry * chance(0.4, 1.4),
    }
  })
  return brush(0.37, [
    {at: 0, swell: 0.11, fade: 0.05, from: 800, to: 1900, narrow: 0.6, loud: 0.2},
    ...threads,
    // They meet, one after the other, and lie still.
    ...tick(0.16, 1500, 0.22),
    ...tick(0.205, 1350, 0.3),
    ...tick(0.24, 1250, 0.42),
    ...pat(0.242, 0.5),
  ])
}

export const CARDS = {play, deal, shuffle, gather}

/** Notes one after the other: when, how high above the low D, how hard. */
const line = (ring: number, ...notes: [at: number, pitch: number, force: number][]): Note[] =>
  notes.map(([at, pitch, force]) => ({at, pitch, force, ring}))

const bid: Tune = {
  seconds: 0.5,
  room: 0.12,
  notes: line(0.6, [0, 19, 0.35]),
  beats: [],
}

const turn: Tune = {
  seconds: 0.8,
  room: 0.14,
  notes: [...line(0.14, [0, 19, 0.5]), ...line(0.9, [0.14, 24, 0.55])],
  beats: [],
}

const contract: Tune = {
  seconds: 1.1,
  room: 0.16,
  notes: strum(0, [12, 16, 19, 24], 0.75, 1.1),
  beats: [{at: 0, hit: 'deep', force: 0.3}],
}

/** It trips down the scale, and the hand falls on the skin. */
const emji: Tune = {
  seconds: 0.9,
  room: 0.14,
  notes: [
    ...line(0.08, [0, 24, 0.6], [0.085, 21, 0.42], [0.2, 19, 0.6], [0.285, 16, 0.42]),
    ...line(0.6, [0.4, 12, 0.6]),
  ],
  beats: [
    {at: 0.4, hit: 'clap', force: 1},
    {at: 0.4, hit: 'edge', force: 1},
    {at: 0.4, hit: 'deep', force: 0.35},
  ],
}

const capot: Tune = {
  seconds: 1.25,
  room: 0.2,
  notes: [
    ...line(
      0.12,
      [0, 12, 0.8],
      [0.07, 14, 0.7],
      [0.14, 16, 0.8],
      [0.21, 19, 0.85],
      [0.28, 21, 0.9],
    ),
    ...strum(0.37, [7, 12, 16, 19, 24], 0.85, 1),
  ],
  beats: [
    ...[0.14, 0.21, 0.28].map((at, i) => ({at, hit: 'edge' as const, force: 0.5 + 0.15 * i})),
    {at: 0.37, hit: 'deep', force: 0.6},
    {at: 0.37, hit: 'clap', force: 0.7},
  ],
}

const win: Tune = {
  seconds: 2.5,
  room: 0.22,
  notes: [
    ...line(0.4, [0, 12, 0.9], [0.18, 16, 0.8], [0.36, 19, 0.95]),
    ...line(0.25, [0.63, 21, 0.85], [0.765, 19, 0.75]),
    ...strum(0.9, [7, 12, 16, 19, 24], 0.62, 1.6),
  ],
  beats: [
    {at: 0, hit: 'deep', force: 0.4},
    {at: 0.36, hit: 'edge', force: 0.6},
    {at: 0.63, hit: 'edge', force: 0.6},
    {at: 0.9, hit: 'deep', force: 0.6},
    {at: 0.9, hit: 'clap', force: 0.5},
  ],
}

const lose: Tune = {
  seconds: 2.4,
  room: 0.24,
  notes: [
    ...line(0.6, [0, 19, 0.6], [0.27, 16, 0.52], [0.54, 14, 0.58]),
    ...strum(0.88, [12, 16, 19], 0.5, 1.5),
  ],
  beats: [{at: 0.88, hit: 'deep', force: 0.3}],
}

export const BAND = {bid, turn, contract, emji, capot, win, lose}
