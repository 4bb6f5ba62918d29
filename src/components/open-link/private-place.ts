import {createSlot} from '@/base/slot'

/** Whether somebody is where people write to each other: which links they follow there is nobody’s business. */
export const isPrivatePlace = createSlot<[], boolean>('isPrivatePlace', false)
