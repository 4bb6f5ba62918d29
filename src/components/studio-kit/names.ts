import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle, isInvalidHandle} from '@/lib/strings/handles'

/** Blanks, "@" and the signs that steer writing direction can stand before an id unseen. */
const DID = /^[\s@\u061c\u200b-\u200f\u202a-\u202e\u2060\u2066-\u2069\ufeff]*did:/i

const usable = (text: string) => (text && !DID.test(text) ? text : null)

/** What to call a person: the chosen name, else the handle. An account's id is no name. */
export function nameOf(displayName?: string | null, handle?: string | null): string | null {
  const chosen = displayName && usable(displayName) && usable(sanitizeDisplayName(displayName))
  if (chosen) return chosen
  if (!handle || !usable(handle) || isInvalidHandle(handle)) return null
  return usable(sanitizeDisplayName(displayHandle(handle, '')))
}

export const personName = (
  i18n: I18n,
  {displayName, handle}: {displayName?: string | null; handle?: string | null},
): string => nameOf(displayName, handle) ?? i18n._(msg`Somebody`)
