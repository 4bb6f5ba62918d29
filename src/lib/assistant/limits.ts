/** Photos that go with one message. */
export const MAX_ATTACHMENTS = 4

/** Photos of one thing, from which its listing is written. */
export const MOST_LISTING_PHOTOS = 3

/** Photos with which a shop begins. */
export const MOST_SETUP_PHOTOS = 6

/** Typed at the head of the studio. */
export const LONGEST_STUDIO_QUESTION = 2000
