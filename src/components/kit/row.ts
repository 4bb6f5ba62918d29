import {atoms as a, useTextScale} from '@/components/theme'
import {useKitRTL} from './direction'

/** The style of a row that runs as one reads. */
export const useRow = () => (useKitRTL() ? a.flex_row_reverse : a.flex_row)

/** From here on a word beside a figure breaks after a few letters. */
const HUGE = 1.5
const BELOW = {row: {flexWrap: 'wrap'}, words: {flexBasis: 180, flexShrink: 1}} as const

/** With the largest letters, what has no room beside a row's words falls below them. */
export const useRoomForWords = () => (useTextScale() > HUGE ? BELOW : undefined)
