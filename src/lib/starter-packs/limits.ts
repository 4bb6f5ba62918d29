export const NAME = {graphemes: 50, bytes: 500}
export const DESCRIPTION = {graphemes: 300, bytes: 3000}

/** People in a pack: its owner counts. */
export const STARTER_PACK_MAX_SIZE = 150

export const MOST_FEEDS = 3
