import type {MessageDescriptor} from '@lingui/core'
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import {MirvakApiError} from '../api/mirvak/client'
import {isCancelledError, isTokenError, kindOf} from './kinds'

/** What to tell people of an error whose own words are not for them; nothing for any other. */
function explain(error: unknown): MessageDescriptor | undefined {
  const raw = String(error)
  if (
    raw.includes('Do not have authorization to set preferences') &&
    raw.includes('app.zudi.actor.defs#personalDetailsPref')
  ) {
    return msg`You signed in with an app password, which can’t change this setting. Sign in with your main password.`
  }
  if (isTokenError(error)) {
    return msg`You signed in with an app password that doesn’t allow this. Sign in with your main password.`
  }
  switch (kindOf(error)) {
    case 'offline':
      return msg`We can’t reach the network. Check your connection and try again.`
    case 'trouble':
      return msg`The service is having trouble. Please try again in a moment.`
    case 'too-fast':
      return msg`That was a bit fast. Please wait a moment and try again.`
    case 'signed-out':
      return msg`You are signed out. Sign in and try again.`
  }
  // The own backend writes for people, the network's services for those who build on them.
  const isForPeople =
    error instanceof MirvakApiError ? hasWords(error.message) : !isMachineTalk(raw)
  if (!isForPeople) return NO_REASON_GIVEN
}

const NO_REASON_GIVEN = msg`That did not work. Please try again.`

/** What the own backend wrote for people when it refused something; null where it wrote nothing. */
export const backendWords = (error: unknown): string | null =>
  error instanceof MirvakApiError && error.status >= 400 && hasWords(error.message)
    ? error.message
    : null

/** A code or a name in one word is no text, nor is what stands for a refusal without one. */
const hasWords = (message: string) => /\S\s+\S/.test(message) && !NO_REASON.test(message)
const NO_REASON =
  /^(HTTP \d+|Request failed|Bad Request|Not Found|Internal Server Error|Bad Gateway|Service Unavailable|Gateway Timeout|Too Many Requests)$/i

/** Names in one word, paths, fields and tokens tell people nothing. */
const isMachineTalk = (raw: string) => {
  const text = raw.replace(/^(\w*Error: )+/, '')
  return (
    /^\w*[a-z][A-Z]\w*$|^Forbidden$|^Not Found$|^Bad Request$|\bHTTP \d+$/.test(text) ||
    /\b(XRPC|JSON|JWT|DID|[Tt]oken could not|[Pp]arams|undefined|null|property|blob|Authentication Required)\b|\bat .*:\d+/.test(
      text,
    )
  )
}

/**
 * The error as a short text for an error screen, a list's end or a toast. What was given up on purpose
 * has none.
 */
export function cleanError(error: unknown): string {
  if (!error || isCancelledError(error)) return ''
  const known = explain(error)
  return known ? i18n._(known) : String(error).replace(/^\w*Error: /, '')
}

/** The same, with words of the caller's own for an error that tells no reason. */
export function textOf(error: unknown, otherwise: string): string {
  const known = explain(error)
  return !error || known === NO_REASON_GIVEN ? otherwise : cleanError(error)
}

/** The same for views, which keep the error's own text apart from the one written for people. */
export function useCleanError() {
  const {_} = useLingui()
  return (error: unknown): {raw?: string; clean?: string} => {
    if (!error || isCancelledError(error)) return {}
    const raw = String(error)
    const known = explain(error)
    return known ? {raw, clean: _(known)} : {raw: raw.replace(/^Error: /, '')}
  }
}
