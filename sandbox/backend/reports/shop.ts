import type {Context} from 'hono'
import {inLanguageOf, type Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {asTheUser} from '../ai/inner'
import {type attributionOf, channelsOf, FRIENDS, recommended} from '../commerce/attribution'
import {commissionIn} from '../commerce/commission'
import {payouts} from '../commerce/payouts'
import {cents} from '../commerce/selling'
import {currencyAt, salesOf, takingsOf, within} from '../commerce/takings'
import {reports} from './reports'

const DAYS = 30
/** So many baskets are filled for one that is paid, and one in eight of the others is paid later. */
const BASKETS = 6
const RECOVERED = 8
/** So many people watch for each of them who buys. */
const WATCH = 14
const LOW = 5

const percent = (part: number, whole: number) => (whole ? cents((part / whole) * 100) : 0)

/** Baskets that nobody paid. */
export const cartAbandonment = (world: World) =>
  reports(world, {
    '/': did => {
      const sales = within(salesOf(world, did), DAYS)
      if (!sales.length) return null
      const left = sales.length * (BASKETS - 1)
      const usual = takingsOf(sales) / sales.length
      return {
        abandonmentRate: percent(left, sales.length * BASKETS),
        abandonedCarts: left,
        recoveredCarts: Math.floor(left / RECOVERED),
        lostRevenue: cents(left * usual),
        currency: currencyAt(world, did),
      }
    },
  })

interface Balance {
  currency: string
  available: number
  inFlight: number
  paid: number
  nextPaymentOn: string | null
}

/** The balance in the shop's own currency, in short. */
export function payoutSummary(world: World) {
  const ask = asTheUser(world, payouts)
  return reports(world, {
    '/': async (did, c) => {
      const {byCurrency} = (await ask(c, 'GET', '/')) as {byCurrency: Balance[]}
      const own = currencyAt(world, did)
      const mine = byCurrency.find(({currency}) => currency === own) ?? byCurrency[0]
      if (!mine) return null
      const {currency, available, inFlight: pending, paid: totalPaid, nextPaymentOn} = mine
      return {currency, available, pending, totalPaid, nextPayoutDate: nextPaymentOn}
    },
  })
}

/** What was sold while the seller was on air. */
export const liveShoppingRecap = (world: World) =>
  reports(world, {
    '/': did => {
      const channels = channelsOf(world, within(salesOf(world, did), DAYS))
      const live = channels.find(({source}) => source === 'live')
      if (!live) return null
      const viewers = live.orders * WATCH
      return {
        totalSales: live.revenue,
        itemsSold: live.orders,
        uniqueViewers: viewers,
        conversionRate: percent(live.orders, viewers),
        currency: currencyAt(world, did),
      }
    },
  })

/** What came by people who recommend the shop's things, and what they get for it. */
export const affiliatePerformance = (world: World) =>
  reports(world, {
    '/': did => {
      const {market} = world
      const sales = within(salesOf(world, did), DAYS)
      const sold = recommended(world, sales)
      if (!market.storeOf(did) || !sold.length) return null
      return {
        activeAffiliates: FRIENDS.length,
        affiliateSales: sold.length,
        totalReferrals: sold.length * WATCH,
        totalCommissions: cents(sold.reduce((sum, one) => sum + commissionIn(world, one), 0)),
        currency: currencyAt(world, did),
      }
    },
  })

const nameOf = ({network}: World, uri: string) => {
  const [words = ''] = network.posts.get(uri)?.value.text.split('\n') ?? []
  if (words) return words.length > 60 ? `${words.slice(0, 59).trimEnd()}…` : words
  const name = uri.split('/').at(-1)?.replaceAll('-', ' ') ?? ''
  return name.charAt(0).toUpperCase() + name.slice(1)
}

/** The sums of a shop's attribution, and its best contents by their names. */
export function attributionSums(world: World, {content}: ReturnType<typeof attributionOf>) {
  const sum = (name: 'revenue' | 'clicks' | 'orders') =>
    cents(content.reduce((all, one) => all + one[name], 0))
  return {
    attributedRevenue: sum('revenue'),
    drivingPosts: content.length,
    totalClicks: sum('clicks'),
    conversionRate: percent(sum('orders'), sum('clicks')),
    topContent: content.map(({contentUri, revenue}) => ({
      title: nameOf(world, contentUri),
      revenue,
    })),
  }
}

/** What a shop's health is made of, beside its score. */
export function healthOf(world: World, did: string, c: Context<Signed>) {
  const {market} = world
  if (!market.storeOf(did)) return {score: 0}
  const things = market.onShow().filter(({sellerDid}) => sellerDid === did)
  const sales = within(salesOf(world, did), 90)
  const returned = sales.filter(({refunded}) => refunded).length
  const say = (...words: [en: string, fr: string, ar: string]) => inLanguageOf(c, words)
  const issues = [
    {
      label: say('Products that run low', 'Produits bientôt épuisés', 'منتجات توشك على النفاد'),
      value: things.filter(({stock = -1}) => stock >= 0 && stock <= LOW).length,
    },
    {
      label: say('Products without a picture', 'Produits sans photo', 'منتجات بلا صورة'),
      value: things.filter(({images}) => !images.length).length,
    },
  ]
  return {
    score: 86,
    avgResponseTime: say('2 h', '2 h', 'ساعتان'),
    onTimeShipRate: 94,
    returnRate: percent(returned, sales.length),
    issues: issues.filter(({value}) => value),
  }
}

/** How far somebody is with opening a shop. */
export const setupProgress = (world: World) =>
  reports(world, {
    '/setup-progress': (did, c) => {
      const {market} = world
      const store = market.storeOf(did)
      const say = (...words: [en: string, fr: string, ar: string]) => inLanguageOf(c, words)
      const steps: [label: string, isDone: boolean][] = [
        [say('A name', 'Un nom', 'الاسم'), Boolean(store?.storeName)],
        [say('A logo', 'Un logo', 'الشعار'), Boolean(store?.logoUrl)],
        [
          say('Something to sell', 'Quelque chose à vendre', 'منتج للبيع'),
          market.onShow().some(({sellerDid}) => sellerDid === did),
        ],
        [
          say('A way to be paid', 'Un moyen de paiement', 'طريقة للدفع'),
          Boolean(store?.codEnabled || store?.stripeOnboardingComplete),
        ],
      ]
      const words = [say('To do', 'À faire', 'لم يتم'), say('Done', 'Fait', 'تم')]
      return {
        completed: steps.filter(([, isDone]) => isDone).length,
        total: steps.length,
        steps: steps.map(([label, isDone]) => ({label, value: words[Number(isDone)]})),
      }
    },
  })
