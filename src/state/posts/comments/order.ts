import type {CommentItem} from './thread'

/**
 * The comments with those that were revealed, each in the place of the row that stood for them. Their depth
 * was counted from the comment that they answer. Some of its replies may be there already: these stay where
 * they are, with all below them.
 */
export function withRevealed(
  items: readonly CommentItem[],
  revealed: ReadonlyMap<string, readonly CommentItem[]>,
): CommentItem[] {
  const shown = new Set(items.map(({key}) => key))
  const open = (row: CommentItem): CommentItem[] => {
    const found = row.type === 'readMore' && revealed.get(row.key)
    if (!found) return [row]
    let isNew = true
    const placed = found.flatMap(item => {
      if (item.type === 'threadPost' && item.depth === 1) isNew = !shown.has(item.key)
      return isNew && !shown.has(item.key) ? [{...item, depth: item.depth + row.depth}] : []
    })
    for (const {key} of placed) shown.add(key)
    return placed.flatMap(open)
  }
  return items.flatMap(open)
}

/** What was just written stands first among the answers to the same post, where its author looks for it. */
export function freshFirst(
  items: readonly CommentItem[],
  isFresh: (item: CommentItem) => boolean,
): CommentItem[] {
  const list = [...items]
  for (const fresh of items.filter(isFresh)) {
    const at = list.indexOf(fresh)
    const below = list.slice(at + 1).findIndex(({type, depth}) => {
      return depth < fresh.depth || (depth === fresh.depth && type === 'threadPost')
    })
    const branch = list.splice(at, below < 0 ? list.length : below + 1)
    const parent = list
      .slice(0, at)
      .findLastIndex(({type, depth}) => type === 'threadPost' && depth < fresh.depth)
    list.splice(parent + 1, 0, ...branch)
  }
  return list
}
