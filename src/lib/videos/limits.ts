/**
 * Shared bounds for playlist names and video files.
 */
export const LONGEST_PLAYLIST_NAME = 100

/**
 * That is 180,000, three minutes in milliseconds.
 */
export const VIDEO_MAX_DURATION_MS = 3 * 60 * 1000

/** In bytes. */
export const VIDEO_MAX_SIZE = 100_000_000

export const SUPPORTED_MIME_TYPES = [
  'video/mp4',
  'video/mpeg',
  'video/webm',
  'video/quicktime',
  'image/gif',
]
