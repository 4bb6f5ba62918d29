import {insertMentionAt} from '@/state/composer/mentions'

/** A mention that was just picked, and may still be lost to the keyboard's correction. */
export interface PendingMention {
  handle: string
  cursor: number
  expiresAt: number
}

/** Puts the mention back where a change has swallowed it. */
export function restoreMention(text: string, pending: PendingMention | undefined, now: number) {
  if (!pending || now > pending.expiresAt) return text
  const {handle, cursor} = pending
  const half = handle.slice(0, Math.max(1, Math.floor(handle.length / 2)))
  if (text.includes(`@${half}`)) return text
  return insertMentionAt(text, Math.min(cursor, text.length), handle)
}
