import {postView} from '../../appview/posts'
import {Viewer} from '../../appview/viewer'
import {broadcast as broadcastChannels} from '../../creator/broadcast'
import {channelsOf, channelView} from '../../creator/channels'
import {milestones} from '../../creator/milestones'
import {pinnedPosts} from '../../creator/pinned-posts'
import {plannedPosts, schedule} from '../../creator/schedule'
import {verification} from '../../creator/verification'
import {inLanguageOf} from '../../http/backend'
import {seedOf} from '../../world/random'
import type {World} from '../../world/world'
import {asTheUser} from '../ai/inner'
import {audience, pictureOf} from '../audience'
import {personOf} from '../commerce/views'
import {soundsOf} from '../sounds'
import {storiesOf, viewersOf} from '../stories-state'
import {domainsOf} from './domains'
import {reports} from './reports'

const DAY = 24 * 3600_000
const MOST = 20
/** A sound reaches so many people with each use. */
const HEARD = 90

interface Figures {
  uri: string
  text: string
  thumbnail?: string
  createdAt: string
  views: number
}

/** How somebody's posts, stories and sounds do, and what they have planned. */
export function creator(world: World) {
  const {network} = world
  const look = asTheUser(world, audience)
  const since = (days: number) => new Date(Date.now() - days * DAY).toISOString()
  const postsOf = (did: string) =>
    [...network.posts.values()].filter(({did: by, value}) => by === did && !value.reply)

  const app = reports(world, {
    '/scheduled-posts': (_, c) => ({posts: plannedPosts(world, c)}),

    '/content-performance': async (_, c) => {
      const path = `/content?sort=newest&limit=${MOST}`
      const {posts} = (await look(c, 'GET', path)) as {posts: Figures[]}
      return {
        posts: posts.map(({uri, text, thumbnail, createdAt, views}) => ({
          id: uri,
          uri,
          text,
          thumbnail,
          createdAt,
          views,
        })),
      }
    },

    '/stitches': did => {
      const viewer = new Viewer(world, 'backend', did)
      const uris = postsOf(did).flatMap(({uri}) => [...(network.quotes.get(uri) ?? [])])
      const found = uris.flatMap(uri => network.posts.get(uri) ?? [])
      const stitches = found.flatMap(post => {
        const {uri, did: by, value} = post
        const {embed, createdAt} = value
        if (embed?.$type !== 'app.zudi.embed.recordWithMedia') return []
        if (embed.media.$type !== 'app.zudi.embed.video') return []
        const thumbnail = pictureOf(postView(viewer, post).embed)
        const views = 40 + (seedOf(uri) % 900)
        const authorName = personOf(world, by).displayName
        return {id: uri, uri, authorName, thumbnail, views, createdAt}
      })
      return {stitches}
    },

    '/story-recap': did => {
      const stories = storiesOf(world).of(did, did)
      if (!stories.length) return null
      const views = stories.reduce((sum, story) => sum + viewersOf(story).length, 0)
      const replies = stories.reduce((sum, story) => sum + story.replies.length, 0)
      return {totalViews: views, storiesPosted: stories.length, replies, completionRate: 78}
    },

    '/sounds/performance': did => {
      const {all, usesOf, trending} = soundsOf(world)
      const mine = [...all.values()].filter(({source}) => source.did === did)
      if (!mine.length) return null
      const uses = mine.reduce((sum, {id, uses}) => sum + uses + usesOf(id).length, 0)
      const isTrending = trending('')
        .slice(0, 3)
        .some(({source}) => source.did === did)
      return {totalUses: uses, isTrending, reach: uses * HEARD, soundCount: mine.length}
    },

    '/algorithm-attribution': async (did, c) => {
      const {posts} = (await look(c, 'GET', '/content?sort=views')) as {posts: Figures[]}
      if (!posts.length) return null
      const explored = 20 + (seedOf(did) % 25)
      return {
        algorithmReach: explored + 24,
        fromExplore: explored,
        fromFeed: 24,
        totalImpressions: posts.reduce((sum, {views}) => sum + views, 0),
        topPerforming: posts.map(({text, views}) => ({label: text.split('\n')[0], value: views})),
      }
    },

    '/social-recap': did => {
      const week = since(7)
      const posts = postsOf(did)
      const recent = (records: Iterable<{value: {createdAt: string}}>) =>
        [...records].filter(({value}) => value.createdAt >= week).length
      const sum = (count: (uri: string) => number) =>
        posts.reduce((all, {uri}) => all + count(uri), 0)
      const likes = sum(uri => recent(network.likes.to(uri).values()))
      const reposts = sum(uri => recent(network.reposts.to(uri).values()))
      const comments = sum(uri =>
        recent([...(network.replies.get(uri) ?? [])].flatMap(one => network.posts.get(one) ?? [])),
      )
      const newFollowers = recent(network.follows.to(did).values())
      return {totalEngagements: likes + reposts + comments, likes, comments, reposts, newFollowers}
    },

    '/profile-views': async (_, c) => {
      const viewsOf = async (days: number) =>
        Number((await look(c, 'GET', `/profile-viewers?period=${days}d`)).views)
      const [today, thisWeek, thisMonth] = await Promise.all([1, 7, 30].map(viewsOf))
      const usual = (thisMonth / 30) * 7
      const trends = [
        ['Falling', 'En baisse', 'في انخفاض'],
        ['Stable', 'Stable', 'مستقر'],
        ['Rising', 'En hausse', 'في ارتفاع'],
      ] as const
      const at = thisWeek > usual * 1.1 ? 2 : thisWeek < usual * 0.9 ? 0 : 1
      return {today, thisWeek, thisMonth, trend: inLanguageOf(c, trends[at])}
    },
  })

  app.route('/schedule', schedule(world))
  app.route('/broadcast', broadcastChannels(world))
  app.route('/verification', verification(world))
  app.route('/pinned-posts', pinnedPosts(world))
  app.route('/milestones', milestones(world))
  return app
}

/** The same records under the studio's own addresses. */
export const broadcast = (world: World) =>
  reports(world, {'/channels': did => ({channels: channelsOf(world).of(did).map(channelView)})})
export const storeDomains = (world: World) =>
  reports(world, {'/domains': did => ({domains: domainsOf(world).read(did)})})
