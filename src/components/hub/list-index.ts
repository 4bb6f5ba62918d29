/** The first page of the hub has the lists of its own four pages. */
const FIRST_PAGE_LISTS = 4

/** Under which index the page at this depth puts its list into the island. */
export const hubListIndex = (depth: number) => FIRST_PAGE_LISTS + depth
