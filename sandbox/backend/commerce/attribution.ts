import type {Fields} from '../../http/fields'
import {didOf} from '../../world/identities'
import type {Order} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import {seedOf} from '../../world/random'
import type {World} from '../../world/world'
import {countsOf} from '../audience'
import {cents} from './selling'
import {currencyAt, dayAgo, salesOf, takingsOf, within} from './takings'

/** What led a buyer to an order. */
interface Origin {
  source: string
  uri: string
}

const SOURCES = ['post', 'story', 'live', 'affiliate', 'storefront', 'direct']
/** What the orders of long ago came from, in these shares. */
const EARLIER = ['post', 'story', 'post', 'direct', 'live', 'affiliate', 'post', 'storefront']
/** Recommend a potter's things. */
export const FRIENDS: [by: string, name: string, productId: string][] = [
  ['leila', 'tea-at-four', 'small-plate'],
  ['hugo', 'petit-dejeuner', 'teapot'],
]

const told = perWorld(() => new Map<string, Origin>())

/** A checkout says where its purchase began. */
export function noteOrigin(world: World, orders: Order[], body: Fields) {
  const isLive = body.textOr('source', '') === 'live-stream'
  const source = isLive ? 'live' : body.textOr('attributionSource', '')
  const origin = SOURCES.includes(source)
    ? {source, uri: body.textOr('attributionUri', '')}
    : {source: 'direct', uri: ''}
  for (const {id} of orders) told(world).set(id, origin)
}

function originOf(world: World, {id, sellerDid, fulfillmentType}: Order): Origin {
  const known = told(world).get(id)
  if (known) return known
  if (fulfillmentType === 'service') return {source: 'direct', uri: ''}
  const seed = seedOf(id)
  const source = EARLIER[seed % EARLIER.length]
  const one = <Item>(items: Item[]) => items[(seed >>> 8) % items.length]
  const own = (name: string) => `at://${sellerDid}/${source}/${name}`
  switch (source) {
    case 'post':
      return {source, uri: one(postsOf(world, sellerDid))}
    case 'story':
      return {source, uri: own(one(['kiln-opening', 'glaze-on-a-tuesday']))}
    case 'live':
      return {source, uri: own('friday-at-the-wheel')}
    case 'affiliate': {
      const [by, name] = one(FRIENDS)
      return {source, uri: `at://${didOf(by)}/link/${name}`}
    }
    default:
      return {source, uri: ''}
  }
}

/** The orders that came by a recommendation: anybody's, or that of one person. */
export const recommended = (world: World, sales: Order[], affiliate = '') =>
  sales.filter(order => {
    const {source, uri} = originOf(world, order)
    return source === 'affiliate' && uri.startsWith(`at://${affiliate}`)
  })

export const soldThrough = (world: World, seller: string, affiliate: string, days: number) =>
  recommended(world, within(salesOf(world, seller), days), affiliate)

/** The few posts that sell. */
function postsOf({network}: World, did: string): string[] {
  const own = [...network.posts.values()].filter(({did: by, value}) => by === did && !value.reply)
  return own.length ? own.slice(-4).map(({uri}) => uri) : ['']
}

/** What every source brought, the most first. */
export function channelsOf(world: World, sales: Order[]) {
  const bySource = Map.groupBy(sales, order => originOf(world, order).source)
  return [...bySource]
    .map(([source, its]) => ({source, revenue: takingsOf(its), orders: its.length}))
    .toSorted((a, b) => b.revenue - a.revenue)
}

/** For one order so many people came, and for each of them so many looked. */
const clicksFor = (uri: string, orders: number) => orders * (9 + (seedOf(uri) % 14))
const looksFor = (uri: string, clicks: number) => clicks * (11 + (seedOf(uri) % 23))

/** Which posts, stories, live shows and links brought a shop its sales. */
export function attributionOf(world: World, did: string, days: number) {
  const sales = within(salesOf(world, did), days)
  const byContent = Map.groupBy(sales, order => originOf(world, order).uri)
  byContent.delete('')
  const content = [...byContent].map(([contentUri, its]) => {
    const post = world.network.posts.get(contentUri)
    const seen = post && countsOf(world, post).views
    const clicks = Math.min(clicksFor(contentUri, its.length), seen ?? Number.POSITIVE_INFINITY)
    return {
      contentUri,
      contentType: originOf(world, its[0]).source,
      revenue: takingsOf(its),
      clicks,
      impressions: seen ?? looksFor(contentUri, clicks),
      orders: its.length,
      conversionRate: cents((its.length / clicks) * 100),
    }
  })
  return {
    currency: currencyAt(world, did),
    content: content.toSorted((a, b) => b.revenue - a.revenue),
    days: Array.from({length: days}, (_, ago) => dayAgo(ago)).flatMap(date => {
      const its = sales.filter(({createdAt}) => createdAt.startsWith(date))
      if (!its.length) return []
      const from = (source: string) =>
        takingsOf(its.filter(order => originOf(world, order).source === source))
      return {
        date,
        revenue: takingsOf(its),
        orders: its.length,
        fromPosts: from('post'),
        fromStories: from('story'),
        fromLive: from('live'),
        fromAffiliate: from('affiliate'),
      }
    }),
    revenueBySource: channelsOf(world, sales),
  }
}
