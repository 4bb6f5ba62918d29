import {hasShadow} from '@/state/cache/shadowed'

interface Item {
  uri: string
  value?: {post?: unknown}
}

interface Thread {
  thread: readonly Item[]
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
    return old ? newest(old, item) : item
  })
  const next = {...(now as Thread), thread}
  return isUnchanged(before, next) ? before : next
}

/** A post that says the same stays, too, where its item tells something else of what is around it. */
function newest(old: Item, item: Item): Item {
  if (isUnchanged(old, item)) return old
  const post = old.value?.post
  if (!post || !isUnchanged(post, item.value?.post)) return item
  return {...item, value: {...item.value, post}}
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
