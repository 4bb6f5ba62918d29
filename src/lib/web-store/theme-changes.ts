import {asText, isRecord} from '@/base/values'
import {numberOf} from '@/lib/api/mirvak/wire'

/** A section of the store that is not the same in what would take its place. */
interface Difference {
  /** From 1 on; 0 where it is not told. */
  position: number
  /** The kind that stands there now, else the one that would. */
  type: string
}

/** What has changed in the store since the theme was made, as the backend lists it. */
export function differencesOf(list: unknown): Difference[] {
  const rows = Array.isArray(list) ? list.filter(isRecord) : []
  return rows.map(({index, live, draft}) => ({
    position: (numberOf(index) ?? -1) + 1,
    type: asText(live) || asText(draft),
  }))
}
