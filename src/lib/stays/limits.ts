/** The search knows no larger party. */
export const MOST_GUESTS = 50

export const MOST_PICKED_GUESTS = 20
