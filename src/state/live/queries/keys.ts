import type {LiveStreamFilters} from '@/lib/live/api/streaming/streams'

const ROOT = 'live-streams'

/** Reach every list of running, and of planned, lives. */
export const LIVE_LISTS = [ROOT, 'live']
export const SCHEDULE_LISTS = [ROOT, 'schedules']

const of =
  (what: string) =>
  (streamId = '') => [ROOT, what, streamId]

export const ACTIVE_STREAM_RQKEY = [ROOT, 'active']
export const FOLLOWING_LIVE_RQKEY = [ROOT, 'following']
export const MY_LAST_ENDED_RQKEY = ['my-streams', 'last-ended']
export const LIVE_STREAMS_RQKEY = (filters: LiveStreamFilters = {}) => [...LIVE_LISTS, filters]
export const SCHEDULED_STREAMS_RQKEY = (hostDid?: string) => [...SCHEDULE_LISTS, hostDid ?? null]
export const STREAM_RQKEY = of('stream')
export const VIEWER_COUNT_RQKEY = of('viewers')
export const CHAT_RQKEY = of('chat')
export const PINNED_RQKEY = of('pinned')
export const MODERATION_RQKEY = of('moderation')
export const BLOCKED_KEYWORDS_RQKEY = of('keywords')
export const MODERATORS_RQKEY = of('moderators')
export const GUESTS_RQKEY = of('guests')
export const GUEST_SETTINGS_RQKEY = of('guest-settings')
export const POLL_RQKEY = of('poll')
export const GOALS_RQKEY = (streamId = '') => ['live', 'goals', streamId]
