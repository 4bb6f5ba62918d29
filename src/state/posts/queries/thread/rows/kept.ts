import type {ThreadItem} from '@/atproto/lexicon/unspecced'

/** Posts that the screen keeps where the cached thread has one line of replies only. */
export interface Kept {
  /** The address of the post under which they stand. */
  under: string
  items: ThreadItem[]
}

/** The thread with what is kept, each in its place, until the thread itself has it. */
export function withKept(thread: ThreadItem[], kept: readonly Kept[]): ThreadItem[] {
  return kept.reduce((all, {under, items}) => {
    const known = new Set(all.map(({uri}) => uri))
    const missing = items.filter(({uri}) => !known.has(uri))
    const at = all.findIndex(({uri}) => uri === under)
    return missing.length && at >= 0
      ? [...all.slice(0, at + 1), ...missing, ...all.slice(at + 1)]
      : all
  }, thread)
}

/**
 * What a reader who has just answered would miss: the reply itself, where the cached thread has room for
 * another one only, or the earlier answers, which it made room for.
 */
export function missedAfter(
  before: ThreadItem[],
  after: ThreadItem[],
  {parentUri, replies, below}: {parentUri: string; replies: ThreadItem[]; below: number},
): Kept | undefined {
  const shown = new Set(after.map(({uri}) => uri))
  const gone = before.filter(({uri}) => !shown.has(uri))
  const last = replies.findLast(({uri}) => shown.has(uri))
  if (last) return gone.length ? {under: last.uri, items: gone} : undefined
  const depth = after.find(({uri}) => uri === parentUri)?.depth ?? -1
  if (depth < 0) return
  const items = replies
    .map((reply, n) => ({...reply, depth: depth + 1 + n}))
    .filter(reply => reply.depth <= below)
  return items.length ? {under: parentUri, items} : undefined
}
