/** Posts of a page of a feed: as many as the network gives by their addresses in one call. */
export const PAGE_SIZE = 25

/** A post older than this is no news, however new it is to the feed. */
export const MAX_NEW_POST_AGE = 24 * 60 * 60 * 1000
