import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {VerificationStatus} from '@/lib/people/api/badges'
import type {BadgeType} from './badge-kinds'

interface BadgeWords {
  type: BadgeType
  label: MessageDescriptor
  description: MessageDescriptor
}

export const VERIFICATION_BADGE_TYPES: readonly BadgeWords[] = [
  {
    type: 'verified',
    label: msg({message: 'Verified', context: 'A badge'}),
    description: msg`For notable public figures and brands`,
  },
  {
    type: 'creator',
    label: msg({message: 'Creator', context: 'A badge'}),
    description: msg`For active content creators`,
  },
  {
    type: 'business',
    label: msg({message: 'Business', context: 'A badge'}),
    description: msg`For registered businesses`,
  },
  {
    type: 'government',
    label: msg({message: 'Government', context: 'A badge'}),
    description: msg`For government officials & agencies`,
  },
  {
    type: 'notable',
    label: msg({message: 'Notable', context: 'A badge'}),
    description: msg`For notable individuals`,
  },
]

interface CategoryGroup {
  label: MessageDescriptor
  /** As the backend knows them, with what they are called. */
  categories: readonly (readonly [name: string, label: MessageDescriptor])[]
}

/** What somebody's account is about. */
export const VERIFICATION_CATEGORIES: readonly CategoryGroup[] = [
  {
    label: msg`Creative`,
    categories: [
      ['Art & Design', msg`Art & Design`],
      ['Photography', msg`Photography`],
      ['Music', msg`Music`],
    ],
  },
  {
    label: msg`Entertainment`,
    categories: [
      ['Comedy & Entertainment', msg`Comedy & Entertainment`],
      ['Gaming', msg`Gaming`],
      ['Lifestyle', msg`Lifestyle`],
    ],
  },
  {
    label: msg`Knowledge`,
    categories: [
      ['Education', msg`Education`],
      ['Science & Technology', msg`Science & Technology`],
      ['News & Politics', msg`News & Politics`],
    ],
  },
  {
    label: msg`Wellness & Style`,
    categories: [
      ['Beauty & Fashion', msg`Beauty & Fashion`],
      ['Health & Fitness', msg`Health & Fitness`],
      ['Food & Cooking', msg`Food & Cooking`],
    ],
  },
  {
    label: msg`Travel & Sports`,
    categories: [
      ['Travel', msg`Travel`],
      ['Sports', msg`Sports`],
    ],
  },
  {label: msg`Other`, categories: [['Other', msg`Other`]]},
]

const CATEGORIES = new Map(VERIFICATION_CATEGORIES.flatMap(({categories}) => categories))

type Translate = (words: MessageDescriptor) => string

/** A type or a category that is new there is shown as it came. */
export const badgeName = (type: string, translate: Translate) => {
  const known = VERIFICATION_BADGE_TYPES.find(badge => badge.type === type)
  return known ? translate(known.label) : type
}
export const categoryName = (category: string, translate: Translate) => {
  const label = CATEGORIES.get(category)
  return label ? translate(label) : category
}

/** Somebody who waits, or who has the badge, asks for none. */
export const mayAsk = ({status}: Pick<VerificationStatus, 'status'>) =>
  !status || status === 'rejected'
