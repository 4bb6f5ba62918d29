import {isBookingOrder} from '@/lib/orders/goods'
import {sellerStatusOf} from '@/lib/orders/sale'
import {isOnlyOne} from '@/lib/shop/stock'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {currencyAt, isUnpaid, salesOf, takingsOf, within} from '../commerce/takings'
import type {Reply} from './replies'
import {type Said, sayIn, wordOf} from './words'

const REVENUE = wordOf(
  'revenue|sales|takings|my shop|my week|my business|ma boutique|ma semaine|mon activité|ventes|revenus?|chiffre d’affaires',
  'متجري|أسبوعي|نشاطي|مبيعات|إيرادات',
)

const RESTOCK = wordOf('restock|réapprovisionner', 'أجدد مخزونه')

/** What a seller asks about, and the live panel that answers. */
const BLOCKS: [block: string, words: RegExp, said: Said][] = [
  [
    'customers',
    wordOf('customers?|clients?', 'زبائن|الزبائن|زبون'),
    [
      'These are the people who buy from you.',
      'Voici les personnes qui achètent chez vous.',
      'هؤلاء هم من يشترون منك.',
    ],
  ],
  [
    'discounts',
    wordOf('discounts?|promo codes?|codes? promo|réductions?', 'خصم|تخفيض'),
    [
      'Your codes, and how often each was used.',
      'Vos codes, et leur usage.',
      'أكوادك وكم مرة استُخدم كل منها.',
    ],
  ],
  [
    'inventory',
    wordOf('stocks?|restock|inventory|inventaire|réapprovisionner', 'مخزون'),
    ['This is what runs low.', 'Voici ce qui s’épuise.', 'هذه المنتجات توشك على النفاد.'],
  ],
  [
    'orders',
    wordOf('orders?|commandes?', 'طلبات|طلبي'),
    ['Your newest orders.', 'Vos dernières commandes.', 'أحدث طلباتك.'],
  ],
  [
    'products',
    wordOf('products?|produits?', 'منتجات'),
    ['What you have on sale.', 'Ce que vous vendez.', 'ما تعرضه للبيع.'],
  ],
  [
    'revenue',
    REVENUE,
    [
      'This is what your shop has taken.',
      'Voici les recettes de votre boutique.',
      'هذه مداخيل متجرك.',
    ],
  ],
]

type Asked = {query: string; language: string}

const LOW = 5
const STOCK: Record<'low' | 'enough', Said> = {
  low: [
    'These run low: {what}.',
    'Ces produits s’épuisent : {what}.',
    'هذه توشك على النفاد: {what}.',
  ],
  enough: [
    'Nothing in your shop runs low.',
    'Rien ne manque dans votre boutique.',
    'لا شيء يوشك على النفاد في متجرك.',
  ],
}

const WEEK: Said = [
  'Sales of the last seven days',
  'Ventes des sept derniers jours',
  'مبيعات الأيام السبعة الأخيرة',
]

const WAITING: Said = ['To confirm', 'À confirmer', 'بانتظار التأكيد']

/** Orders and visits that have no answer yet. */
function waitingAt(world: World, did: string) {
  const orders = world.market.orders.filter(one => {
    const isNew = one.status === 'received' || sellerStatusOf(one) === 'pending'
    return one.sellerDid === did && isNew && !isUnpaid(one) && !isBookingOrder(one)
  })
  const visits = [...diaryOf(world).bookings.values()].filter(
    ({seller_did, status}) => seller_did === did && status === 'pending_confirmation',
  )
  return orders.length + visits.length
}

/** How a shop is doing, in words alone: only the studio has panels. */
export function weekFor(world: World, did: string, {query, language}: Asked): Reply | undefined {
  if (!world.market.storeOf(did)) return
  if (RESTOCK.test(query)) {
    const low = world.market
      .onShow()
      .filter(({sellerDid, stock = -1}) => sellerDid === did && stock >= 0 && stock <= LOW)
      .filter(one => !isOnlyOne(one))
    const what = low.map(({title}) => title).join(', ')
    return {
      text: sayIn(STOCK[what ? 'low' : 'enough'], language).replace('{what}', () => what),
      cards: [],
    }
  }
  if (!REVENUE.test(query)) return
  const sales = within(salesOf(world, did), 7)
  const sum = `${takingsOf(sales)} ${currencyAt(world, did)}`
  const colon = language === 'fr' ? ' : ' : ': '
  const lines = [
    [sayIn(WEEK, language), `${sales.length} (${sum})`],
    [sayIn(WAITING, language), waitingAt(world, did)],
  ]
  return {text: lines.map(line => line.join(colon)).join('\n\n'), cards: []}
}

export function exchangeFor({query, language}: Asked): Reply | undefined {
  const found = BLOCKS.find(([, words]) => words.test(query))
  if (!found) return
  const [block, , said] = found
  return {text: sayIn(said, language), cards: [{type: 'exchange', block}]}
}
