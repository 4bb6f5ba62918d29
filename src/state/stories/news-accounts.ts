/** Handles of newsrooms: what they post is news, and no story of theirs. */
export const NEWS_ACCOUNTS: ReadonlySet<string> = new Set()
