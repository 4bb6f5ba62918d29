import type {BlobRef} from '@/atproto/lexicon/repo'
import {
  didOf,
  FEED_GENERATOR_DID,
  FEED_SERVICE_DID,
  GOOD_FEEDS_DID,
  HANDS_FEED,
  LABELER_DID,
  NETWORK_LABELER_DID,
  OWN_DOMAIN,
} from '../identities'
import {tidAt} from '../ids'
import {PASSWORD} from '../people'
import type {World} from '../world'

const DAY = 24 * 3600_000

const OWN_FEEDS = [
  ['discover', 'Discover', 'What people enjoy right now.', 'harbour dawn'],
  ['video', 'Watch', 'Short videos from all over.', 'sea dusk'],
]
const GOOD_FEEDS = [
  ['tables', 'Eat', 'Recipes, kitchens and people who bring bread.', 'tagine'],
  ['hands', 'Made by hand', 'Clay, copper, wool, paper.', 'bowl blue'],
  ['outside', 'Outside', 'Mountains, waves, dunes and long walks.', 'mountains dawn'],
  ['arabic', 'بالعربية', 'كل ما يُكتب بالعربية، وأجمله أولًا.', 'roofs dusk'],
]

/** One person is on the air when the sandbox starts. */
function seedLive(world: World) {
  const createdAt = new Date().toISOString()
  world.repos.put(didOf('kenza'), 'app.zudi.actor.status', 'self', {
    $type: 'app.zudi.actor.status',
    status: 'app.zudi.actor.status#live',
    embed: {
      $type: 'app.zudi.embed.external',
      external: {
        uri: 'https://www.twitch.tv/kenza',
        title: 'Le soir, en vinyle',
        description: 'Deux heures de disques prêtés par le quartier.',
        thumb: world.repos.addPicture('city night live', 1400, 700),
      },
    },
    durationMinutes: 240,
    createdAt,
  })
}

/** Feeds, lists, starter packs, and the labeler that reports go to. Their names are added to `named`. */
export function seedThings(world: World, named: Map<string, string>) {
  seedServices(world, named)
  seedLive(world)
  seedFeeds(world, named, FEED_GENERATOR_DID, OWN_FEEDS)
  seedFeeds(world, named, GOOD_FEEDS_DID, GOOD_FEEDS)
  const cooks = ['youssef', 'khadija', 'soukaina', 'darnaji', 'hugo', 'paolo', 'tom']
  const tables = 'People who cook, and those who bring bread.'
  const avatar = world.repos.addPicture('tagine list-tables', 400, 400)
  const good = list(world, 'amina', 'curatelist', 'Good tables', tables, cooks, avatar)
  named.set('Good tables', good)
  const endings = 'Who did it, in every book that you have not read yet.'
  const spoilers = list(world, 'jonas', 'curatelist', 'It was the gardener', endings, [
    'tom',
    'lea',
  ])
  const cts = new Date().toISOString()
  world.network.labels.push({src: LABELER_DID, uri: spoilers, val: '!warn', cts})
  named.set('It was the gardener', spoilers)
  list(
    world,
    'leila',
    'modlist',
    'Trop de parapluies',
    'Pour qui ne veut plus entendre parler de pluie.',
    ['brahim', 'deals'],
  )
  const neighbours = [
    'amina',
    'youssef',
    'leila',
    'darnaji',
    'thursday',
    'salma',
    'driss',
    'khadija',
    'houda',
    'omar',
  ]
  const rabat = 'Potters, cooks, readers and the harbour.'
  const hands = starterPack(world, 'amina', 'Hands of Rabat', rabat, neighbours)
  world.network.crowds.set(hands, 80)
  named.set('Hands of Rabat', hands)
  const lost = starterPack(world, 'leila', 'Pages perdues', 'Sa liste n’existe plus.', ['hugo'])
  world.repos.delete(String(world.repos.get(lost)?.value.list))
  starterPack(world, 'clara', 'Slow crafts', 'People who repair, bind, bake and wait.', [
    'clara',
    'jonas',
    'tom',
    'lea',
    'amina',
    'driss',
    'salma',
    'yara',
  ])
}

function seedFeeds(world: World, named: Map<string, string>, owner: string, feeds: string[][]) {
  for (const [name, displayName, description, scene] of feeds) {
    const {uri} = put(world, owner, 'app.zudi.feed.generator', name, {
      did: FEED_SERVICE_DID,
      displayName,
      description,
      avatar: world.repos.addPicture(`${scene} feed-${name}`, 400, 400),
      acceptsInteractions: true,
      ...(name === 'video' && {contentMode: 'app.zudi.feed.defs#contentModeVideo'}),
    })
    world.network.strangers.set(uri, {likes: 120 + name.length * 77, reposts: 0})
    named.set(displayName, uri)
  }
}

