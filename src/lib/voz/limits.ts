/** A name that is typed to find players. */
export const SEARCH_TYPED_MAX = 60

/** How many are asked to a table at once. */
export const MOST_INVITED = 8
