import type {RoomLine} from '@/state/live/lines'

/** What was written and given. A gift that names no number is one. */
export const figuresOf = (lines: readonly RoomLine[]) => ({
  messages: lines.filter(({kind}) => kind === 'chat').length,
  gifts: lines
    .filter(({kind}) => kind === 'gift')
    .reduce((sum, {gift}) => sum + (gift?.quantity ?? 1), 0),
})
