import type {MetricsRow} from '@/lib/distribution/api/types'

/** Those who did most first. The same figures go by name. */
const ranked = (rows: readonly MetricsRow[], figure: 'confirmed' | 'confirmedToday') =>
  rows.toSorted(
    (one, other) =>
      other[figure] - one[figure] || (one.agentName ?? '').localeCompare(other.agentName ?? ''),
  )

export const boardsOf = (rows: readonly MetricsRow[]) => ({
  today: ranked(
    rows.filter(({confirmedToday}) => confirmedToday > 0),
    'confirmedToday',
  ),
  all: ranked(rows, 'confirmed'),
})
