import {didOf} from '../../world/identities'
import {Shelf} from '../../world/market/shelf'
import {perWorld} from '../../world/per-world'

const HOUR = 3600_000
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()

export interface PlannedPost {
  id: string
  text: string
  scheduled_at: string
  status: 'draft' | 'scheduled' | 'publishing' | 'published' | 'failed' | 'cancelled'
}

export interface Channel {
  id: string
  name: string
  description: string
  /** By DID. */
  members: string[]
  messages: {id: string; text: string; created_at: string}[]
}

export interface Domain {
  id: string
  domain: string
  status: 'pending' | 'dns_verified' | 'ssl_provisioning' | 'active' | 'failed'
  verificationToken: string
  failureReason?: string
}

const POSTS: [by: string, hours: number, status: PlannedPost['status'], text: string][] = [
  ['amina', 3, 'scheduled', 'The kiln opens tonight. Bets on the blue ones are still taken.'],
  ['amina', 26, 'scheduled', 'غدًا نفتح الفرن. من يريد أن يرى الأوعية قبل الجميع؟'],
  ['amina', 75, 'draft', 'Three things that I would tell myself on the first day at the wheel:'],
  ['amina', -20, 'failed', 'A photo of every bowl that went to Lyon this month.'],
  ['youssef', 15, 'scheduled', 'Sardines at noon, until they are gone.'],
]

const CHANNELS: [by: string, name: string, description: string, members: string[]][] = [
  [
    ...(['amina', 'Kiln days', 'A line when the kiln opens, and nothing else.'] as const),
    ['lea', 'youssef', 'hugo', 'leila', 'samir'],
  ],
  ['youssef', 'What is for lunch', '', ['amina', 'lea', 'karim']],
]
const SAID = [
  'It is warm. Tomorrow at nine.',
  'Open! Two cracked, thirty did not.',
  'Next one on Friday.',
]

const DOMAINS: [domain: string, status: Domain['status'], failureReason?: string][] = [
  ['shop.amina-clay.example', 'active'],
  ['bowls.example.com', 'pending'],
  ['amina.example.org', 'dns_verified'],
  ['clay.example.net', 'ssl_provisioning'],
  ['old-shop.example.com', 'failed', 'The TXT record holds another value.'],
]

/** What creators have planned to post. */
export const plannedPostsOf = perWorld(() => {
  const posts = new Shelf<PlannedPost>()
  // The newest of a shelf come first; a plan begins with what is next.
  for (const [at, [by, hours, status, text]] of [...POSTS.entries()].reverse())
    posts.add(didOf(by), {id: `plan-${at + 1}`, text, scheduled_at: inHours(hours), status})
  return posts
})

/** Where somebody writes, and others read. */
export const channelsOf = perWorld(() => {
  const channels = new Shelf<Channel>()
  for (const [by, name, description, members] of CHANNELS)
    channels.add(didOf(by), {
      ...{id: `channel-${by}`, name, description, members: members.map(didOf)},
      messages: SAID.map((text, at) => ({
        ...{id: `said-${by}-${at + 1}`, text, created_at: inHours((at - SAID.length) * 30)},
      })),
    })
  return channels
})

/** The addresses of shops beside those that the platform gives them. */
export const domainsOf = perWorld(() => {
  const domains = new Shelf<Domain>()
  for (const [at, [domain, status, failureReason]] of [...DOMAINS.entries()].reverse())
    domains.add(didOf('amina'), {
      ...{id: `domain-${at + 1}`, domain, status, failureReason},
      verificationToken: `mirvak-${(at + 1) * 48_271}`,
    })
  return domains
})

export const channelView = ({members, messages, ...channel}: Channel) => ({
  ...{...channel, member_count: members.length, message_count: messages.length},
  last_message_at: messages.at(-1)?.created_at,
})
