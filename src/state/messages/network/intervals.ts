/** How often an open conversation asks for what is new. */
export const ACTIVE_POLL_INTERVAL = 4000
/** How often a list of conversations is read again while it is in front. */
export const MESSAGE_SCREEN_POLL_INTERVAL = 30_000
/** After a failure an open conversation is asked for again after this at the latest. */
export const LONGEST_PAUSE = 8000
/** A conversation that was left open for so long asks nothing more until its reader is back. */
export const INACTIVE_TIMEOUT = 300_000
