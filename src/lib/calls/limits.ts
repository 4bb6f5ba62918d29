/** A caller gives up when nobody has answered by then. */
export const NO_ANSWER_MS = 45_000

/** Longer than any caller waits: nobody is there any more who could end it. */
export const RINGS_MS = 60_000

/** A call that was answered, and has no line by then, has failed. */
export const HANDSHAKE_MS = 20_000

/** A line that broke is mended so often, then the call ends. */
export const MOST_RESTARTS = 5
