/** The run of deeper items that directly follows the item at `start`: a post's own replies, and theirs. */
export function getBranch(items: readonly {depth: number}[], start: number, depth: number) {
  let end = start
  while (end + 1 < items.length && items[end + 1].depth > depth) end++
  return {start, end, length: end - start}
}
