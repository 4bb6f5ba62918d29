import {pause} from '@/base/pause'
import {WEB_HOST} from '@/lib/links/hosts'
import {openShareApp, type ShareApp} from '@/lib/links/share-apps'
import {postUriToRelativePath} from '@/lib/links/urls'
import {logger} from '@/logger'

/** The author sees the reply in its place before another app comes to the front. */
const PAUSE_MS = 800

/** Hands a link to a new reply to another app. `openLate` knows whether somebody still waits for that. */
export async function shareReply(
  uri: string,
  app: ShareApp,
  openLate: (open: () => void) => Promise<void>,
) {
  const link = `https://${WEB_HOST}${postUriToRelativePath(uri)}`
  await pause(PAUSE_MS)
  await openLate(() => {
    openShareApp(app, link).catch(error => logger.error('reply: not shared', {safeMessage: error}))
  })
}
