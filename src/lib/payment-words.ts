import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {isNetworkError} from '@/lib/errors/kinds'

type Translate = (message: MessageDescriptor) => string

const textOf = (error: unknown): string =>
  (error instanceof Error ? error.message : typeof error === 'string' ? error : '').trim()

const isOffline = (error: unknown): boolean =>
  error instanceof MirvakApiError
    ? error.status === 0 && error.code !== 'ACCOUNT_SWITCH_ABORT'
    : isNetworkError(error)

/** What the backend says, and what that means for a buyer. */
const KNOWN: [phrase: string, words: MessageDescriptor][] = [
  ['book their own service', msg`This is your own service: others can book it.`],
  ['hold has expired', msg`The time was kept for you, but not this long. Please choose it again.`],
  ['hold not found', msg`The time is no longer kept for you. Please choose it again.`],
  ['already being processed', msg`This booking is on its way already.`],
]

/** Why a booking failed, in one line. */
export function bookingTroubleWords(translate: Translate, error: unknown): string {
  if (isOffline(error)) return translate(msg`You seem to be offline. Nothing was booked.`)
  const text = textOf(error)
  const known = KNOWN.find(([phrase]) => text.toLowerCase().includes(phrase))
  return known ? translate(known[1]) : text || translate(msg`That could not be booked.`)
}
