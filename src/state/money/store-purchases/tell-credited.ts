import {createSlot} from '@/base/slot'

/** Says that coins came which nobody waited for any more. */
export const tellCredited = createSlot<[coins: number], unknown>('tellCredited', undefined)
