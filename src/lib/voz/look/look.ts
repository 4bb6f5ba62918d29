/**
 * The look of Voz: one evening look, whatever theme the app has. Everything that Voz draws takes
 * its colours, sizes and timings from here.
 */

export const S = {
  text: '#F6EBDD',
  textSoft: 'rgba(246, 235, 221, 0.74)',
  ink: '#20160F',
  gold: '#E8B65A',
  goldBright: '#FFDC93',
  goldDeep: '#A26F27',
  ember: '#F2603A',
  emberBright: '#FF9B7C',
  emberSoft: 'rgba(242, 96, 58, 0.34)',
  ring: '#FFFAEC',
  ringSoft: 'rgba(255, 250, 236, 0.36)',
  chip: 'rgba(255, 244, 228, 0.18)',
  chipQuiet: 'rgba(255, 244, 228, 0.10)',
  glassLine: 'rgba(255, 244, 228, 0.22)',
  glassDeep: 'rgba(27, 21, 18, 0.72)',
  duskDeep: '#1B1512',
  sand: '#D1A467',
  sandHigh: '#E9C48A',
  sandLow: '#B98247',
  sandDeep: '#5A3A22',
  sandEdgeTop: '#3A2519',
  sandEdgeBottom: '#8A5B35',
  wood: '#EBCB93',
  paintBrown: '#6B3A1E',
  twig: '#7A5230',
  shell: '#FBEFDD',
  groove: 'rgba(84, 52, 28, 0.78)',
  grooveLip: 'rgba(255, 232, 190, 0.62)',
  good: '#5CC98A',
} as const

/**
 * Sizes rise by one from micro to lead and by wider steps after that, so a new whole size fits
 * only above lead.
 */
export const SFONT = {
  micro: 11,
  small: 12,
  body: 13,
  mid: 14,
  base: 15,
  strong: 16,
  lead: 17,
  title: 20,
  display: 34,
  hero: 44,
} as const

export const SRADIUS = {chip: 10, tile: 14, surface: 18, panel: 24} as const

/** The moments of a throw, in milliseconds. */
export const SMS = {lift: 180, strike: 80, stagger: 30, scatter: 420, count: 110} as const

/** The corner radius that makes a capsule of a box so high, and a circle of a square. */
export const scap = (height: number) => height / 2

/** The cloths that faces without a picture wear: pairs for a gradient. */
export const MELHFA: readonly (readonly [string, string])[] = [
  ['#F2A65A', '#B8472A'],
  ['#5EC6C0', '#14657A'],
  ['#9C86F2', '#4B2E9E'],
  ['#F28BA8', '#A12457'],
  ['#86C871', '#2C6B3F'],
  ['#7FB2F5', '#2148A0'],
  ['#E8C15A', '#8F6415'],
  ['#D69BE8', '#7A2C93'],
]

/**
 * The shape that the entries of WORLDS are checked against. Only the glow is optional.
 */
interface WorldLook {
  /** Top, 0.6 of the way down, and the floor line. */
  sky: readonly [string, string, string]
  /**
   * The lighter colour comes first in each world below, while the sky runs from dark at the top to
   * light at the floor line.
   */
  ground: readonly [string, string]
  /** What fills the window behind the board. */
  edge: readonly [string, string]
  /** The glow of a low sun. */
  glowCore?: string
}

/**
 * `as const satisfies` checks every world against WorldLook and still keeps the literal keys,
 * which WorldId is made from. An annotation with Record<string, WorldLook> would widen WorldId to
 * string. The narrow types also mean that only ksar is known to have a glowCore, so code that
 * reads it for any WorldId must treat the entry as a WorldLook or test for the key first.
 */
export const WORLDS = {
  khaima: {
    sky: ['#2C1A12', '#5B3421', '#8C5632'],
    ground: ['#9A673D', '#553521'],
    edge: ['#3A2519', '#8A5B35'],
  },
  atay: {
    sky: ['#17251F', '#2F4A3A', '#6B6A43'],
    ground: ['#80603A', '#42301F'],
    edge: ['#20302A', '#7A5A38'],
  },
  night: {
    sky: ['#070B1F', '#152250', '#3A3F74'],
    ground: ['#4B4465', '#221E3A'],
    edge: ['#0C1230', '#57465A'],
  },
  ksar: {
    sky: ['#4A2F55', '#B45C52', '#F0A667'],
    ground: ['#BD7F4C', '#6B4029'],
    edge: ['#46293D', '#96603F'],
    glowCore: '#FFD9A0',
  },
} as const satisfies Record<string, WorldLook>

