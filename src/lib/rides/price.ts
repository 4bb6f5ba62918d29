/** A fifth more, up to the next 5; nothing when no price is known. */
export const higherPrice = (last?: number): number | undefined =>
  last && last > 0 ? Math.ceil((last * 6) / 25) * 5 : undefined
