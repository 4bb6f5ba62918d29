/** A digital thing that somebody bought, and whether it can be opened. */
export interface ShelfEntry {
  state: 'readable' | 'file' | 'expired'
}

const purchases: ShelfEntry[] = []

/** There is no shelf yet, so nothing stands on it. */
export const useShelfPurchases = () => ({purchases})
