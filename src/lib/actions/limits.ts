/** What somebody says in their own words. */
export const LONGEST_SENTENCE = 200
