/** What a player can put on a card table: the backs of the cards, the cloth, a frame for one's face. */

export type Pattern = 'lattice' | 'zellige' | 'dunes' | 'stars' | 'mark'

export interface BackLook {
  /** Of a fall of colour, from the top left to the bottom right. */
  ground: readonly [string, string]
  ink: string
  pattern: Pattern
}

export interface FeltLook {
  /** From the lit centre to the edge. */
  high: string
  mid: string
  low: string
  edge: string
}

export interface FrameLook {
  /** The colours around the ring; none for no ring. */
  ring: readonly string[]
  glow?: string
}

export const BACKS = {
  'back.classic': {ground: ['#0A0A0A', '#000000'], ink: '#E8C071', pattern: 'lattice'},
  'back.royal': {ground: ['#16348A', '#0A1A4A'], ink: '#E8D9A8', pattern: 'lattice'},
  'back.zellige': {ground: ['#0E5C4A', '#073A2F'], ink: '#F2E6C8', pattern: 'zellige'},
  'back.dune': {ground: ['#C8792E', '#7A3E12'], ink: '#FFF1D6', pattern: 'dunes'},
  'back.night': {ground: ['#1B1440', '#06040F'], ink: '#C9B8FF', pattern: 'stars'},
  'back.mirvak': {ground: ['#FF5E3A', '#7B2FF7'], ink: '#FFFFFF', pattern: 'mark'},
} as const satisfies Record<string, BackLook>

export const FELTS = {
  'felt.green': {high: '#14604A', mid: '#0C4537', low: '#05231C', edge: '#03160F'},
  'felt.royal': {high: '#1F4FA0', mid: '#163A78', low: '#0A1F45', edge: '#06142E'},
  'felt.crimson': {high: '#8E1F2C', mid: '#6A1520', low: '#3A0A11', edge: '#25060B'},
  'felt.sand': {high: '#B98A4E', mid: '#94693A', low: '#5C3F21', edge: '#3D2914'},
  'felt.midnight': {high: '#26283A', mid: '#1A1B29', low: '#0C0D15', edge: '#06070C'},
} as const satisfies Record<string, FeltLook>

export const FRAMES = {
  'frame.none': {ring: []},
  'frame.silver': {ring: ['#F4F7FB', '#A8B3C2', '#E6EBF2']},
  'frame.gold': {ring: ['#FFE27A', '#FFB020', '#E07B00'], glow: 'rgba(255,176,32,0.45)'},
  'frame.flame': {ring: ['#FFD25E', '#FF6A00', '#E8112D'], glow: 'rgba(255,90,0,0.55)'},
  'frame.mirvak': {ring: ['#FF5E3A', '#C13BFF', '#3B7BFF'], glow: 'rgba(193,59,255,0.5)'},
} as const satisfies Record<string, FrameLook>

export const DEFAULT_LOOKS = {
  cardBack: 'back.classic',
  felt: 'felt.green',
  frame: 'frame.none',
} as const

type Id = string | null | undefined

/** The look of an id among `looks`; what isn't there is nothing, also "toString". */
const find = <Look>(looks: Record<string, Look>, id: Id): Look | undefined =>
  id && Object.hasOwn(looks, id) ? looks[id] : undefined

/** What an id looks like. Without one, or with one that is not known here, it is the slot's own look. */
export const backLook = (id: Id): BackLook =>
  find<BackLook>(BACKS, id) ?? BACKS[DEFAULT_LOOKS.cardBack]
export const feltLook = (id: Id): FeltLook => find<FeltLook>(FELTS, id) ?? FELTS[DEFAULT_LOOKS.felt]
export const frameLook = (id: Id): FrameLook =>
  find<FrameLook>(FRAMES, id) ?? FRAMES[DEFAULT_LOOKS.frame]

/** What was chosen in place of the slot's own look, if anything was. */
export const chosenBack = (id: Id): BackLook | undefined =>
  id === DEFAULT_LOOKS.cardBack ? undefined : find<BackLook>(BACKS, id)
export const chosenFelt = (id: Id): FeltLook | undefined =>
  id === DEFAULT_LOOKS.felt ? undefined : find<FeltLook>(FELTS, id)

/** A back's height for each point of its width, the same as a card's. */
export const CARD_BACK_RATIO = 1.4
