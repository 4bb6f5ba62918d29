/** What the views of the studio that fill the workspace are drawn from: a list, or figures. */
export interface FocusedListData<Item = unknown> {
  items: readonly Item[]
  count: number
}

export interface FocusedRow {
  label: string
  value: string
}

export interface FocusedMetric extends FocusedRow {
  /** Stands under the value. */
  change?: string
  changeColor?: 'red' | 'green'
}

/** All of it is ready to be shown. */
export interface FocusedDashboardData {
  /** The one figure that the view is about. */
  hero: FocusedRow & {changeColor?: 'red' | 'green'}
  metrics: readonly FocusedMetric[]
  breakdowns: readonly FocusedRow[]
}

export interface FocusedResult<Data = unknown> {
  /** Absent while there is nothing to show. */
  data?: Data
  /** It comes for the first time. */
  isLoading: boolean
  error?: unknown
  refetch: () => Promise<unknown>
}

/** An empty list is none. */
export const listOf = <Item>(items: readonly Item[]): FocusedListData<Item> | undefined =>
  items.length ? {items, count: items.length} : undefined
