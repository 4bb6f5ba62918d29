import type {Profile} from '@/atproto/lexicon/actor'
import type {Account} from '../accounts'
import {accountFor} from '../people'
import type {Draft, Picture} from '../posts/draft'
import type {World} from '../world'
import {seedPosts} from './posts'

const DAY = 24 * 3600_000

interface Strange {
  name: string
  profile: Partial<Profile>
  handle?: string
  /** Days since the account was made. */
  since?: number
  /** Followers outside of this small world. */
  crowd?: number
  /** What the account labels others with. */
  labels?: string[]
}

const LINKS = `Everything I do:
https://example.com/a/very/long/address/that/no/line/could/hold?and=then&some=more
example.org, mail.example and https://موقع.example/صفحة
@hugo.zudi.test #links`

/** People as they can be met, and whom no design thought of. Nobody follows them. */
const people = (pack: {uri: string; cid: string} | undefined): Strange[] => [
  {name: 'quiet', profile: {}},
  {name: 'lost', handle: 'handle.invalid', profile: {displayName: 'Somebody Lost'}},
  {
    name: 'endless',
    profile: {displayName: 'Hubert Wolfeschlegelsteinhausenbergerdorffwelchevoralternwaren'},
  },
  {name: 'linker', profile: {displayName: 'All My Links', description: LINKS}},
  {name: 'famous', crowd: 5_000_000, profile: {displayName: 'مشهور جدًا', description: 'أهلًا.'}},
  {name: 'scribe', profile: {displayName: 'Scribe', description: 'Words first, pictures later.'}},
  {
    name: 'umbrella',
    labels: ['spam'],
    profile: {displayName: 'Umbrella Watch', description: 'We mark whoever promises rain.'},
  },
  {
    name: 'adam',
    since: 6,
    profile: {displayName: 'Adam Chraibi', description: 'New here.', joinedViaStarterPack: pack},
  },
]

export function seedStrangePeople(world: World, packUri = ''): Record<string, Account> {
  const found = world.repos.get(packUri)
  const accounts: Record<string, Account> = {}
  for (const one of people(found && {uri: found.uri, cid: found.cid})) {
    const {name, handle, since = 400, crowd, labels, profile} = one
    const joined = new Date(Date.now() - since * DAY)
    const createdAt = joined.toISOString()
    const person = {name, handle, displayName: '', about: '', town: '', banner: ''}
    const account = world.accounts.add(accountFor({...person, host: 'network'}, createdAt))
    accounts[name] = account
    const $type = 'app.zudi.actor.profile'
    world.repos.put(account.did, $type, 'self', {$type, ...profile, createdAt}, joined)
    if (labels) {
      const service = {
        $type: 'app.zudi.labeler.service',
        policies: {labelValues: labels},
        createdAt,
      }
      world.repos.put(account.did, service.$type, 'self', service, joined)
    }
    if (crowd) world.network.crowds.set(account.did, crowd)
  }
  seedPosts(world, scribblings())
  return accounts
}

/**
 * Sixty posts of words alone, before the first that has a picture. Those that are most liked have none
 * either, so that who searches for "scribbled" finds nothing to look at on the first page.
 */
const scribblings = (): Draft[] => [
  ...Array.from({length: 66}, (_, index) => ({
    by: 'scribe',
    ago: 24 * 120 + index * 5,
    text: `Page ${66 - index}, scribbled at night. One more, and then a picture.`,
    ...(index < 40 && {liked: 90 - index}),
    ...(index >= 60 && {images: [['mountains dawn', 'Mountains at dawn'] as Picture]}),
  })),
  // The demo account has blocked one of them and muted the other.
  ...['deals', 'brahim'].map((by, index) => ({
    by,
    ago: 24 * 118 + index,
    text: 'Scribbled prices, for today only.',
    liked: 120,
    images: [['bowl sand', 'A bowl with a price on it'] as Picture],
  })),
]
