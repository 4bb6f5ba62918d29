/** What the lute and the drum play. Times are in seconds, pitches in half tones above the D of the open string. */

export interface Note {
  at: number
  pitch: number
  /** How hard the string is plucked, 0 to 1. */
  force: number
  /** How long it rings. */
  ring?: number
}

export interface Beat {
  at: number
  /** The deep middle of the skin, its edge, or two hands. */
  hit: 'deep' | 'edge' | 'clap'
  force: number
}

export interface Tune {
  seconds: number
  notes: Note[]
  beats: Beat[]
  /** How much of the room is heard. */
  room: number
  /** Rounder and warmer than with the plectrum. */
  byFinger?: boolean
}

/** A bar has four beats of three pulses. */
const PULSE = 0.196

/** The melody leans on the fifth and falls home; a run carries it up to the last chord. */
const MELODY: [pulse: number, pitch: number, force: number][] = [
  ...([
    [0, 12, 1],
    [2, 9, 0.6],
    [3, 7, 0.85],
    [5, 4, 0.55],
    [6, 7, 0.8],
    [8, 9, 0.6],
  ] as const),
  ...([
    [9, 7, 0.8],
    [10, 9, 0.5],
    [11, 12, 0.7],
    [12, 14, 1],
    [14, 12, 0.65],
    [15, 9, 0.85],
  ] as const),
  ...([
    [17, 7, 0.55],
    [18, 9, 0.85],
    [20, 7, 0.6],
    [21, 4, 0.8],
    [22, 2, 0.5],
    [23, 4, 0.6],
  ] as const),
  ...([
    [24, 0, 0.8],
    [25, 2, 0.6],
    [26, 4, 0.65],
    [27, 7, 0.85],
    [28, 9, 0.7],
    [29, 12, 0.75],
  ] as const),
  ...([
    [30, 14, 0.95],
    [30.5, 16, 0.6],
    [31, 14, 0.7],
    [31.5, 12, 0.6],
    [32, 9, 0.8],
  ] as const),
].map(([pulse, pitch, force]) => [pulse, pitch, force])

/** The low strings answer on each beat. */
const BASS = [0, 3, 6, 9, 12, 15, 18, 21, 24, 27, 30]

/** A hand that runs over the strings. */
export const strum = (at: number, pitches: number[], force: number, ring = 2.6): Note[] =>
  pitches.map((pitch, i) => ({at: at + 0.018 * i, pitch, force: force * (1 - 0.05 * i), ring}))

const GROOVE: [pulse: number, hit: Beat['hit'], force: number][] = [
  [0, 'deep', 1],
  [2, 'edge', 0.5],
  [3, 'clap', 0.7],
  [4, 'edge', 0.45],
  [5, 'deep', 0.7],
  [6, 'deep', 0.85],
  [8, 'edge', 0.55],
  [9, 'clap', 0.75],
  [10, 'edge', 0.4],
  [11, 'edge', 0.5],
]
const HOME = 33

export const winMusic: Tune = {
  seconds: 8,
  room: 0.24,
  notes: [
    ...MELODY.map(([pulse, pitch, force]) => ({at: pulse * PULSE, pitch, force, ring: 0.9})),
    // Quick grace notes, as the left hand hammers them.
    ...[0, 12, 18, 27].map(pulse => ({
      at: pulse * PULSE + 0.055,
      pitch: (MELODY.find(([at]) => at === pulse)?.[1] ?? 0) + 2,
      force: 0.32,
      ring: 0.09,
    })),
    ...BASS.map((pulse, i) => ({
      at: pulse * PULSE,
      pitch: i % 4 === 3 ? -5 : -12,
      force: 0.62,
      ring: 0.8,
    })),
    ...strum(HOME * PULSE, [-12, -5, 0, 4, 7, 12], 0.95),
  ],
  beats: [
    ...[0, 12].flatMap(bar =>
      GROOVE.map(([pulse, hit, force]) => ({at: (bar + pulse) * PULSE, hit, force})),
    ),
    ...[24, 27, 30].map(pulse => ({at: pulse * PULSE, hit: 'deep' as const, force: 0.9})),
    ...[25, 26, 28, 29, 30.5, 31, 31.5, 32, 32.5].map((pulse, i) => ({
      at: pulse * PULSE,
      hit: 'edge' as const,
      force: 0.35 + 0.05 * i,
    })),
    {at: HOME * PULSE, hit: 'deep', force: 1},
    {at: HOME * PULSE, hit: 'clap', force: 0.9},
  ],
}

/** The last stage begins: a hard low chord with a half tone in it, over the drum. */
export const sting: Tune = {
  seconds: 2.4,
  room: 0.4,
  notes: [
    ...strum(0, [-24, -12, -5, 1], 1, 2.2),
    {at: 0.3, pitch: 0, force: 0.5, ring: 0.3},
    {at: 0.42, pitch: 1, force: 0.62, ring: 0.3},
    {at: 0.54, pitch: 0, force: 0.7, ring: 1.8},
  ],
  beats: [
    {at: 0, hit: 'deep', force: 1},
    {at: 0.54, hit: 'deep', force: 0.7},
  ],
}

/** A heart that beats twice. */
export const drum: Tune = {
  seconds: 1.8,
  room: 0.3,
  notes: [],
  beats: [
    {at: 0, hit: 'deep', force: 1},
    {at: 0.26, hit: 'deep', force: 0.62},
    {at: 0.78, hit: 'edge', force: 0.22},
  ],
}
