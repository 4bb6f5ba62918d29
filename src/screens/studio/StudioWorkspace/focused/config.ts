import type {MessageDescriptor} from '@lingui/core'
import type {ComponentType, ReactNode} from 'react'
import type {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {RouteName, RouteParams} from '@/state/shell/routes/table'
import type {FocusedResult} from '@/state/studio/queries/focused/result'
import type {RowWords} from './useRowWords'

/** What a row says of its record. Any of it may be missing. */
export interface RowSummary {
  line1?: string
  line2?: string
  line3?: string
  badge?: string
  /** An address, or a picture of the app's own. */
  thumbnail?: string | number
  rightText?: string
  /** A colour for the row's leading edge, and for its badge. */
  leftAccent?: string
}

export interface RowAction {
  label: string
  run: (navigation: ReturnType<typeof useNavigationDeduped>) => void
}

export interface RowConfig<Item> {
  summary: (item: Item, words: RowWords) => RowSummary
  /** Where a row has nothing to unfold, a tap takes the first of them. */
  actions?: (item: Item, words: RowWords) => RowAction[]
  /** What the row unfolds to; nothing for a record with which there is nothing to do here. */
  detail?: (item: Item, close: () => void) => ReactNode
}

/** A page that opens without being told what to show. */
export type WholePage = {
  [Name in RouteName]: undefined extends RouteParams[Name] ? Name : never
}[RouteName]

/** One kind of focused view. */
export interface FocusedConfig<Data = unknown, Item = unknown> extends Partial<RowConfig<Item>> {
  useData: () => FocusedResult<Data>
  layout: 'list' | 'dashboard'
  /** Said when there is nothing to show. */
  empty?: MessageDescriptor
  /** Where there is more of it. */
  page?: WholePage
  /** Draws the data in its own way. */
  Content?: ComponentType<{data: Data}>
}

/** The registry holds kinds of every sort; each of them only ever sees its own data. */
export const kind = <Data, Item = never>(config: FocusedConfig<Data, Item>) =>
  config as unknown as FocusedConfig
