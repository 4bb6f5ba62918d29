/** A count of followers as a metric: its order of size, which names nobody. */
export const toClout = (count: number | undefined | null): number | undefined =>
  count === undefined || count === null ? undefined : Math.round(Math.log(Math.max(count, 1)))
