import type {Post} from '@/atproto/lexicon/feed'
import type {Stored} from '../world/repos'
import {type Entry, isShown} from './posts'
import type {Viewer} from './viewer'

type Chooses = (post: Stored<Post>) => boolean

const tagged =
  (...tags: string[]): Chooses =>
  ({value}) =>
    value.facets?.some(({features}) =>
      features.some(
        one => one.$type === 'app.zudi.richtext.facet#tag' && tags.includes(one.tag.toLowerCase()),
      ),
    ) ?? false

const written =
  (lang: string): Chooses =>
  ({value}) =>
    value.langs?.includes(lang) ?? false

/** What the feed generators choose, by record key. All are sorted by liking and freshness. */
const CHOICES: Record<string, Chooses> = {
  discover: () => true,
  video: ({value}) => value.embed?.$type === 'app.zudi.embed.video',
  tables: tagged('food', 'recipe', 'cuisine', 'وصفة', 'مطبخ', 'bread'),
  hands: tagged('craft', 'ceramics', 'artisanat', 'حرف', 'books'),
  outside: tagged('hiking', 'sea', 'desert', 'جبال', 'stars', 'cycling'),
  arabic: written('ar'),
}

const HOUR = 3600_000

/** Likes count for less as a post ages, so that new ones get their turn. */
function heat(viewer: Viewer, {uri, indexedAt}: Stored<Post>) {
  const {likes, strangers, replies} = viewer.world.network
  const liked = likes.to(uri).size + (strangers.get(uri)?.likes ?? 0)
  const hours = (Date.now() - Date.parse(indexedAt)) / HOUR
  return (1 + liked + 2 * (replies.get(uri)?.size ?? 0)) / (hours + 6) ** 1.4
}

/** A generator remembers what its readers told it, also of those who are only named. */
export function feedEntries(viewer: Viewer, name: string): Entry[] {
  const chooses = CHOICES[name] ?? CHOICES.discover
  const {unwanted} = viewer.world.network.privateOf(viewer.did)
  const {posts, unsuggested} = viewer.world.network
  return [...posts.values()]
    .filter(
      post =>
        !unsuggested.has(post.did) && !post.value.reply && chooses(post) && isShown(viewer, post),
    )
    .filter(({uri}) => !unwanted.has(uri))
    .map(post => ({post, heat: heat(viewer, post)}))
    .sort((a, b) => b.heat - a.heat)
    .map(({post}) => ({post, at: post.indexedAt, context: `${name}|ranked`}))
}
