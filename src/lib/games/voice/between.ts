/** A share from 0 to 1. What is no finite number counts as `other`. */
export const between = (value: unknown, other = 0) =>
  typeof value === 'number' && Number.isFinite(value) ? Math.min(1, Math.max(0, value)) : other
