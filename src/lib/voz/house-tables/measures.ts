/** Every phone has the same tables in the same stretch of time. */
export const HOUSE_WINDOW_MS = 600_000
export const HOUSE_WINDOWS_PER_HOUR = 6
export const HOUSE_TABLES_MAX = 3
export const HOUSE_TABLE_TITLES = 18
export const HOUSE_LEVELS: readonly number[] = [0, 1, 2]

/** When a match is far enough on to be taken over: shares of the pieces, and counts. */
export const HOUSE_GATES = {gone: 0.5, out: 3, dead: 2}
export const HOUSE_PLAY = {more: 8, limit: 100, span: 16}
export const HOUSE_PLAY_LEVEL = 1
export const HOUSE_TRIES = 3
export const HOUSE_STEPS_MAX = 400
/** The play pauses every so many steps. */
export const HOUSE_YIELD_EVERY = 48

export const HOUSE_SLICE_MS = 8
/** Between two slices, as long as nobody waits for a table: a press gets its frame. */
export const HOUSE_PAUSE_MS = 24
export const HOUSE_WARM_DELAY_MS = 1500
export const HOUSE_RUNNING_MAX = 6
export const HOUSE_DONE_MAX = 12
