import {WEB_HOST} from '@/lib/links/hosts'
import {openShareApp, type ShareApp} from '@/lib/links/share-apps'
import {postUriToRelativePath} from '@/lib/links/urls'
import {logger} from '@/logger'

/** The author sees the reply in its place before another app comes to the front. */
const PAUSE_MS = 800

/** Hands a link to a new reply to another app. */
export function shareReply(uri: string, app: ShareApp) {
  const link = `https://${WEB_HOST}${postUriToRelativePath(uri)}`
  setTimeout(() => {
    openShareApp(app, link).catch(error => logger.error('reply: not shared', {safeMessage: error}))
  }, PAUSE_MS)
}
