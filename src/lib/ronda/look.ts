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

/** A card's height for each point of its width. */
export const RONDA_RATIO = 1.52

/** In milliseconds. */
export const MS = {
  ...{dealCard: KIT.dealCard, dealStep: KIT.dealStep, play: KIT.play},
  ...{takeWait: 620, gather: 420},
} as const

/** A card lands, takes others, and all of them leave. */
export const CAPTURE_MS = MS.play + MS.takeWait + MS.gather