/**
 * Follows the keys of WORLDS, so renaming a world makes the compiler point at typed uses of the
 * old id.
 */
export type WorldId = keyof typeof WORLDS
/**
 * This order is written by hand. The type refuses an unknown id but doesn't notice a missing one,
 * so a world added to WORLDS has to be added here as well.
 */
export const WORLD_IDS: readonly WorldId[] = ['khaima', 'atay', 'night', 'ksar']

interface RugLook {
  border: string
  field: string
  a: string
  b: string
  c: string
}

/**
 * Each rug must give all five colours, so a drawing can take any RugId and read the same keys
 * without a fallback.
 */
export const RUGS = {
  zarbiya: {border: '#5E1820', field: '#9B2C2E', a: '#E8B65A', b: '#1F3A5C', c: '#F3E2C4'},
  hanbal: {border: '#2A2230', field: '#EAD9B8', a: '#A63A2B', b: '#27476B', c: '#D79A3C'},
  kilim: {border: '#213A4A', field: '#D9B98A', a: '#B4452F', b: '#1F5C5B', c: '#E3A13F'},
  hasira: {border: '#6A4A26', field: '#D8BB80', a: '#A88145', b: '#8C3B24', c: '#C29B5B'},
} as const satisfies Record<string, RugLook>

export type RugId = keyof typeof RUGS
/**
 * Like WORLD_IDS, this has to be extended by hand when a rug is added.
 */
export const RUG_IDS: readonly RugId[] = ['zarbiya', 'hanbal', 'kilim', 'hasira']

interface CushionLook {
  cloth: string
  clothDeep: string
  trim: string
}

/**
 * Here too the keys are the ids: CushionId comes from them, and a cushion that lacks one of its
 * three colours doesn't compile.
 */
export const CUSHIONS = {
  saffron: {cloth: '#E3A13F', clothDeep: '#A8661D', trim: '#F9E3B4'},
  indigo: {cloth: '#3E62A8', clothDeep: '#213765', trim: '#C9D8F2'},
  henna: {cloth: '#B4513A', clothDeep: '#6F2A1F', trim: '#F2C9A4'},
  mint: {cloth: '#5FA483', clothDeep: '#2C6049', trim: '#DDF0E0'},
} as const satisfies Record<string, CushionLook>

export type CushionId = keyof typeof CUSHIONS
export const CUSHION_IDS: readonly CushionId[] = ['saffron', 'indigo', 'henna', 'mint']

interface TeaLook {
  pot: string
  potLight: string
  potDeep: string
  tray: string
  glass: string
  tea: string
}

/**
 * Spread into each tea set, so a change here reaches all of them. A set that should have a glass
 * or tea of its own must write it after the spread, since the later value wins.
 */
const GLASS = {glass: 'rgba(255, 255, 255, 0.42)', tea: '#B9731F'}

export const TEAS = {
  brass: {pot: '#C9963F', potLight: '#F4D68B', potDeep: '#7D5419', tray: '#B07F31', ...GLASS},
  silver: {pot: '#AEB6BD', potLight: '#F1F5F7', potDeep: '#636D76', tray: '#929BA3', ...GLASS},
  blue: {pot: '#2F6FA3', potLight: '#9CCBEA', potDeep: '#173E60', tray: '#B07F31', ...GLASS},
} as const satisfies Record<string, TeaLook>

export type TeaId = keyof typeof TEAS
/**
 * A tea set that is missing here still compiles; keep the list in step with TEAS.
 */
export const TEA_IDS: readonly TeaId[] = ['brass', 'silver', 'blue']

interface LanternLook {
  /** Frame, cap and ring. */
  metal: string
  /** Chain and lower point. */
  metalDeep: string
  pane: string
}

