/** The measures of an island's rows. */
export const ISLAND_ROW = {
  /** A face's diameter. */
  CIRCLE: 52,
  GUTTER: 18,
  /** A row's height. */
  LINE: 68,
} as const
