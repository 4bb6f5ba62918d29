/** In milliseconds, where nothing else is said. */

export const SIG_LINE_BEAT_MS = 3000
export const SIG_LINE_SILENT_MS = 10_000
export const SIG_LINE_WAKE_PROBE_MS = 2500
export const SIG_LINE_FRONT_PROBE_MS = 4000
export const SIG_LINE_DIAL_GAP_MS = 2000
/** A dial that takes longer than the gap is looked at so often. */
export const SIG_LINE_RELOOK_MS = 250
export const SIG_LINE_DIAL_WATCH_MS = 10_000
export const SIG_LINE_KEEP_MS = 20_000
export const SIG_LINE_RATE_PAUSE_MS = 3000
export const SIG_LINE_NET_SETTLE_MS = 800
export const SIG_LINE_ANSWER_MS = 6000
/** States that wait to be shown; with more the board jumps to the newest. */
export const SIG_LINE_QUEUE_MAX = 6
/** Whoever talks too much is told so, and nothing else has to wait for it. */
export const SIG_LINE_RATE_SPARED = 'say'

/** Between two beats so long: the phone held the app's timers. */
export const HELD_MS = 7500
export const RESTART_MS = 3000
export const REDIAL_MS = [500, 1000, 2000, 4000, 8000]
