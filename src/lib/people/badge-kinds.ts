/** The badges that an account can ask for. */
export const BADGE_TYPES = ['verified', 'creator', 'business', 'government', 'notable'] as const
export type BadgeType = (typeof BADGE_TYPES)[number]
