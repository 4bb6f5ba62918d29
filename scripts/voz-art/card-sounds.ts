/** What the card tables sound like: the cards themselves, and the band that comments on them. */
import {brush, dice, type Stroke} from './strokes'
import type {Note, Tune} from './tunes'

/** The edge of a card that lets go or lands: a dry tick in which the stiff paper sings. */
const tick = (at: number, hz: number, loud: number): Stroke[] => [
  {at, swell: 0.0006, fade: 0.0035, from: hz, narrow: 2.2, loud},
  {at, swell: 0.0004, fade: 0.0018, from: 2.3 * hz, narrow: 0.8, loud: 0.7 * loud},
]

/** Something flat and light comes down on a covered table. */
const pat = (at: number, loud: number): Stroke[] => [
  {at, swell: 0.0015, fade: 0.017, from: 260, to: 190, narrow: 1.4, loud},
  {at, swell: 0.001, fade: 0.009, from: 620, narrow: 0.9, loud: 0.8 * loud},
]

function play() {
  return brush(0.14, [
    // The air under it, the snap, and the cloth along which it settles.
    {at: 0, swell: 0.006, fade: 0.004, from: 1800, to: 3200, narrow: 0.7, loud: 0.16},
    ...tick(0.006, 1350, 0.75),
    ...pat(0.0065, 0.8),
    {at: 0.01, swell: 0.012, fade: 0.022, from: 2600, to: 1300, narrow: 0.6, loud: 0.13},
  ])
}

function deal() {
  return brush(0.09, [
    // It slides off the pack, faster and faster, and its corner flicks free.
    {at: 0, swell: 0.022, fade: 0.007, from: 1700, to: 4600, narrow: 0.9, loud: 0.4},
    ...tick(0.022, 2100, 0.6),
    {at: 0.024, swell: 0.004, fade: 0.012, from: 3800, to: 1900, narrow: 0.7, loud: 0.2},
  ])
}

function shuffle() {
  const chance = dice(5)
  const strokes: Stroke[] = []
  const TICKS = 25
  let at = 0.001
  for (let i = 0; i < TICKS; i++) {
    const done = i / (TICKS - 1)
    // Cards from both halves fall by turns; the thumbs let go ever faster.
    const hz = (i % 2 ? 1750 : 1450) * (1 + 0.25 * done) * (0.92 + 0.16 * chance())
    strokes.push(...tick(at, hz, (0.5 + 0.3 * done) * (0.75 + 0.5 * chance())))
    at += (0.034 - 0.021 * done) * (0.88 + 0.24 * chance())
  }
  // The bridge: the bent pack falls together from the middle, softly, and is patted square.
  const bridge = at + 0.03
  for (let i = 0; i < 34; i++) {
    const done = i / 34
    strokes.push(
      ...tick(
        bridge + 0.17 * done ** 1.15,
        1500 - 500 * done,
        0.3 * Math.sin(Math.PI * (0.12 + 0.8 * done)),
      ),
    )
  }
  strokes.push(
    {at: bridge, swell: 0.08, fade: 0.035, from: 2400, to: 1000, narrow: 0.6, loud: 0.12},
    ...pat(bridge + 0.18, 0.5),
    ...tick(bridge + 0.18, 1100, 0.25),
  )
  return brush(0.95, strokes)
}

function gather() {
  const chance = dice(9)
  // Cloth is no smooth thing: the cards hop from thread to thread.
  const threads = Array.from({length: 120}, (_, i): Stroke => {
    const done = i / 120
    const hurry = Math.sin(Math.PI * (0.1 + 0.85 * done))
    return {
      at: 0.25 * done + 0.004 * chance(),
      ...{swell: 0.001, fade: 0.003 + 0.003 * chance(), narrow: 0.9},
      from: (900 + 1500 * hurry) * (0.8 + 0.4 * chance()),
      loud: 0.32 * hurry * (0.4 + chance()),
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

/** A hand that runs over the strings. */
const chord = (start: number, force: number, ring: number, ...pitches: number[]): Note[] =>
  pitches.map((pitch, i) => ({at: start + 0.016 * i, pitch, force: force * (1 - 0.05 * i), ring}))

const bid: Tune = {
  seconds: 0.5,
  room: 0.12,
  notes: line(0.3, [0, 19, 0.42]),
  beats: [],
}

const turn: Tune = {
  seconds: 0.75,
  room: 0.14,
  notes: [...line(0.12, [0, 19, 0.5]), ...line(0.45, [0.13, 24, 0.6])],
  beats: [],
}

const contract: Tune = {
  seconds: 1.1,
  room: 0.16,
  notes: chord(0, 0.75, 0.8, 0, 7, 12, 16, 19),
  beats: [{at: 0, hit: 'deep', force: 0.5}],
}

const emji: Tune = {
  seconds: 0.95,
  room: 0.14,
  notes: [
    ...line(0.09, [0, 24, 0.7], [0.085, 21, 0.5], [0.2, 19, 0.7], [0.285, 16, 0.5]),
    ...line(0.3, [0.4, 12, 0.75]),
  ],
  beats: [
    {at: 0.4, hit: 'clap', force: 0.9},
    {at: 0.4, hit: 'edge', force: 0.8},
  ],
}

const capot: Tune = {
  seconds: 1.35,
  room: 0.2,
  notes: [
    ...line(
      0.12,
      [0, 12, 0.7],
      [0.075, 14, 0.6],
      [0.15, 16, 0.7],
      [0.225, 19, 0.75],
      [0.3, 21, 0.8],
    ),
    ...chord(0.4, 0.95, 0.8, 0, 7, 12, 16, 24),
  ],
  beats: [
    ...[0.15, 0.225, 0.3].map((at, i) => ({at, hit: 'edge' as const, force: 0.4 + 0.15 * i})),
    {at: 0.4, hit: 'deep', force: 1},
    {at: 0.4, hit: 'clap', force: 0.6},
  ],
}

const win: Tune = {
  seconds: 2.5,
  room: 0.22,
  notes: [
    ...line(0.3, [0, 12, 0.75], [0.18, 16, 0.65], [0.36, 19, 0.8]),
    ...line(0.2, [0.63, 21, 0.7], [0.765, 19, 0.6]),
    ...chord(0.9, 0.85, 1.5, -12, 0, 7, 12, 16, 24),
  ],
  beats: [
    {at: 0, hit: 'deep', force: 0.7},
    {at: 0.36, hit: 'edge', force: 0.5},
    {at: 0.63, hit: 'edge', force: 0.5},
    {at: 0.9, hit: 'deep', force: 0.9},
    {at: 0.9, hit: 'clap', force: 0.45},
  ],
}

const lose: Tune = {
  seconds: 2.4,
  room: 0.24,
  notes: [
    ...line(0.45, [0, 16, 0.55], [0.27, 14, 0.45], [0.54, 9, 0.5]),
    ...chord(0.88, 0.5, 1.4, -12, 0, 7, 12),
  ],
  beats: [{at: 0.88, hit: 'deep', force: 0.35}],
}

export const BAND: Record<string, Tune> = {bid, turn, contract, emji, capot, win, lose}
