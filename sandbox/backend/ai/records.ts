import {randomUUID} from 'node:crypto'
import {didOf} from '../../world/identities'
import {pictureOf} from '../../world/market/seed'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {type Card, productCard} from './cards'

type KeptMessage = {
  id: string
  role: string
  content: string
  /** A list, or the same as JSON text. */
  cards?: unknown
  created_at: string
  model?: string
}

type Conversation = {
  id: string
  owner: string
  title: string
  updated_at: string
  action?: string
  has_ride?: boolean
  messages: KeptMessage[]
}

export type Change = {
  id: string
  owner: string
  projectId?: string
  title: string
  summary?: string
  status: string
  createdAt: string
  diff?: {label: string; before?: string; after?: string}[]
  undo?: () => void
}

type Fact = {owner: string; mkey: string; value: string; source: string}

const HOUR = 3600_000
const ago = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString()

/** What the assistant keeps: conversations, what it changed, and what it knows. */
export const recordsOf = perWorld(world => {
  const owner = didOf('amina')
  return {
    conversations: conversationsOf(world, owner),
    changes: changesOf(world, owner),
    facts: [
      {owner, mkey: 'favourite_glaze', value: 'Cobalt over olive ash', source: 'user'},
      {owner, mkey: 'lunch-time', value: 'Never before the kiln is closed', source: 'learned'},
    ] as Fact[],
  }
})

type Line = [role: 'user' | 'assistant', content: string, cards?: unknown]

/** The setup that one of the kept conversations belongs to. */
export const KEPT_SETUP = 'setup-amina'

function conversationsOf(world: World, owner: string): Conversation[] {
  const lamps: Card[] = ['pierced-lamp', 'night-lantern'].map(id => productCard(world, id))
  const images = ['bowl blue', 'bowl sand'].map((scene, at) =>
    pictureOf(world, [scene, 'square'], `assistant-${at}`),
  )
  const question = {
    type: 'vorn-question',
    question: 'Which of them is for the post?',
    options: [{label: 'The blue one'}, {label: 'The sand one'}],
  }
  const made = (id: string, title: string, hours: number, lines: Line[], more = {}) => ({
    id,
    owner,
    title,
    updated_at: ago(hours),
    has_ride: false,
    ...more,
    messages: lines.map(([role, content, cards], at) => ({
      id: `${id}-${at + 1}`,
      role,
      content,
      cards,
      created_at: ago(hours + lines.length - at),
      ...(role === 'assistant' && {model: 'sandbox'}),
    })),
  })
  return [
    made(
      'chat-lamps',
      'A lamp for the workshop',
      2,
      [
        ['user', 'A lamp for the workshop, not too bright'],
        ['assistant', 'Copper with small holes gives a **soft** light.', JSON.stringify(lamps)],
      ],
      {action: 'buy'},
    ),
    made('chat-shop', 'Your shop', 30, [
      ['assistant', 'What do you sell?', [{type: 'setup', sid: KEPT_SETUP}]],
      ['user', 'Bowls'],
      ['assistant', 'Good. Show me two or three of them.'],
    ]),
    made('chat-photos', 'صور الأوعية', 9 * 24, [
      ['user', 'أيّ الصورتين أجمل؟', [{type: 'user-images', images}]],
      ['assistant', 'كلتاهما جميلة، ولكل منهما ضوؤها.', [question]],
    ]),
  ]
}

function changesOf(world: World, owner: string): Change[] {
  const bowl = world.market.products.get('honest-bowl')!
  const before = 120
  return [
    {
      id: 'change-price',
      owner,
      title: 'A lower price for the honest one',
      status: 'done',
      summary: 'Nobody had looked at it for two weeks.',
      createdAt: ago(20),
      diff: [{label: 'Price', before: `${before} MAD`, after: `${bowl.price} MAD`}],
      undo: () => {
        bowl.price = before
      },
    },
    {
      id: 'change-hours',
      owner,
      title: 'Opening hours in your shop',
      status: 'done',
      createdAt: ago(6 * 24),
      diff: [{label: 'Saturday', after: '10:00 – 17:00'}],
    },
  ]
}

export const newRecordId = (kind: string) => `${kind}-${randomUUID()}`
