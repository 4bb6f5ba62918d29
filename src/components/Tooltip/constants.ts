import {atoms as a} from '@/components/theme'

export const BUBBLE_MAX_WIDTH = 240
export const ARROW_SIZE = 12
export const ARROW_HALF_SIZE = ARROW_SIZE / 2
/** What stays free between a bubble and the screen's edges. */
export const MIN_EDGE_SPACE = a.px_lg.paddingLeft
