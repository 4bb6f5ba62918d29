const SHORTEST = 2

/** Whether a text is long enough to be searched for. */
export const countsAsSearch = (text: string) => text.trim().length >= SHORTEST
