import type {SigHeard} from '@/lib/voz/api/line/types'

/** In milliseconds. The fade takes the last 400. */
export const BURST_MS = 3000
export const BURST_FADE_AT = 2600
const COUNT_MAX = 99

/** An emote that is on show. */
export interface BurstEntry {
  slot: string
  heard: SigHeard
  /** How often it was sent without a pause. */
  count: number
  endsAt: number
}

/** At the board each seat shows one burst, in a list each person. */
export type BurstSlots = 'seat' | 'person'

const NOBODY: ReadonlySet<string> = new Set()

const slotOf = ({seat, from}: SigHeard, slots: BurstSlots) =>
  slots === 'person' || seat === null ? `p:${from}` : `s:${seat}`

const isSame = ({said: one}: SigHeard, {said: other}: SigHeard) =>
  one.kind === 'emote' && other.kind === 'emote' && one.id === other.id

export function burstsOf(
  heard: readonly SigHeard[],
  now: number,
  muted: ReadonlySet<string> = NOBODY,
  slots: BurstSlots = 'seat',
): BurstEntry[] {
  const live = new Map<string, BurstEntry>()
  for (const item of heard) {
    if (muted.has(item.from)) continue
    const slot = slotOf(item, slots)
    const before = live.get(slot)
    const repeats = before && item.at <= before.endsAt && isSame(before.heard, item)
    const count = repeats ? Math.min(COUNT_MAX, before.count + 1) : 1
    live.set(slot, {slot, heard: item, count, endsAt: item.at + BURST_MS})
  }
  return [...live.values()].filter(({endsAt}) => endsAt > now)
}
