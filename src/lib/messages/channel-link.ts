import {WEB_HOST} from '@/lib/links/hosts'

/** Whoever opens it can join the channel. */
export const channelLink = (channelId: string) =>
  `https://${WEB_HOST}/channel/${encodeURIComponent(channelId)}`
