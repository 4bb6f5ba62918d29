import {hasShadow} from '@/state/cache/shadowed'

interface Thread {
  thread: readonly {uri: string}[]
}

/**
 * For `structuralSharing`: a newer answer keeps the items that say the same as before, so that their rows
 * aren't drawn anew. What the user did since lies on the older views alone, and goes with them.
 */
export function keepUnchanged(before: unknown, now: unknown): unknown {
  if (!before) return now
  const known = new Map((before as Thread).thread.map(item => [item.uri, item]))
  const thread = (now as Thread).thread.map(item => {
    const old = known.get(item.uri)
    return old && isUnchanged(old, item) ? old : item
  })
  const next = {...(now as Thread), thread}
  return isUnchanged(before, next) ? before : next
}

function isUnchanged(before: unknown, now: unknown): boolean {
  if (before === now) return true
  if (!isNode(before) || !isNode(now) || hasShadow(before) || hasShadow(now)) return false
  const names = Object.keys(before)
  return (
    names.length === Object.keys(now).length &&
    names.every(name => isUnchanged(before[name], now[name]))
  )
}

const isNode = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null
