/** Photos that go with one message. */
export const MAX_ATTACHMENTS = 4

/** Typed at the head of the studio. */
export const LONGEST_STUDIO_QUESTION = 2000
