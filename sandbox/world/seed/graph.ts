import type {Post} from '@/atproto/lexicon/feed'
import type {Account} from '../accounts'
import {didOf} from '../identities'
import {tidAt} from '../ids'
import {createRandom} from '../random'
import type {Stored} from '../repos'
import type {World} from '../world'

const HOUR = 3600_000
const DAY = 24 * HOUR

/** Nobody follows them, and they like nothing. */
const APART = ['deals', 'igor', 'walid', 'hind', 'nour'].map(didOf)
/** People whom the demo account has still to discover. */
const NOT_YET = ['hugo', 'grace', 'paolo', 'ben', 'yara', 'kenza', 'anas', 'riad', 'copper'].map(
  didOf,
)

/** Who follows whom, and who liked and reposted what. */
export function seedGraph(world: World, accounts: Account[]) {
  const random = createRandom(11)
  const people = accounts.filter(({did}) => !APART.includes(did))
  let clock = Date.now() - 300 * DAY
  const write = (did: string, collection: string, fields: object, at: number) => {
    clock += 1000
    const createdAt = new Date(at).toISOString()
    const value = {$type: collection, ...fields, createdAt}
    world.repos.put(did, collection, tidAt(clock), value, new Date(at))
  }

  for (const {did, host} of people) {
    for (const other of people) {
      if (did === other.did) continue
      const isDemo = did === didOf('amina')
      const chance = host === other.host ? 0.6 : 0.35
      const follows = isDemo ? !NOT_YET.includes(other.did) : random.next() < chance
      const at = Date.now() - random.between(1, 200) * DAY
      if (follows) write(did, 'app.zudi.graph.follow', {subject: other.did}, at)
    }
  }

  for (const post of [...world.network.posts.values()]) {
    if (APART.includes(post.did)) continue
    const warmth = warmthOf(world, post)
    const subject = {uri: post.uri, cid: post.cid}
    const soon = () => {
      const since = Date.parse(post.indexedAt)
      return since + (Date.now() - since) * random.next() ** 2
    }
    const isNew = Date.now() - Date.parse(post.indexedAt) < DAY
    for (const {did} of people) {
      // The demo account opens the app today: it has not seen what is new.
      if (did === post.did || (isNew && did === didOf('amina'))) continue
      const knows = world.network.follows.get(did, post.did)
      if (random.next() < warmth * (knows ? 1 : 0.3)) {
        write(did, 'app.zudi.feed.like', {subject}, soon())
      }
      if (!post.value.reply && knows && random.next() < warmth * 0.05) {
        write(did, 'app.zudi.feed.repost', {subject}, soon())
      }
    }
  }
}

/** How likely a person is to like it: what strangers like, friends like too. */
function warmthOf(world: World, {uri}: Stored<Post>) {
  const liked = world.network.strangers.get(uri)?.likes ?? 0
  return 0.08 + Math.min(0.5, Math.log10(1 + liked) / 7)
}
