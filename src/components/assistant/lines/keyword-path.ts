import {LINE_H} from '@/state/home/explore/word-flight'

/** How small a large question comes to rest. */
export const KEYWORD_REST = 17 / 28

interface Flight {
  from: {x: number; y: number; scale: number}
  /** The middle of the place where it lands. */
  centre: {x: number; y: number}
  width: number
  /** 0 to 1. */
  away: number
}

/** Where the flying words stand, by their upper left corner. */
export function keywordAt({from, centre, width, away}: Flight) {
  'worklet'
  const left = centre.x - (width * KEYWORD_REST) / 2
  const top = centre.y - (LINE_H * KEYWORD_REST) / 2
  return {
    left: from.x + (left - from.x) * away,
    top: from.y + (top - from.y) * away,
    scale: from.scale + (KEYWORD_REST - from.scale) * away,
  }
}
