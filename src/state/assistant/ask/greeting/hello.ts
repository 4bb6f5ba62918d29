import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {upperFirst} from '@/lib/strings/text'

type Translate = (message: MessageDescriptor) => string
type Part = 'morning' | 'afternoon' | 'evening'

/** A short hello, shared by all who greet. */
function helloOf(translate: Translate, part: Part, first: string): string {
  switch (part) {
    case 'morning':
      return translate(first ? msg`Good morning, ${first}` : msg`Good morning`)
    case 'afternoon':
      return translate(first ? msg`Good afternoon, ${first}` : msg`Good afternoon`)
    case 'evening':
      return translate(first ? msg`Good evening, ${first}` : msg`Good evening`)
  }
}

/** The Ask screen's hello. Before five it is still the evening before. */
export function greetingOf(translate: Translate, first: string, now = new Date()): string {
  const hour = now.getHours()
  const part =
    hour >= 5 && hour < 12 ? 'morning' : hour >= 12 && hour < 18 ? 'afternoon' : 'evening'
  return helloOf(translate, part, first)
}

export const partOf = (now: Date): Part => {
  const hour = now.getHours()
  if (hour < 12) return 'morning'
  return hour < 18 ? 'afternoon' : 'evening'
}

const OFFERS: Record<
  Part,
  [named: (first: string) => MessageDescriptor, plain: MessageDescriptor]
> = {
  morning: [
    first => msg`Good morning, ${first}. What shall we begin with?`,
    msg`Good morning. What shall we begin with?`,
  ],
  afternoon: [
    first => msg`Good afternoon, ${first}. What can I do for you?`,
    msg`Good afternoon. What can I do for you?`,
  ],
  evening: [
    first => msg`Good evening, ${first}. Anything I can take off your hands?`,
    msg`Good evening. Anything I can take off your hands?`,
  ],
}

/** What stands there until the assistant has written a line of its own. */
export function greetingFallbackOf(
  translate: Translate,
  name: string,
  now: Date,
  [first]: readonly string[],
  locale?: string,
): string {
  const [named = ''] = name.trim().split(/\s+/)
  const part = partOf(now)
  if (first) {
    const hello = helloOf(translate, part, named)
    const waiting = upperFirst(first, locale)
    return translate(msg`${hello}. ${waiting}.`)
  }
  const [withName, plain] = OFFERS[part]
  return translate(named ? withName(named) : plain)
}
