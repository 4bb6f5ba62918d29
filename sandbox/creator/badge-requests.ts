/*
 * Makes the list of badge requests for a world from two sources. Requests written by hand come
 * first, then a pending one for each remaining account that has no status and is not on the quiet
 * list. Ids, links and times are given only after both are joined, so a request's place in the
 * list decides all three.
 */
import type {BadgeRequest, VerificationRequestStatus} from '@/lib/people/api/badges'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

export interface StoredRequest extends BadgeRequest {
  id: string
  did: string
  status: VerificationRequestStatus
  reason: string
  created_at: string
}

const HOUR = 3600_000

/**
 * A tuple whose `reason` may be left out; it then becomes an empty text when the list is built.
 */
type Seed = [
  by: string,
  status: VerificationRequestStatus,
  badge: string,
  category: string,
  text: string,
  reason?: string,
]

const SEEDS: Seed[] = [
  [
    ...(['omar', 'pending', 'business', 'Education'] as const),
    'A bookshop by the port, registered since 1987.',
  ],
  [
    ...(['amina', 'under_review', 'business', 'Art & Design'] as const),
    'My workshop is registered in Rabat, and somebody sells copies of my bowls under my name.',
  ],
  [
    ...(['fatima', 'under_review', 'business', 'Beauty & Fashion'] as const),
    'تعاونيتنا مسجلة منذ 2011 وتضم أربعين امرأة.',
  ],
  [
    ...(['salma', 'approved', 'creator', 'Art & Design'] as const),
    'Un tapis à la fois, raconté chaque semaine depuis six ans.',
  ],
  [
    ...(['darnaji', 'approved', 'business', 'Food & Cooking'] as const),
    'The restaurant that people look for when they look for us.',
  ],
  [
    ...(['lea', 'rejected', 'notable', 'Lifestyle'] as const),
    'People in my street know me.',
    'There is nothing written about you elsewhere yet. The badge for creators may suit you better.',
  ],
  [
    ...(['tom', 'rejected', 'government', 'News & Politics'] as const),
    'I once voted.',
    'This badge needs an office.',
  ],
]

const WORDS: [category: string, text: string][] = [
  [
    'Photography',
    'My pictures are used without my name. The badge would help people find the real ones.',
  ],
  ['Music', 'Trois disques, deux tournées, et un homonyme qui vend des billets.'],
  ['Travel', 'أكتب عن الطرق الصغيرة منذ عشر سنوات، وكتابي في المكتبات.'],
  ['Food & Cooking', 'I run a small kitchen and get mistaken for a large one.'],
]

/** Have not asked yet. */
const QUIET = ['youssef', 'karim', 'houda', 'hugo', 'nadia'].map(didOf)

/** Requests for badges, the newest first. */
export const badgeRequestsOf = perWorld((world: World): StoredRequest[] => {
  const told = SEEDS.map(([by, status, badge_type, category, text, reason = '']) => ({
    did: didOf(by),
    status,
    badge_type,
    category,
    text,
    reason,
  }))
  // Keeps those with a request written by hand from getting a second one, and the quiet ones from
  // getting any.
  const known = new Set([...QUIET, ...told.map(({did}) => did)])
  const others = world.accounts.all().filter(({did, status}) => !status && !known.has(did))
  const waiting = others.map(({did}, at) => {
    const [category, text] = WORDS[at % WORDS.length]
    // Texts go round by four and badges by three, so a pair comes back only after twelve accounts:
    // number 4 has the first text again, but with "verified".
    const badge_type = ['creator', 'verified', 'notable'][at % 3]
    return {did, status: 'pending' as const, badge_type, category, text, reason: ''}
  })
  // Age grows with the place, which keeps the newest first. The first is 7 hours old; the seven by
  // hand end at 49 hours, so the first waiting one is `badge-8`, 56 hours old.
  return [...told, ...waiting].map((request, at) => ({
    ...request,
    id: `badge-${at + 1}`,
    link: `https://news.example.com/people/${at + 1}`,
    created_at: new Date(Date.now() - (at + 1) * 7 * HOUR).toISOString(),
  }))
})
