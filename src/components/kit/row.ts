import {atoms as a} from '@/components/theme'
import {useKitRTL} from './direction'

/** The style of a row that runs as one reads. */
export const useRow = () => (useKitRTL() ? a.flex_row_reverse : a.flex_row)
