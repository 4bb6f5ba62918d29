/** What a list shows, and of what it is a list. */
export interface Held<Item> {
  of?: string
  items: readonly Item[]
}

/**
 * The items to show: the newest ones, or, for as long as fewer than `enough` of these are ready, those that
 * stood there before. So a list that is loaded anew never empties under the reader's eyes.
 */
export function hold<Item>(
  held: Held<Item>,
  of: string,
  ready: readonly Item[],
  enough: number,
): readonly Item[] {
  const isReady = held.of !== of || ready.length >= Math.min(held.items.length, enough)
  const {length} = held.items
  const isSame = length === ready.length && ready.every((item, at) => item === held.items[at])
  if (isReady) Object.assign(held, {of, items: isSame ? held.items : ready})
  return held.items
}
