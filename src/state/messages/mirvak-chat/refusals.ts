import {createSlot} from '@/base/slot'

/** Tells people why something in a conversation was not done. */
export const tellRefusal = createSlot<[error: unknown], void>('a refused message', undefined)
