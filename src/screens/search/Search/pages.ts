const PAGES: Record<string, number> = {user: 2, profile: 2, feed: 3, products: 4}

/** The page of results that a link or a button asks for. */
export const pageOfTab = (tab = '') => (Object.hasOwn(PAGES, tab) ? PAGES[tab] : 0)
