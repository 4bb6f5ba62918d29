const SECOND = 1000
const MINUTE = 60 * SECOND

/** How long an answer counts as fresh, in milliseconds. */
export const STALE = {
  SECONDS: {FIFTEEN: 15 * SECOND, THIRTY: 30 * SECOND},
  MINUTES: {ONE: MINUTE, THREE: 3 * MINUTE, FIVE: 5 * MINUTE, THIRTY: 30 * MINUTE},
  HOURS: {ONE: 60 * MINUTE},
  INFINITY: Number.POSITIVE_INFINITY,
  FEED: 5 * MINUTE,
}

/** Answers under a key that begins with this are kept on the phone, whoever is signed in. */
export const PERSISTED_QUERY_ROOT = 'PERSISTED'

/** For answers that are never dropped for want of a reader. */
export const PERSISTED_QUERY_GCTIME = Number.POSITIVE_INFINITY

/** First element of the keys of the network chat's conversation list, which a block changes. */
export const CONVO_LIST_ROOT = 'convo-list'

/** First element of the keys of the threads that are shown as comments. */
export const COMMENTS_THREAD_ROOT = 'comments-dialog-thread'
