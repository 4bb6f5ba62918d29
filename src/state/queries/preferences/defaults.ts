/*
 * Gives the values that hold where an account has stored none, and the complete form of
 * preferences that readers get. The view defaults lie under the stored values when an account is
 * loaded, and a guest gets them unchanged as part of one ready object.
 */
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/atproto/moderation/guest-labels'
import type {Preferences} from '@/atproto/preferences/read'

/**
 * `FeedViewPreferences` is derived from this object, so a setting without a default here is not
 * part of the type.
 */
export const DEFAULT_HOME_FEED_PREFS = {
  hideReplies: false,
  hideRepliesByUnfollowed: true,
  hideRepliesByLikeCount: 0,
  hideReposts: false,
  hideQuotePosts: false,
  lab_mergeFeedEnabled: false,
}

export const DEFAULT_THREAD_VIEW_PREFS = {sort: 'hotness', lab_treeViewEnabled: false}

export type FeedViewPreferences = typeof DEFAULT_HOME_FEED_PREFS
export type ThreadViewPreferences = Preferences['threadViewPrefs'] &
  typeof DEFAULT_THREAD_VIEW_PREFS

/** The account's preferences as the app reads them: complete, with the feeds that everybody has. */
export interface UsePreferencesQueryResponse
  extends Omit<Preferences, 'feedViewPrefs' | 'threadViewPrefs'> {
  /** Of the home feed. */
  feedViewPrefs: FeedViewPreferences
  threadViewPrefs: ThreadViewPreferences
  /** Whole years. */
  userAge: number | undefined
}

/**
 * Guests get this very object without a request. `userAge` is written out and not reckoned from
 * `birthDate`, so it does not grow with time.
 */
export const DEFAULT_LOGGED_OUT_PREFERENCES: UsePreferencesQueryResponse = {
  birthDate: new Date('2022-11-17'),
  userAge: 13,
  moderationPrefs: {
    adultContentEnabled: false,
    labels: DEFAULT_LOGGED_OUT_LABEL_PREFERENCES,
    labelers: [],
    mutedWords: [],
    hiddenPosts: [],
  },
  feedViewPrefs: DEFAULT_HOME_FEED_PREFS,
  threadViewPrefs: DEFAULT_THREAD_VIEW_PREFS,
  savedFeeds: [],
  interests: {tags: []},
  zudiAppState: {queuedNudges: [], activeProgressGuide: undefined, nuxs: []},
  postInteractionSettings: {threadgateAllowRules: undefined, postgateEmbeddingRules: []},
  verificationPrefs: {hideBadges: false},
  liveEventPreferences: {hideAllFeeds: false, hiddenFeedIds: []},
}
