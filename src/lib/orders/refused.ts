/** Stands as the note of an order, or as the reason of a cancelled booking, that its seller refused. */
export const REFUSED_REASON = 'Refused by the seller'
