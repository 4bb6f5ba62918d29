/*
 * Sums up a notification preference in one phrase. The audience picks a set of three messages, and
 * the list and push switches pick one of the three. Whole phrases are kept, not joined pieces, so
 * each can be translated in its own word order.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Preference} from '@/state/notifications/queries/settings'

/**
 * The order matters, since settingPreview unpacks the messages by position.
 */
type Texts = [both: MessageDescriptor, list: MessageDescriptor, push: MessageDescriptor]

const ANY: Texts = [msg`In the app and as a push`, msg`In the app`, msg`As a push`]
const FROM_ALL: Texts = [
  msg`In the app and as a push, from everybody`,
  msg`In the app, from everybody`,
  msg`As a push, from everybody`,
]
const FROM_FOLLOWS: Texts = [
  msg`In the app and as a push, from people you follow`,
  msg`In the app, from people you follow`,
  msg`As a push, from people you follow`,
]

/** What a kind is set to, in a few words; nothing before it is known. */
export function settingPreview(
  translate: (message: MessageDescriptor) => string,
  preference: Preference | undefined,
): string | undefined {
  if (!preference) return
  const {include, list, push} = preference
  const texts =
    include === undefined
      ? ANY
      : include === 'all'
        ? FROM_ALL
        : include === 'follows'
          ? FROM_FOLLOWS
          : undefined
  // An audience that is not known leaves all three undefined, so the result is "Off" even with
  // both switches on.
  const [both, inList, asPush] = texts ?? []
  const text = list && push ? both : list ? inList : push && asPush
  return translate(text || msg`Off`)
}
