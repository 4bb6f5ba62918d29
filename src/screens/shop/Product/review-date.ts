import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'

const MINUTE = 60_000

/** How long ago something was written. Each step rounds what the one before has rounded. */
export function formatReviewDate(
  date: string | undefined,
  translate: (message: MessageDescriptor) => string,
): string {
  const since = Date.now() - Date.parse(date ?? '')
  if (Number.isNaN(since)) return ''
  if (since < MINUTE) return translate(msg`Just now`)
  const mins = Math.round(since / MINUTE)
  if (mins < 60) {
    return translate(msg({message: plural(mins, {one: '# minute ago', other: '# minutes ago'})}))
  }
  const hours = Math.round(mins / 60)
  if (hours < 24) {
    return translate(msg({message: plural(hours, {one: '# hour ago', other: '# hours ago'})}))
  }
  const days = Math.round(hours / 24)
  if (days < 7) {
    return translate(msg({message: plural(days, {one: '# day ago', other: '# days ago'})}))
  }
  if (days < 30) {
    const weeks = Math.round(days / 7)
    return translate(msg({message: plural(weeks, {one: '# week ago', other: '# weeks ago'})}))
  }
  if (days < 365) {
    const months = Math.round(days / 30)
    return translate(msg({message: plural(months, {one: '# month ago', other: '# months ago'})}))
  }
  const years = Math.round(days / 365)
  return translate(msg({message: plural(years, {one: '# year ago', other: '# years ago'})}))
}
