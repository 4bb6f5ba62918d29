/** Photos that go with one message. */
export const MAX_ATTACHMENTS = 4
