import type {AnyMessageView} from '@/atproto/lexicon/chat'
import {localDateString} from './times'
import {getMirvakExtensions} from './view'

const RUN_MS = 5 * 60_000

/** The event that a group tells of in a message. */
export const isSystemMessage = (message: object): boolean =>
  getMirvakExtensions(message)?.originalEmbed?.type === 'system'

/** A message that its author took back. */
export const isDeletedMessage = (message: AnyMessageView): boolean =>
  message.$type === 'chat.zudi.convo.defs#deletedMessageView' ||
  !!getMirvakExtensions(message)?.deletedAt

/** Somebody's words, or what they carry. */
export const isSpoken = (message: AnyMessageView | null): message is AnyMessageView =>
  !!message && !isDeletedMessage(message) && !isSystemMessage(message)

const isSameDay = (one: AnyMessageView, other: AnyMessageView): boolean =>
  localDateString(new Date(one.sentAt)) === localDateString(new Date(other.sentAt))

/** Messages that somebody wrote in one go stand together. */
export function joins(earlier: AnyMessageView | null, later: AnyMessageView | null): boolean {
  if (!isSpoken(earlier) || !isSpoken(later) || earlier.sender.did !== later.sender.did)
    return false
  const between = Math.abs(Date.parse(later.sentAt) - Date.parse(earlier.sentAt))
  return between < RUN_MS && isSameDay(earlier, later)
}

/** The first of a day has the date above it. */
export const startsDay = (message: AnyMessageView, before: AnyMessageView | null): boolean =>
  !before || !isSameDay(before, message)