/**
 * In each lantern metalDeep is a darker shade of metal, while the pane is chosen freely: copper
 * has a greenish one, the other two a warm one.
 */
export const LANTERNS = {
  brass: {metal: '#C9963F', metalDeep: '#7D5419', pane: '#FFCB6B'},
  iron: {metal: '#4C4A4F', metalDeep: '#27262A', pane: '#FFB25C'},
  copper: {metal: '#B8643C', metalDeep: '#6E3219', pane: '#8FD8C6'},
} as const satisfies Record<string, LanternLook>

export type LanternId = keyof typeof LANTERNS
export const LANTERN_IDS: readonly LanternId[] = ['brass', 'iron', 'copper']

/**
 * These inks stand apart from WORLDS because WorldLook has no keys for them, and `satisfies` would
 * refuse extra ones in an entry. They can't be looked up by WorldId.
 */
export const NIGHT = {
  star: '#F3EEFF',
  moon: '#FFF1CF',
  duneFar: '#2D2F5E',
  duneMid: '#242549',
  duneRim: '#8C8AC4',
  tent: '#14142C',
  fire: '#FF9A3D',
  fireDeep: '#D94A1E',
  fireCore: '#FFE9A8',
  log: '#4A2C1C',
  stone: '#5A5570',
} as const

export const KSAR = {
  wall: '#A9653F',
  wallLight: '#C98355',
  wallShade: '#6E3B2A',
  window: '#3A1D1C',
  shade: 'rgba(58, 29, 28, 0.34)',
  palmTrunk: '#6A4529',
  palmTrunkLight: '#A67B4C',
  frond: '#47703F',
  frondDeep: '#2C4E31',
  frondLight: '#86A862',
  dateRed: '#B4452F',
} as const

export const KHAIMA = {
  pole: '#6A4328',
  poleLight: '#A87A4C',
  rope: '#D9BE8D',
  tassel: '#B4452F',
  clothDeep: '#2A1811',
  stripeRed: '#9B2C2E',
  stripeCream: '#F0DDB8',
} as const

export const ATAY = {lamp: '#E3A94B', lampDeep: '#7D5419', cedarLight: '#B98A56'} as const

/** Inks that every world shares. */
export const WINK = {
  shadow: 'rgba(20, 10, 6, 0.34)',
  shadowSoft: 'rgba(20, 10, 6, 0.16)',
  steam: 'rgba(255, 250, 240, 0.60)',
} as const

/** The light of tense moments. */
export const TENSE = {
  light: 'rgba(242, 96, 58, 0.30)',
  ember: 'rgba(120, 24, 8, 0.62)',
} as const

/** How the painted scene darkens at its edges. */
export const SCENE_TENSE = {from: 0.55, vignette: 'rgba(46, 10, 4, 0.74)'} as const

/**
 * Fits the way see-through colours are written here: three whole numbers and an alpha, with spaces
 * allowed only after the commas. It is anchored at both ends, so hex colours and rgb() without an
 * alpha don't match. Without a `g` flag, exec keeps no position between calls, and one shared
 * expression is enough.
 */
const RGBA = /^rgba\((\d+),\s*(\d+),\s*(\d+),\s*([\d.]+)\)$/

/**
 * Expects a channel from 0 to 255. The padding keeps two digits for small values, so 10 becomes
 * 0A; without it the joined colour would come out too short.
 */
const hex = (part: string) => Number(part).toString(16).padStart(2, '0').toUpperCase()

/** A gradient's stop: drawings take its transparency apart from its colour. */
export function stopInk(stopColor: string, stopOpacity = 1) {
  // For example, 'rgba(242, 96, 58, 0.30)' with a stopOpacity of 0.5 gives '#F2603A' and about
  // 0.15, as the two transparencies multiply.
  const found = RGBA.exec(stopColor)
  // Any other notation goes back unchanged with the opacity it came with, so callers can pass hex
  // and rgba colours alike.
  if (!found) return {stopColor, stopOpacity}
  const [, red, green, blue, alpha] = found
  return {
    stopColor: `#${hex(red)}${hex(green)}${hex(blue)}`,
    stopOpacity: Number(alpha) * stopOpacity,
  }
}
