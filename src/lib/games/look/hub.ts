/**
 * How everything about the games looks, outside the tables. It is always drawn on a dark ground, whatever
 * the app's theme is.
 */
export const G = {
  /** The ground of a page. */
  night: '#06060C',
  /** Of bars and sheets. */
  nightRaised: '#0E0E18',
  card: 'rgba(255,255,255,0.06)',
  cardLine: 'rgba(255,255,255,0.10)',
  cardPressed: 'rgba(255,255,255,0.10)',
  text: '#FFFFFF',
  textSoft: 'rgba(255,255,255,0.72)',
  textQuiet: 'rgba(255,255,255,0.55)',
  textFaint: 'rgba(255,255,255,0.38)',
  line: 'rgba(255,255,255,0.12)',
  gold: '#FFB020',
  goldHigh: '#FFE27A',
  goldDeep: '#E07B00',
  /** Text on gold. */
  goldInk: '#1A1000',
  live: '#FF3B30',
  good: '#34C759',
  bad: '#FF453A',
  /** Behind sheets. */
  scrim: 'rgba(0,0,0,0.55)',
} as const

export const GAME_ACCENT = {sig: '#FF8A00', mariass: '#0088FF', ronda: '#00C853'} as const

/** Corner radii. */
export const GR = {chip: 12, card: 18, tile: 24, pill: 999} as const

/** Spaces. */
export const GS = {side: 16, gap: 10, section: 22} as const

/** Sizes of type. */
export const GT = {hero: 34, title: 22, head: 17, body: 15, small: 13, micro: 11} as const

/** White that lets through what lies behind it. */
export const W = (alpha: number) => `rgba(255,255,255,${alpha})`

/** A count of chips in little room: "12.3K". */
export function chipsShort(chips: number, locale: string): string {
  const write = (number: number, maximumFractionDigits: number) =>
    new Intl.NumberFormat(locale, {maximumFractionDigits}).format(number)
  if (chips >= 1_000_000) return `${write(chips / 1_000_000, 1)}M`
  if (chips >= 10_000) return `${write(chips / 1000, 1)}K`
  return write(chips, 0)
}
