import type {SigState} from '../engine/types'

/** The measures of tense moments; times are in milliseconds. */

export const TENSION_MS = 1200
export const BREATH_MS = 800
export const TENSE_BREATH_MS = 560
/** Embers in the air, how much faster they are than dust, and how many of them glow. */
export const TENSE_MOTES = 5
export const TENSE_MOTE_PACE = 0.7
export const TENSE_EMBERS = 3
/** How often a house player shows that it thinks. */
export const THINK_ODDS = 0.35
export const TENSE_THINK_ODDS = 0.7
export const DRUM_VOLUME = 0.5
export const DRUM_AFTER_MS = 1600
export const STING_VOLUME = 0.8
/** Where the light turns to ember, on the way from the middle of the board to its edge. */
export const EMBER_FROM = 0.62

/** The last stage of a match is tense, but where `calm` forbids it. */
export const tenseOf = (state: Pick<SigState, 'atyar'>, calm = false) =>
  state.atyar === true && !calm
