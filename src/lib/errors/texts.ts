import type {MessageDescriptor} from '@lingui/core'
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import {isNetworkError, isTokenError, isUpstreamError} from './kinds'

/** What to tell people of an error that is known; nothing for any other. */
function explain(raw: string): MessageDescriptor | undefined {
  if (isNetworkError(raw)) {
    return msg`We can't reach the network. Check your connection and try again.`
  }
  if (isUpstreamError(raw) || /\bHTTP 5\d\d$/.test(raw)) {
    return msg`The service is having trouble. Please try again in a little while.`
  }
  if (
    raw.includes('Do not have authorization to set preferences') &&
    raw.includes('app.zudi.actor.defs#personalDetailsPref')
  ) {
    return msg`You signed in with an app password, which can't change this setting. Sign in with your main password.`
  }
  if (isTokenError(raw)) {
    return msg`You signed in with an app password that doesn't allow this. Sign in with your main password.`
  }
  if (raw.includes('Rate Limit Exceeded') || /\bHTTP 429$/.test(raw)) {
    return msg`That was a bit fast. Please wait a moment and try again.`
  }
  // A service that refused without a word, or with words for those who build it.
  if (/\bHTTP \d+$/.test(raw) || isMachineTalk(raw))
    return msg`That did not work. Please try again.`
}

/** Names in one word, paths, fields and tokens tell people nothing. */
const isMachineTalk = (raw: string) => {
  const text = raw.replace(/^(\w*Error: )+/, '')
  return (
    /^\w*[a-z][A-Z]\w*$|^Forbidden$|^Unauthorized$|^Not Found$|^Bad Request$/.test(text) ||
    /\b(XRPC|JSON|JWT|DID|[Tt]oken could not|[Pp]arams|undefined|null|property)\b|Authentication Required|\bat .*:\d+/.test(
      text,
    )
  )
}

/** The error as a short text for an error screen, a list's end or a toast. */
export function cleanError(error: unknown): string {
  if (!error) return ''
  const raw = String(error)
  const known = explain(raw)
  return known ? i18n._(known) : raw.replace(/^\w*Error: /, '')
}

/** The same for views, which keep the error's own text apart from the one written for people. */
export function useCleanError() {
  const {_} = useLingui()
  return (error: unknown): {raw?: string; clean?: string} => {
    if (!error) return {}
    const raw = String(error)
    const known = explain(raw)
    return known ? {raw, clean: _(known)} : {raw: raw.replace(/^Error: /, '')}
  }
}
