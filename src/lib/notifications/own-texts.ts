/*
 * Turns the backend's own notifications into short texts: jobs, order states, amounts, ages and
 * scores. Payload values are unchecked, so textIn reduces them to a usable string or undefined,
 * and getJobDisplay and amountIn build on that and leave out what is missing. Wording goes through
 * the caller's translate function, while dates older than a week are written by the shared i18n
 * object.
 */
import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {writePrice} from '@/lib/currency/currency'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import {GOODS_LABELS} from '@/lib/shop/market/order-status'
import {dateDiff, formatDateDiff} from '@/lib/strings/time-ago'
import {isDuty} from '@/lib/team/duty'

export type Translate = (message: MessageDescriptor) => string
type Payload = NonNullable<MirvakNotification['payload']>

/** A text of the payload, which others wrote; numbers count as what they look like. */
export function textIn(payload: Payload | undefined, name: string): string | undefined {
  const value = payload?.[name]
  // Handled before the strings, so 0 becomes "0" and isn't dropped as falsy. A string of nothing
  // but spaces does count as missing.
  if (typeof value === 'number') return String(value)
  return (typeof value === 'string' && value.trim()) || undefined
}

/** Whether a type is of a family: "order.created" and "order_created" are both of "order". */
export const isOf = (type: string, ...families: string[]) =>
  families.some(family => type.startsWith(`${family}.`) || type.startsWith(`${family}_`))

/** What a type says after its family: "created". */
export const detailOf = (type: string) => type.slice(type.search(/[._]/) + 1)

export function orderStatusLabel(status: string, translate: Translate): string | null {
  // Own keys alone count: a status such as "constructor" would otherwise find an inherited member
  // instead of a label.
  if (!Object.hasOwn(GOODS_LABELS, status)) return null
  return translate(GOODS_LABELS[status as keyof typeof GOODS_LABELS])
}

const JOBS = {
  delivery: msg`A delivery for you`,
  packing: msg`Something to pack`,
  cash_collection: msg`Cash to collect`,
  prep: msg`Something to prepare`,
}

/** What there is to do. */
export const jobTitle = (duty: unknown, translate: Translate) =>
  translate(isDuty(duty) ? JOBS[duty] : msg`A new job for you`)

export function getJobDisplay({type, payload}: MirvakNotification, translate: Translate) {
  const number = textIn(payload, 'order_number')
  if (type === 'job.cancelled') {
    const body = number
      ? msg`You have nothing more to do for order ${number}.`
      : msg`You have nothing more to do for this order.`
    return {title: translate(msg`Job cancelled`), body: translate(body)}
  }
  const title = jobTitle(payload?.duty, translate)
  // Only a real `true` brings up the cash; the string "true" doesn't.
  const amount = payload?.is_cod === true ? amountIn(payload) : undefined
  // Number and amount can each be missing. With neither, this stays undefined and the body is
  // returned as null.
  const body =
    number && amount
      ? msg`Order ${number}, ${amount} in cash`
      : number
        ? msg`Order ${number}`
        : amount && msg`${amount} in cash`
  return {title, body: body ? translate(body) : null}
}

export function amountIn(payload: Payload | undefined): string | undefined {
  const total = textIn(payload, 'total')
  const currency = textIn(payload, 'currency')
  // The total is still text here, so "0" passes as an amount, while "12,50" becomes NaN and gives
  // none.
  if (!total || !currency || !Number.isFinite(Number(total))) return
  return writePrice(Number(total), currency)
}

const DAY = {day: 'numeric', month: 'numeric', year: 'numeric'} as const

/** How long ago, in as few letters as can be; the date after a week. */
export function timeAgo(time: string, translate: Translate, now = Date.now()): string {
  const at = Date.parse(time)
  if (Number.isNaN(at)) return ''
  // A time ahead of this clock counts as 0 seconds, so no age is negative.
  const seconds = Math.max(0, Math.floor((now - at) / 1000))
  if (seconds < 60) {
    return translate(msg({message: `${seconds}s`, comment: 'Seconds, in as few letters as can be'}))
  }
  if (seconds >= 7 * 24 * 3600) return i18n.date(new Date(at), DAY)
  // The formatter gets an object with nothing but `_`, which routes its wording through the
  // caller's translate.
  return formatDateDiff({diff: dateDiff(at, now), format: 'short', i18n: {_: translate}})
}

export function scoreLine(payload: Payload | undefined): string | null {
  const {myScore, theirScore} = payload ?? {}
  // Comparing with == null catches null and undefined but keeps a score of 0, so 0 and 3 give "0 -
  // 3".
  return myScore == null || theirScore == null ? null : `${myScore} - ${theirScore}`
}
