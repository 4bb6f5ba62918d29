import {Hono} from 'hono'
import type {EmbedView, MediaView} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import {postView} from '../appview/posts'
import {Viewer} from '../appview/viewer'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {Fields} from '../http/fields'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import {PEOPLE} from '../world/people'
import {seedOf} from '../world/random'
import type {Stored} from '../world/repos'
import type {World} from '../world/world'
import {refused} from './commerce/requests'
import {countedDays} from './commerce/takings'
import {profileViews} from './profile-views'

const DAY = 24 * 3600_000

/** Nobody has counted anything for her. */
const UNKNOWN = didOf('zineb')

/** Everybody else lives in Morocco. */
const ABROAD: Record<string, string> = {
  Lyon: 'FR',
  Marseille: 'FR',
  Montréal: 'CA',
  Bristol: 'GB',
  Leeds: 'GB',
  Lisbon: 'PT',
  Porto: 'PT',
  Malmö: 'SE',
  Genoa: 'IT',
  Nairobi: 'KE',
  عمّان: 'JO',
  بيروت: 'LB',
  Hamburg: 'DE',
  Bruxelles: 'BE',
  Sevilla: 'ES',
}
const COUNTRIES = new Map(PEOPLE.map(({name, town}) => [didOf(name), ABROAD[town] ?? 'MA']))

/** When people look into the app, by the hour. */
const HOURS = [
  3, 2, 1, 1, 1, 3, 8, 14, 17, 13, 10, 11, 16, 18, 13, 10, 11, 15, 21, 27, 31, 28, 17, 8,
]

function daysIn(query: Fields) {
  const period = query.textOr('period', '30d')
  const days = {'7d': 7, '30d': 30, '90d': 90}[period]
  if (!days) throw refused(`Unknown period "${period}"`)
  return days
}

/** What people did with a post, and how many saw it. */
export function countsOf({network}: World, {uri}: Stored<Post>) {
  const strangers = network.strangers.get(uri)
  const likes = network.likes.to(uri).size + (strangers?.likes ?? 0)
  const replies = network.replies.get(uri)?.size ?? 0
  const reposts = network.reposts.to(uri).size + (strangers?.reposts ?? 0)
  return {likes, replies, reposts, views: 60 + likes * (14 + (seedOf(uri) % 17))}
}

/** What has come in by then of what a post will ever get: half of it within two days. */
const shareBy = (at: number, since: number) =>
  at > since ? 1 - 2 ** ((since - at) / (2 * DAY)) : 0

export function pictureOf(embed: EmbedView | undefined): string | undefined {
  if (!embed) return
  if (embed.$type === 'app.zudi.embed.recordWithMedia#view') return pictureOf(embed.media)
  const media = embed as MediaView
  if (media.$type === 'app.zudi.embed.images#view') return media.images[0]?.thumb
  if (media.$type === 'app.zudi.embed.video#view') return media.thumbnail
  if (media.$type === 'app.zudi.embed.external#view') return media.external.thumb
}

/** `[code, share]` of each, the most first. */
function sharesOf(codes: string[]) {
  const groups = [...Map.groupBy(codes, code => code)]
  return groups
    .map(([code, its]) => ({code, share: its.length / codes.length}))
    .toSorted((a, b) => b.share - a.share)
}

/** Who sees what somebody posts, and from where: for that person alone. */
export function audience(world: World) {
  const {network} = world
  const app = new Hono<Signed>()
  app.route('/', profileViews(world))
  app.use(signedIn(world))

  const postsOf = (did: string) =>
    did === UNKNOWN
      ? []
      : [...network.posts.values()].filter(({did: by, value}) => by === did && !value.reply)

  const followersAt = (did: string, time: number) => {
    const since = [...network.follows.to(did).values()].map(({value}) =>
      Date.parse(value.createdAt),
    )
    return since.filter(at => at <= time).length + (network.crowds.get(did) ?? 0)
  }

  app.get('/overview', c => {
    const did = c.get('did')
    const days = daysIn(queryOf(c))
    if (did === UNKNOWN) return ok(c, {})
    const now = Date.now()
    const start = now - days * DAY
    const posts = postsOf(did).map(post => ({
      ...countsOf(world, post),
      at: Date.parse(post.indexedAt),
    }))
    /** What new posts brought, and a little of all of them on every day. */
    const counted = (name: string, countOf: (post: (typeof posts)[number]) => number) => {
      const parts = posts.map(post => {
        const isNew = 1 - shareBy(start, post.at) / (shareBy(now, post.at) || 1)
        return countOf(post) * (isNew + days * 0.012)
      })
      // Who had posted nothing by then has nothing to be compared with.
      const isKnown = posts.some(({at}) => at < start)
      const change = isKnown ? ((seedOf(`${did} ${name} ${days}`) % 52) - 16) / 100 : null
      return {value: Math.round(parts.reduce((sum, part) => sum + part, 0)), change}
    }
    const [followers, before] = [now, start].map(at => followersAt(did, at))
    return ok(c, {
      followers: {value: followers, change: before ? followers / before - 1 : null},
      views: counted('views', ({views}) => views),
      reactions: counted('reactions', ({likes, replies, reposts}) => likes + replies + reposts),
    })
  })

  app.get('/audience', c => {
    const did = c.get('did')
    const days = daysIn(queryOf(c))
    if (did === UNKNOWN) return ok(c, {growth: [], countries: [], languages: [], hours: []})
    const followers = [...network.follows.to(did).keys()]
    const known = new Set(followers)
    const languages = new Map<string, string>()
    for (const {did: by, value} of network.posts.values())
      if (known.has(by) && value.langs?.[0]) languages.set(by, value.langs[0])
    return ok(c, {
      growth: countedDays(days).map(date => ({
        date,
        followers: followersAt(did, Date.parse(`${date}T23:59:59Z`)),
      })),
      countries: sharesOf(followers.map(one => COUNTRIES.get(one) ?? 'MA')),
      languages: sharesOf([...languages.values()]),
      hours: HOURS.map(share => Math.round((share * followers.length) / 12)),
    })
  })

  app.get('/content', c => {
    const query = queryOf(c)
    const sort = query.textOr('sort', 'views')
    const posts = postsOf(c.get('did')).map(post => ({post, ...countsOf(world, post)}))
    const sorts = {
      views: posts.toSorted((a, b) => b.views - a.views),
      likes: posts.toSorted((a, b) => b.likes - a.likes),
      newest: posts.toSorted((a, b) => (a.post.indexedAt < b.post.indexedAt ? 1 : -1)),
    }
    if (!Object.hasOwn(sorts, sort)) throw refused(`Unknown order "${sort}"`)
    const sorted = sorts[sort as keyof typeof sorts]
    const page = pageBy(sorted, query, ({post}) => post.uri, 20)
    const viewer = new Viewer(world, 'backend', c.get('did'))
    return ok(c, {
      posts: page.items.map(({post, views, likes, replies}) => ({
        uri: post.uri,
        text: post.value.text,
        createdAt: post.value.createdAt,
        thumbnail: pictureOf(postView(viewer, post).embed),
        views,
        likes,
        replies,
      })),
      cursor: page.cursor,
    })
  })

  return app
}
