/** The first element of every key of the creator's tools. */
export const CREATOR_QUERY_KEYS = {
  scheduledPosts: 'creator-scheduled-posts',
  contentCalendar: 'creator-calendar',
  channelDetail: 'creator-channel',
  channelMessages: 'creator-channel-messages',
  myChannels: 'creator-my-channels',
  subscribedChannels: 'creator-subscribed-channels',
  pinnedPosts: 'creator-pinned-posts',
  publicMilestones: 'creator-public-milestones',
  myMilestones: 'creator-my-milestones',
  verificationBadge: 'creator-badge',
  badgeBatch: 'creator-badges',
  verificationStatus: 'creator-badge-status',
  adminVerificationRequests: 'creator-badge-requests',
} as const

/** So many rows of a list come at a time. */
export const PAGE = 30
