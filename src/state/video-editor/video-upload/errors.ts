import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'

/** The service of films refused one. */
export class ServerError extends Error {
  override name = 'ServerError'
}

/** This account may send no film now, or nobody can tell. */
export class UploadLimitError extends Error {
  override name = 'UploadLimitError'
}

export class VideoTooLargeError extends Error {
  override name = 'VideoTooLargeError'
}

const tooLarge = msg`That video is too big. It can be up to 100 MB.`

/** What the service says in fixed words, in the reader's own. */
const KNOWN = {
  'User is not allowed to upload videos': msg`This account isn’t allowed to post videos.`,
  'Uploading is disabled at the moment': msg`Videos can’t be posted for now. Please try again later.`,
  "Failed to get user's upload stats": msg`The video service can’t check your account right now. Please try again later.`,
  'User has exceeded daily upload bytes limit': msg`You have reached today’s limit for the size of videos.`,
  'User has exceeded daily upload videos limit': msg`You have reached today’s limit for the number of videos.`,
  'Account is not old enough to upload videos': msg`This account is too new to post videos.`,
  'file size (100000001 bytes) is larger than the maximum allowed size (100000000 bytes)': tooLarge,
}

/** Why a film did not go up; nothing when it was given up on purpose. */
export function getUploadErrorMessage(error: unknown): string | null {
  if (isCancelledError(error)) return null
  logger.error('Error uploading video', {safeMessage: error})
  if (!(error instanceof ServerError || error instanceof UploadLimitError)) {
    return i18n._(msg`The video could not be sent.`)
  }
  const {message} = error
  const known = Object.hasOwn(KNOWN, message) ? KNOWN[message as keyof typeof KNOWN] : undefined
  return known ? i18n._(known) : message
}

/** Why a film could not be made smaller. */
export function getCompressErrorMessage(error: unknown): string | null {
  if (isCancelledError(error)) return null
  if (error instanceof VideoTooLargeError) return i18n._(tooLarge)
  logger.error('Error compressing video', {safeMessage: error})
  return i18n._(msg`The video could not be prepared.`)
}
