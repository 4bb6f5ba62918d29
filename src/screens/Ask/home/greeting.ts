/*
 * Picks a hello by the local hour of `now`, and adds the name only when `first` is not empty.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

type Translate = (message: MessageDescriptor) => string

/** A short hello for the hour. */
export function greetingOf(translate: Translate, first: string, now = new Date()): string {
  const hour = now.getHours()
  if (hour >= 5 && hour < 12) {
    return translate(first ? msg`Good morning, ${first}` : msg`Good morning`)
  }
  if (hour >= 12 && hour < 18) {
    return translate(first ? msg`Good afternoon, ${first}` : msg`Good afternoon`)
  }
  // From 18:00 to 4:59, so 3 at night is evening, too.
  return translate(first ? msg`Good evening, ${first}` : msg`Good evening`)
}
