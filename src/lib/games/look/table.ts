import type {Suit} from '@/lib/mariass/deck'

/** The look of the card tables: always a dark room with a lit cloth, whatever the app's theme is. */
export const T = {
  night: '#07090C',
  nightSoft: '#0C1014',
  lamp: 'rgba(255, 233, 196, 0.16)',
  /** The cloth, from its lit centre to its edge. */
  feltHigh: '#14604A',
  feltMid: '#0C4537',
  feltLow: '#05231C',
  feltEdge: '#03160F',
  weave: 'rgba(255, 231, 176, 0.055)',
  /** The wood around it. */
  rim: '#1A120B',
  rimLip: 'rgba(255, 222, 160, 0.18)',
  gold: '#E8C071',
  goldBright: '#FFE4A8',
  goldDeep: '#A87B32',
  /** The face of a card. */
  paper: '#FBF7EF',
  paperEdge: '#E4DCCB',
  ink: '#161412',
  red: '#C62B2B',
  back: '#000000',
  backDeep: '#080808',
  backAccent: '#15325C',
  /** The two sides, seen from one's own seat. */
  us: '#39D3A0',
  them: '#FF7A6B',
  text: '#F4EFE6',
  textSoft: 'rgba(244, 239, 230, 0.62)',
  textFaint: 'rgba(244, 239, 230, 0.34)',
  /** What lies over the cloth and lets it through. */
  glass: 'rgba(10, 14, 12, 0.56)',
  glassDeep: 'rgba(8, 11, 10, 0.86)',
  glassLine: 'rgba(255, 255, 255, 0.10)',
  chip: 'rgba(255, 255, 255, 0.09)',
  chipStrong: 'rgba(255, 255, 255, 0.16)',
  clock: '#E8C071',
  clockLow: '#FF7A6B',
} as const

export const INK = {
  shadow: '#000000',
  white: '#FFFFFF',
  roomTop: '#10161B',
  roomBottom: '#050607',
  lobbyTop: '#141B20',
  lobbyBottom: '#040506',
  lamp: '#FFE9C4',
  rimHigh: '#3A2716',
  rimLow: '#0B0704',
  alarm: '#2A0E0C',
  emji: '#3A0F0C',
  veil: '#0A0F0C',
  muted: '#8A8A8A',
  doorInk: 'rgba(7, 9, 12, 0.66)',
  doorPill: 'rgba(7, 9, 12, 0.72)',
  doorMark: 'rgba(7, 9, 12, 0.10)',
  goldLight: '#FFF3D1',
  goldInk: '#3A2407',
} as const

export const SUIT_INK: Readonly<Record<Suit, string>> = {S: T.ink, C: T.ink, H: T.red, D: T.red}

/** The light and the dark of who sits at a table in the lobby; a player's skin counts on from the end. */
export const HOUSE_SKIN = [
  ['#3A6DF0', '#1D3A8F'],
  ['#E0844A', '#8C3D1C'],
  ['#2FAE8A', '#145E4A'],
  ['#B05BD8', '#5B2479'],
] as const

/** How long the cards take, in milliseconds. */
export const MS = {
  /** One card's flight from the dealer. */
  dealCard: 300,
  /** Between two of them. */
  dealStep: 42,
  play: 230,
  /** A trick on its way to whoever took it, after a look at it. */
  sweep: 420,
  sweepWait: 620,
  rise: 260,
  stamp: 520,
} as const

export const FONT = {
  tag: 9,
  micro: 11,
  small: 12,
  body: 13,
  mid: 14,
  base: 15,
  lead: 16,
  strong: 17,
  large: 18,
  title: 20,
  head: 24,
  glyph: 28,
  display: 30,
  stamp: 40,
  hero: 44,
  markSmall: 96,
  mark: 150,
} as const

export const RADIUS = {
  dot: 3,
  chip: 8,
  thumb: 10,
  tile: 14,
  surface: 18,
  panel: 22,
  island: 26,
} as const

/** The radius that makes both ends of a pill round. */
export const cap = (height: number) => height / 2

/** A card's height for each point of its width. */
export const CARD_RATIO = 1.4
