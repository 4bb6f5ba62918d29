/** What somebody calls a place of theirs, such as "Home". */
export const LONGEST_PLACE_NAME = 40

export const LONGEST_TOWN = 100
