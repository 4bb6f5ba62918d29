import {text} from '@/atproto/lexicon/read'
import {simpleAreDatesEqual} from '@/lib/strings/dates'
import {device} from '@/storage'

const PATH = ['lastNuxDialog']

/**
 * One notice dialog a day is enough: the next one waits until the phone's midnight. For notices that open
 * as dialogs by themselves; the app has none. So are `unsnooze` and `isSnoozed`.
 */
export const snooze = () => device.set(PATH, new Date().toISOString())

export const unsnooze = () => device.remove(PATH)

export function isSnoozed(): boolean {
  const last = device.get(PATH, text)
  return !!last && simpleAreDatesEqual(new Date(last), new Date())
}
