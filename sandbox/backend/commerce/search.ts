import {plainText} from '@/lib/strings/plain'
import type {Fields} from '../../http/fields'
import {CATEGORIES} from '../../world/market/categories'
import type {Product} from '../../world/market/market'
import {holds} from '../../world/spelling'
import type {World} from '../../world/world'
import {refused} from './requests'

/** As search text: everything. */
const BROWSE = '__browse__'

const ORDERS: Record<string, (a: Product, b: Product) => number> = {
  newest: (a, b) => (a.createdAt < b.createdAt ? 1 : -1),
  price_asc: (a, b) => a.price - b.price,
  price_desc: (a, b) => b.price - a.price,
  popular: (a, b) => b.saleCount - a.saleCount,
}

/** Things on show that hold every word, and fit what else is asked for. */
export function search({market}: World, query: Fields): Product[] {
  const text = query.text('q').trim()
  const words = text === BROWSE ? [] : text.split(/\s+/)
  const from = query.number('minPrice', 0)
  const to = query.number('maxPrice', Number.MAX_VALUE)
  const city = plainText(query.textOr('city', ''))
  const sort = query.textOr('sort', '')
  const order = ORDERS[sort || 'newest']
  if (!order) throw refused(`"sort" must be one of ${Object.keys(ORDERS).join(', ')}`)

  const isAsked = (name: 'category' | 'condition' | 'currency', value?: string) =>
    !query.has(name) || query.text(name) === value
  const found = market.onShow().filter(product => {
    const {title, description = '', price, category, condition, currency} = product
    const store = market.storeOf(product.sellerDid, product.projectId)
    const names = CATEGORIES.find(({slug}) => slug === category)?.names ?? []
    const about = [title, description, store?.storeName, store?.city, ...names].join(' ')
    return (
      words.every(word => holds(about, word)) &&
      price >= from &&
      price <= to &&
      isAsked('category', category) &&
      isAsked('condition', condition) &&
      isAsked('currency', currency) &&
      (!city || plainText(store?.city ?? '') === city)
    )
  })
  return found.toSorted(order)
}
