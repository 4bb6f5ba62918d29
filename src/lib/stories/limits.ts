/** How long a picture stays whose author doesn't say. */
export const PICTURE_SECONDS = 5

/** The longest video, in seconds. */
export const MAX_VIDEO_DURATION_S = 60

export const LONGEST_CAPTION = 300

export const LONGEST_REPLY = 300

export const MOST_REPLY_PICTURES = 4

/** A story that could not be sent by then is late: its author decides. */
export const SENT_WITHIN_MS = 24 * 3600_000
