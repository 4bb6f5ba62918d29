/** Every row of the people lists is as high: a list of thousands knows where each one lies. */
export const PERSON_ROW_HEIGHT = 72

/** Larger letters would not fit into that row. */
export const MOST_SCALE = 1.5
