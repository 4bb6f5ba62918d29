import {Hono} from 'hono'
import type {Embed} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import {isShown} from '../appview/posts'
import {Viewer} from '../appview/viewer'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {Fields} from '../http/fields'
import {showsOf} from '../live/shows'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import type {Stored} from '../world/repos'
import {namesOf, spellingFor} from '../world/spelling'
import type {World} from '../world/world'
import {liveEvents} from './live-events'
import {soundsOf} from './sounds'

const SIDE_USERS = 8
/** Deleted, and not yet gone from what is searched. */
const GONE = `at://${didOf('scribe')}/app.zudi.feed.post/gone`

export const wordsOf = (text: string) =>
  text
    .normalize('NFC')
    .toLowerCase()
    .split(/[^\p{L}\p{M}\p{N}]+/u)
    .filter(Boolean)

/** Whoever looks for tea finds what it is drunk from, too. */
const TEA = ['tea', 'thé', 'شاي', 'الشاي', 'mint', 'teapot', 'bowl', 'bol']

/** Each asked word, or another name of the same thing, begins a word of the text. */
function fits(asked: readonly string[], text: string) {
  return asked.every(one => {
    const names = TEA.includes(one) ? TEA : namesOf(one)
    return names.some(name => {
      const spelled = spellingFor(name)
      return wordsOf(spelled(text)).some(word => word.startsWith(spelled(name)))
    })
  })
}

/** What the pictures and the video of a post show counts as said. */
export function described(embed: Embed | undefined): string[] {
  if (embed?.$type === 'app.zudi.embed.images') return embed.images.map(({alt}) => alt)
  if (embed?.$type === 'app.zudi.embed.video') return [embed.alt ?? '']
  return embed?.$type === 'app.zudi.embed.recordWithMedia' ? described(embed.media) : []
}

/** Posts that hold every word, the most liked first. */
function postsWith(world: World, asked: readonly string[]): Stored<Post>[] {
  const guest = new Viewer(world, 'backend', '', false)
  const {likes, strangers, posts} = world.network
  const liked = ({uri}: Stored<Post>) => likes.to(uri).size + (strangers.get(uri)?.likes ?? 0)
  return [...posts.values()]
    .filter(post => fits(asked, [post.value.text, ...described(post.value.embed)].join(' ')))
    .filter(post => isShown(guest, post))
    .sort((a, b) => liked(b) - liked(a))
}

function usersWith(world: World, asked: readonly string[]) {
  const guest = new Viewer(world, 'backend', '', false)
  const {follows} = world.network
  return world.accounts
    .all()
    .filter(({status, signupQueued}) => !status && !signupQueued)
    .map(({did}) => guest.detailed(did))
    .filter(({displayName = '', handle, description = ''}) =>
      fits(asked, [displayName, handle, description].join(' ')),
    )
    .sort((a, b) => follows.to(b.did).size - follows.to(a.did).size)
    .map(({did, handle, displayName = ''}) => ({did, handle, displayName}))
}

function hashtagsWith(world: World, asked: readonly string[]) {
  const counts = new Map<string, number>()
  for (const {value} of world.network.posts.values()) {
    for (const feature of value.facets?.flatMap(({features}) => features) ?? []) {
      if (feature.$type !== 'app.zudi.richtext.facet#tag' || !fits(asked, feature.tag)) continue
      counts.set(feature.tag, (counts.get(feature.tag) ?? 0) + 1)
    }
  }
  return [...counts].map(([tag, count]) => ({tag, count})).sort((a, b) => b.count - a.count)
}

type Found = Record<string, unknown> & {cursor?: string}

/** What each tab answers, beside the fields that all of them have. It knows no blocks and no mutes. */
const TABS: Record<string, (world: World, asked: string[], input: Fields) => Promise<Found>> = {
  async top(world, asked, input) {
    const found = postsWith(world, asked).map(({uri}) => uri)
    if (asked.includes('scribbled')) found.splice(1, 0, GONE)
    const {items, cursor} = pageBy(found, input, uri => uri, 30)
    const users = usersWith(world, asked).slice(0, SIDE_USERS)
    const liveStreams = showsWith(world, asked)
    return {posts: items.map(post => ({post})), users, liveStreams, cursor}
  },
  async users(world, asked, input) {
    const {items, cursor} = pageBy(usersWith(world, asked), input, ({did}) => did, 30)
    return {users: items, cursor}
  },
  async sounds(world, asked, input) {
    const {trending, view} = soundsOf(world)
    const {items, cursor} = pageBy(trending(asked.join(' ')), input, ({id}) => id, 30)
    const sounds = await Promise.all(items.map(view))
    return {sounds: sounds.map(one => ({...one, duration: one.durationMs})), cursor}
  },
  live: async (world, asked) => ({streams: showsWith(world, asked)}),
  hashtags: async (world, asked, input) => ({
    hashtags: hashtagsWith(world, asked).slice(0, input.limit(50)),
  }),
}

const showsWith = (world: World, asked: string[]) => {
  const shows = showsOf(world)
  return shows.running().flatMap(show => (fits(asked, show.title) ? [shows.view(show)] : []))
}

/** The own search: addresses of posts, people, shows, sounds and hashtags, a tab at a time; and what is on. */
export function feedSearch(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/live-events', c => ok(c, liveEvents(world)))
  app.get('/search', async c => {
    const query = queryOf(c)
    const asked = wordsOf(query.text('q'))
    const tab = query.textOr('tab', 'top')
    const answer = Object.hasOwn(TABS, tab) ? TABS[tab] : TABS.top
    const found = asked.length ? await answer(world, asked, query) : {}
    return ok(c, {posts: [], users: [], contentMode: 'mix', ...found})
  })
  return app
}
