import type {ListedItem} from '@/components/kit/items'

/** The rows with a line above them: all that are seen but the first. */
export function linesAbove(items: ListedItem[], blank: ReadonlySet<string>): Set<string> {
  const seen = items.filter(({key}) => !blank.has(key))
  return new Set(seen.slice(1).map(({key}) => key))
}
