import {onLink} from '@/platform/links'

/**
 * Keeps the last link that comes while the app still starts: the phone tells of each but once. Gives what takes it,
 * when somebody is there to follow it.
 */
export function keepEarlyLink() {
  let kept: string | undefined
  const stop = onLink(link => {
    kept = link
  })
  return () => {
    stop()
    const link = kept
    kept = undefined
    return link
  }
}