function seedServices(world: World, posts: Map<string, string>) {
  const services = [
    {did: LABELER_DID, name: 'care', displayName: 'Mirvak Care'},
    {did: FEED_GENERATOR_DID, name: 'feeds', displayName: 'Mirvak Feeds'},
    {did: GOOD_FEEDS_DID, name: 'goodfeeds', displayName: 'Good Feeds'},
    {did: NETWORK_LABELER_DID, name: 'moderation', displayName: 'Network Moderation'},
  ]
  for (const {did, name, displayName} of services) {
    world.accounts.add({
      did,
      handle: `${name}.${OWN_DOMAIN}`,
      password: PASSWORD,
      email: `${name}@mail.example`,
      host: 'own',
      emailConfirmed: true,
      emailAuthFactor: false,
      appPasswords: [],
      createdAt: new Date(Date.now() - 1000 * DAY).toISOString(),
      preferences: [],
    })
    const avatar = world.repos.addPicture(`star ${name}`, 400, 400)
    put(world, did, 'app.zudi.actor.profile', 'self', {displayName, avatar})
  }
  put(world, NETWORK_LABELER_DID, 'app.zudi.labeler.service', 'self', {
    policies: {labelValues: ['spam', 'porn', 'sexual', 'nudity', 'graphic-media']},
  })
  put(world, LABELER_DID, 'app.zudi.labeler.service', 'self', {
    policies: {
      labelValues: ['spam', 'rude', 'rumor', 'porn', 'sexual', 'nudity', 'graphic-media'],
      labelValueDefinitions: [
        definition(
          'rumor',
          'Rumour',
          'Nobody could confirm this.',
          'Rumeur',
          'Personne n’a pu le confirmer.',
          'إشاعة',
          'لم يستطع أحد تأكيد هذا.',
        ),
        definition(
          'rude',
          'Rude',
          'Unkind to somebody.',
          'Impoli',
          'Blessant pour quelqu’un.',
          'غير لائق',
          'كلام جارح.',
        ),
      ],
    },
    subjectTypes: ['account', 'record', 'chat'],
  })
  for (const name of ['darnaji', 'riad', 'leila', 'clara']) {
    const did = didOf(name)
    const profile = world.repos.get(`at://${did}/app.zudi.actor.profile/self`)
    put(world, LABELER_DID, 'app.zudi.graph.verification', freshKey(), {
      subject: did,
      handle: world.accounts.get(did)?.handle,
      displayName: profile?.value.displayName,
    })
  }
  const cts = new Date().toISOString()
  const place = (uri: string, val: string) =>
    world.network.labels.push({src: LABELER_DID, uri, val, cts})
  place(didOf('deals'), 'spam')
  place(posts.get('missing-cat') ?? '', 'rumor')
  place(posts.get('cappuccino') ?? '', 'rude')
  place(posts.get('suture') ?? '', '!warn')
}

function definition(identifier: string, ...texts: string[]) {
  const [enName, en, frName, fr, arName, ar] = texts
  return {
    identifier,
    severity: 'inform',
    blurs: 'content',
    defaultSetting: 'warn',
    adultOnly: false,
    locales: [
      {lang: 'en', name: enName, description: en},
      {lang: 'fr', name: frName, description: fr},
      {lang: 'ar', name: arName, description: ar},
    ],
  }
}

function put(world: World, did: string, collection: string, rkey: string, fields: object) {
  const createdAt = new Date(Date.now() - 60 * DAY)
  const value = {$type: collection, ...fields, createdAt: createdAt.toISOString()}
  return world.repos.put(did, collection, rkey, value, createdAt)
}

let keys = 0
const freshKey = () => tidAt(Date.now() - 60 * DAY + 1000 * keys++)

function list(
  world: World,
  by: string,
  purpose: string,
  name: string,
  description: string,
  members: string[],
  avatar?: BlobRef,
) {
  const {uri} = put(world, didOf(by), 'app.zudi.graph.list', freshKey(), {
    purpose: `app.zudi.graph.defs#${purpose}`,
    name,
    description,
    avatar,
  })
  for (const member of members) {
    const item = {list: uri, subject: didOf(member)}
    put(world, didOf(by), 'app.zudi.graph.listitem', freshKey(), item)
  }
  return uri
}

function starterPack(
  world: World,
  by: string,
  name: string,
  description: string,
  people: string[],
) {
  const {uri} = put(world, didOf(by), 'app.zudi.graph.starterpack', freshKey(), {
    name,
    description,
    list: list(world, by, 'referencelist', name, description, people),
    feeds: [{uri: HANDS_FEED}],
  })
  return uri
}
