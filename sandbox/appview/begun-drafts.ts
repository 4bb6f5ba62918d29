/*
 * Builds the drafts that two accounts own when a world is first asked for them: a few varied ones
 * for amina, and a long list for lea. The result maps each DID to its draft views, and the draft
 * handlers take it as their starting state.
 */
import type {Draft, DraftPost, DraftView} from '@/atproto/lexicon/draft'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

const HOUR = 3_600_000

type Written = Omit<DraftPost, '$type'>

/** Written on another phone, which has the pictures. */
const draft = (...posts: Written[]): Draft => ({
  $type: 'app.zudi.draft.defs#draft',
  deviceId: '0c9d8a52-4d1f-4a57-9d1a-6d3a1f0b7e21',
  deviceName: 'Pixel 8',
  posts: posts.map(post => ({$type: 'app.zudi.draft.defs#draftPost', ...post})),
})

const image = (id: string, alt: string) => ({localRef: {path: `image:${id}`}, alt})

const aminas = ({repos}: World): Draft[] => {
  // The list may be empty; quoted is then undefined and the second draft is made without a quote.
  const [quoted] = repos.list(didOf('youssef'), 'app.zudi.feed.post')
  // Hex keeps the space out of the address, as it is written 20.
  const scene = Buffer.from('cat noon').toString('hex')
  return [
    draft(
      {
        text: 'Three mornings at the market, and what I learned from each. First: whoever shouts loudest has the oldest fish.',
        embedImages: [
          image('q3Vt8_kRz1LmN0pXyB5-a', 'Crates of sardines on ice'),
          image('Hj7wS2eD4fG6hK8lZ9xC1', 'A man weighing fish by hand'),
        ],
      },
      {text: 'Second: bring your own bag, and a joke.'},
      {
        text: 'Third: the best mint is behind the mosque.',
        embedImages: [image('mN4bV6cX8zL0kJ2hG5fD7', 'Bundles of mint')],
      },
    ),
    draft({
      text: 'Exactly this, every single day',
      embedExternals: [
        {
          uri: `https://media.tenor.com/${scene}AAAAC/cat-sits-in-the-sun.gif?ww=480&hh=360&alt=A+cat+in+the+sun`,
        },
      ],
      embedRecords: quoted && [{record: {uri: quoted.uri, cid: quoted.cid}}],
    }),
    draft({
      text: 'صباح الخير من الميناء. اليوم سأكتب عن أول قارب ركبته مع أبي، وعن رائحة البحر قبل الفجر.',
    }),
  ]
}

const GLAZES = ['bleu nuit', 'céladon', 'sable', 'ocre', 'vert olive', 'blanc cassé']

/**
 * Numbers count down so that the first draft is the latest: i = 0 gives n° 60 in bleu nuit, and i
 * = 6 gives n° 54 in bleu nuit again. Sixty stays under the limit of 100, so lea can still add
 * drafts.
 */
const leas = (): Draft[] =>
  Array.from({length: 60}, (_, i) =>
    draft({text: `Essai d’émail n° ${60 - i} : ${GLAZES[i % GLAZES.length]}.`}),
  )

/** What people had begun to write before the sandbox started, the latest first. */
export function begunDrafts(world: World): Map<string, DraftView[]> {
  // Read once, so that the gaps between drafts are exact.
  const now = Date.now()
  const listed = (name: string, drafts: Draft[]): [string, DraftView[]] => [
    didOf(name),
    drafts.map((draft, i) => {
      // The first draft is 1 hour old, the second 8, and the sixtieth 1 + 7 × 59 = 414, which
      // keeps the list latest first.
      const at = new Date(now - (1 + 7 * i) * HOUR).toISOString()
      return {id: `${name}-${i + 1}`, draft, createdAt: at, updatedAt: at}
    }),
  ]
  return new Map([listed('amina', aminas(world)), listed('lea', leas())])
}
