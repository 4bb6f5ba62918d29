import {createSlot} from '@/base/slot'

/** Tells people that something in a conversation was not done, by `text` or by the error's own words. */
export const tellRefusal = createSlot<[error: unknown, text?: string], void>(
  'a refused message',
  undefined,
)

/** Tells people that a message stays behind, wherever they are by then. */
export const tellUnsent = createSlot<[conversation: string], void>('an unsent message', undefined)
