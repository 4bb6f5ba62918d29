import type {FlashListRef} from '@shopify/flash-list'

export interface Keyed {
  key: string
}

/** What one reads stays where it is when rows come in above it: a phone's list sees to that by itself. */
export function useKeptPlace(
  _getList: () => FlashListRef<unknown> | null,
  _rows: readonly Keyed[],
) {}
