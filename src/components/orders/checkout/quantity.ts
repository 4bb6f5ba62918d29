/** As many as one can take of a thing whose stock nobody counts. */
const MOST = 99

/** How many pieces one can take. `undefined` and -1 stand for a stock that is not counted. */
export const mostOf = (stock: number | null | undefined) =>
  stock === undefined || stock === null || stock === -1 ? MOST : Math.max(1, Math.min(stock, MOST))
