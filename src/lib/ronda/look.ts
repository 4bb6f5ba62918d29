import {MS as KIT, T} from '@/lib/games/look/table'

/** The look of Ronda's table: the kit's, on a blue cloth. */
export const R = {
  ...T,
  feltHigh: '#1F5673',
  feltMid: '#174560',
  feltLow: '#0B2638',
  feltEdge: '#061722',
  goldWash: 'rgba(232, 192, 113, 0.14)',
  goldEdge: 'rgba(232, 192, 113, 0.42)',
  back: '#1F5673',
  backDeep: '#0B2638',
  paperShade: '#EFE6D4',
} as const

/** The colours of the four suits: coins, cups, swords and clubs. */
export const SUIT = {
  oro: '#E5A72A',
  oroLight: '#FFE9A6',
  oroDeep: '#9A5B12',
  copa: '#C5322C',
  copaLight: '#F08A6C',
  copaDeep: '#7C1618',
  espada: '#2A62A8',
  espadaDeep: '#15365F',
  basto: '#33904A',
  bastoLight: '#93D07C',
  bastoDeep: '#14522C',
  steel: '#C6D9E8',
  steelLight: '#F8FCFF',
} as const

/** What the people of the court are made of, and their horses. */
export const COURT = {
  white: '#FFFBF0',
  /** The lines in what is white. */
  fold: '#B09B78',
  hair: '#5B3218',
  beard: '#7A4A26',
  skin: '#F6D0A6',
  skinShade: '#DDA072',
  /** Around faces and fingers. */
  skinLine: '#A9623C',
  cheek: '#D9604A',
  hose: '#F1E2C4',
  shoe: '#4A2A1A',
  spot: '#2A1C18',
  horse: '#C98B55',
  horseShade: '#8A5230',
} as const

/** A card's height for each point of its width. */
export const RONDA_RATIO = 1.52

/** In milliseconds. */
export const MS = {
  dealCard: KIT.dealCard,
  dealStep: KIT.dealStep,
  play: KIT.play,
  takeWait: 620,
  gather: 420,
} as const

/** A card lands, takes others, and all of them leave. */
export const CAPTURE_MS = MS.play + MS.takeWait + MS.gather
