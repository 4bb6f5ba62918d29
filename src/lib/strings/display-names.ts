import {sanitizeHandle} from './handles'

/** Marks that would pass for a verification, with the selector that colours them. */
const CHECK_MARKS = /[\u2611\u2705\u2713\u2714]\uFE0F?/g
// biome-ignore lint/suspicious/noControlCharactersInRegex: names that hold them are what this is for
const UNSEEN = /[\u0000-\u001F\u007F-\u009F\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g
const BLANKS = /\s[\s\u200B]+/g

/** What the moderation of a profile says about its name. */
interface NameModeration {
  blur: boolean
}

/** A name that can't imitate a verification mark, nor reorder the text around it. */
export function sanitizeDisplayName(name: unknown, moderation?: NameModeration): string {
  if (moderation?.blur || typeof name !== 'string') return ''
  return name.replace(CHECK_MARKS, '').replace(UNSEEN, '').replace(BLANKS, ' ').trim()
}

interface Somebody {
  displayName?: string | null
  handle?: string | null
}

/** One name for a line or a sentence: a person's own where they have one, else the handle. */
export const nameOrHandle = (person: Somebody | null | undefined) =>
  sanitizeDisplayName(person?.displayName) || person?.handle || undefined

/** For lines that name somebody twice; the app's own road is `createSanitizedDisplayName`. */
export function combinedDisplayName({
  handle,
  displayName,
}: {
  handle?: string
  displayName?: string
}): string {
  if (!handle) return ''
  const name = sanitizeDisplayName(displayName)
  return name ? `${name} (@${handle})` : `@${handle}`
}

export function createSanitizedDisplayName(
  profile: {handle: string; displayName?: string},
  noAt = false,
  moderation?: NameModeration,
): string {
  return sanitizeDisplayName(profile.displayName)
    ? sanitizeDisplayName(profile.displayName, moderation)
    : sanitizeHandle(profile.handle, noAt ? '' : '@')
}
