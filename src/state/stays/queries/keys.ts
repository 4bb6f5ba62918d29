/** What guests can sleep in, however it was looked for. */
export const STAYS_ROOT = ['stays'] as const
export const STAY_SEARCHES = [...STAYS_ROOT, 'search'] as const
