import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {upperFirst} from '@/lib/strings/text'

const STATUS: Record<string, MessageDescriptor> = {
  proposed: msg`Proposed`,
  done: msg({message: 'Done', comment: 'What became of a change of the assistant'}),
  scheduled_revert: msg`Will be undone`,
  reverted: msg`Undone`,
  undone: msg`Undone`,
  failed: msg`Did not work`,
}

/** What became of a change. */
export function useStatusWords() {
  const {t} = useLingui()
  return (status: string) => (Object.hasOwn(STATUS, status) ? t(STATUS[status]!) : status)
}

/** Month and day. Empty when it is no date. */
export function shortDate(i18n: I18n, text: string): string {
  const date = new Date(text)
  return Number.isNaN(date.getTime()) ? '' : i18n.date(date, {month: 'short', day: 'numeric'})
}

/** The name of a fact as a title. */
export function keyWords(mkey: string): string {
  return upperFirst(mkey.replace(/[_-]+/g, ' ').trim())
}
