import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {IS_MIRVAK_V1} from '@/env/scope'

type Translate = (message: MessageDescriptor) => string

export interface BusinessAnswer {
  answer: 'stay' | 'shop' | 'food' | 'services' | 'exploring'
  title: string
  note?: string
}

/** The kinds of business that can be started in the main edition. */
export const v1BusinessKinds = (_: Translate) => [
  {kind: 'services' as const, title: _(msg`I offer services`)},
  {kind: 'shop' as const, title: _(msg`I sell products`)},
]

/**
 * The same as choices of the assistant's set-up. For a set-up that offers kinds to choose from; the app's
 * own hears them in people's words.
 */
export const v1SetupKinds = (_: Translate) => v1BusinessKinds(_).map(({title}) => title)

const everyAnswer = (_: Translate): BusinessAnswer[] => [
  {answer: 'shop', title: _(msg`I sell products`), note: _(msg`A shop, a workshop, a studio`)},
  {answer: 'food', title: _(msg`I cook for others`), note: _(msg`A restaurant, a café, a kitchen`)},
  {answer: 'stay', title: _(msg`I host guests`), note: _(msg`A riad, a hotel, a room`)},
  {answer: 'services', title: _(msg`I offer services`), note: _(msg`Lessons, repairs, care`)},
  {answer: 'exploring', title: _(msg`I’m only looking around`)},
]

export const businessAnswers = (_: Translate): BusinessAnswer[] =>
  IS_MIRVAK_V1 ? v1BusinessKinds(_).map(({kind, title}) => ({answer: kind, title})) : everyAnswer(_)
