/** Files with subtitles of one video. */
export const MAX_CAPTIONS = 20

/** In bytes. */
export const MAX_CAPTION_SIZE = 20_000

/** So far ahead a post can be planned. */
export const PLANNED_DAYS_AHEAD = 365
