/** No list that anybody keeps is longer; a source that never ends must not be read for ever. */
const MAX_PAGES = 100

/** Reads a source that comes in pages to its end, in order. */
export async function accumulate<Item>(
  readPage: (cursor?: string) => Promise<{cursor?: string; items: Item[]}>,
  pageLimit = MAX_PAGES,
): Promise<Item[]> {
  const all: Item[] = []
  let cursor: string | undefined
  for (let page = 0; page < pageLimit; page++) {
    const {items, cursor: next} = await readPage(cursor)
    all.push(...items)
    if (!next || next === cursor) break
    cursor = next
  }
  return all
}
