/*
 * Holds the channels of a world, filled at the start with three written here, and turns channels
 * and messages into the records that clients get. `seedOf` makes a full channel from a short
 * description, repeating its few texts with times counted back from now. Owners are kept by the
 * shelf and not in the channel. The two views put numbers in place of the members, messages and
 * readers.
 */
import type {BroadcastChannelRecord, BroadcastMessageRecord} from '@/lib/messages/api/channels'
import {didOf} from '../world/identities'
import {Shelf} from '../world/market/shelf'
import {perWorld} from '../world/per-world'
import {createRandom} from '../world/random'

const HOUR = 3600_000

interface Message {
  id: string
  text: string
  created_at: string
  /** By DID. */
  readers: Set<string>
}

/**
 * Handlers change this object directly. New messages have to go at the end, since the last one is
 * taken for the latest.
 */
export interface Channel {
  id: string
  name: string
  description: string
  /** By DID, with whether they want to hear nothing of it. */
  members: Map<string, {muted: boolean}>
  /** The oldest first. */
  messages: Message[]
}

interface Seed {
  by: string
  name: string
  description: string
  members: string[]
  said: string[]
  /** So many messages: these ones, again and again. */
  count: number
  /** Hours between two of them. */
  every: number
}

const CHANNELS: Seed[] = [
  {
    by: 'amina',
    name: 'Kiln days',
    description: 'A line when the kiln opens, and nothing else.',
    members: ['lea', 'youssef', 'hugo', 'leila', 'samir'],
    said: [
      'It is warm. Tomorrow at nine.',
      'Open! Two cracked, thirty did not.',
      'Next one on Friday.',
    ],
    count: 3,
    every: 30,
  },
  {
    by: 'salma',
    name: 'Sur le métier',
    description: 'Où en est le tapis, une fois par semaine.',
    members: ['lea', 'amina', 'ines'],
    said: [
      'La chaîne est montée. 1 400 fils, et un chat.',
      'Le rouge a pris. Il a plu, c’est lui qui remercie.',
    ],
    count: 2,
    every: 7 * 24,
  },
  {
    by: 'youssef',
    name: 'What is for lunch',
    description: '',
    members: [
      'amina',
      'samir',
      'karim',
      'salma',
      'omar',
      'leila',
      'hicham',
      'soukaina',
      'hugo',
      'grace',
      'ines',
      'tom',
    ],
    said: [
      'Sardines with chermoula. Forty portions, and I counted twice.',
      'Soupe de pois cassés, huile d’olive, cumin. Le pain est chaud.',
      'اليوم طاجين الدجاج بالليمون. من تأخر فله المرق.',
      'Fish from the morning boats, grilled. Bring somebody who talks little.',
      'Lentils. Don’t make that face: they have smoked paprika.',
      'Couscous du vendredi, sept légumes, zéro discussion.',
      'Octopus salad until two, regrets after that.',
      'عدس وخبز وزيت جديد. البساطة مهنة.',
      'Closed today. The cook eats at his mother’s.',
      'Squid, stuffed, slow. Come late and stay long. The menu: https://darnaji.example.com/menu',
    ],
    count: 60,
    every: 24,
  },
]

/**
 * The id comes from the author's name, so a second seed by the same author would have the same
 * channel and message ids. The random numbers start from the length of that name: 5 for amina and
 * salma, 7 for youssef.
 */
function seedOf({by, name, description, members, said, count, every}: Seed): Channel {
  const random = createRandom(by.length)
  const readers = members.map(didOf)
  return {
    id: `channel-${by}`,
    name,
    description,
    members: new Map(readers.map(did => [did, {muted: false}])),
    messages: Array.from({length: count}, (_, at) => {
      // Steps back from now, from `count` for the first message to 1 for the last. Half a step is
      // taken off: with 60 messages 24 hours apart, the first is 59.5 days old and the last 12
      // hours. Texts start over when they run out, so with ten of them the eleventh message
      // repeats the first. Each member is drawn anew for each message and counts as a reader below
      // 0.8.
      const back = count - at
      return {
        id: `said-${by}-${at + 1}`,
        text: said[at % said.length],
        created_at: new Date(Date.now() - (back - 0.5) * every * HOUR).toISOString(),
        readers: new Set(readers.filter(() => random.next() < 0.8)),
      }
    }),
  }
}

/** Where somebody writes, and others read. */
export const channelsOf = perWorld(() => {
  const channels = new Shelf<Channel>()
  for (const seed of CHANNELS) channels.add(didOf(seed.by), seedOf(seed))
  return channels
})

/**
 * Takes `members` and `messages` out by name and passes on the rest, so a field added to `Channel`
 * goes out too unless it is taken out here. Without messages, `last_message_at` is undefined and
 * is left out of the JSON.
 */
export const channelView = ({members, messages, ...channel}: Channel): BroadcastChannelRecord => ({
  ...channel,
  member_count: members.size,
  message_count: messages.length,
  last_message_at: messages.at(-1)?.created_at,
})

/**
 * Says how many have read it, not who. A Set would turn into an empty object in JSON.
 */
export const messageView = ({readers, ...message}: Message): BroadcastMessageRecord => ({
  ...message,
  read_count: readers.size,
})
