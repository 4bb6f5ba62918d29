import {HUD_HEX, TIER_HEX} from '@/lib/drellin/palette'
import {G, W} from '@/lib/games/look/hub'

const {night, text, textSoft, textQuiet, textFaint, gold, goldHigh, goldDeep, goldInk} = G

/** The colours of what is written over the game. It is always dark. */
export const V = {
  night,
  text,
  textSoft,
  textQuiet,
  textFaint,
  gold,
  goldHigh,
  goldDeep,
  goldInk,
  ...HUD_HEX,
  glass: 'rgba(8,8,20,0.42)',
  glassLine: W(0.14),
  scrim: 'rgba(3,3,12,0.62)',
  shadow: 'rgba(0,0,0,0.55)',
  tier: TIER_HEX,
} as const

export const FONT = {
  micro: 11,
  small: 13,
  body: 15,
  lead: 17,
  title: 22,
  chip: 20,
  big: 34,
  score: 64,
} as const

export const RADIUS = {thumb: 10, surface: 18, island: 26} as const

export const cap = (size: number) => size / 2
