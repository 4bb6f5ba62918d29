import type {Fields} from '../http/fields'

type Page<Item> = {items: Item[]; cursor: string | undefined}

/**
 * One page of a list whose items each have a key. The cursor names the page's last item, so new items
 * above it shift nothing; should that item be gone, its place counts.
 */
export function pageBy<Item>(
  items: Item[],
  input: Fields,
  key: (item: Item) => string,
  otherwise = 50,
): Page<Item> {
  const limit = input.limit(otherwise)
  const start = startOf(items, input.textOr('cursor', ''), key)
  const end = start + limit
  const page = items.slice(start, end)
  return {
    items: page,
    cursor: end < items.length ? `${end}~${key(page[page.length - 1])}` : undefined,
  }
}

function startOf<Item>(items: Item[], cursor: string, key: (item: Item) => string) {
  if (!cursor) return 0
  const [place, ...last] = cursor.split('~')
  const found = items.findIndex(item => key(item) === last.join('~'))
  return found < 0 ? Number(place) || 0 : found + 1
}
