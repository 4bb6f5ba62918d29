import type {CommerceProduct} from '@/lib/trade/api/types'
import type {Category} from './categories'
import type {Store} from './market'

/** How the seeded shops are written down. */

export type Shape = 'square' | 'tall' | 'wide' | 'poster'

/** What the picture shows (see the drawings), and its shape. */
export type Picture = string | [scene: string, shape: Shape]

export type ReviewDraft = {
  by: string
  rating: number
  text?: string
  days: number
  pictures?: Picture[]
  reply?: string
  helpful?: number
}

export type Goods = {
  id: string
  title: string
  text: string
  /** In dirhams, unless a currency is given. */
  price: number
  before?: number
  currency?: string
  category: Category
  pictures: Picture[]
  /** A file of this folder, shown after the pictures. */
  film?: string
  /** -1: it is not counted; nothing: the seller never said. */
  stock: number | undefined
  /** On sale for so many days. */
  days: number
  sold?: number
  condition?: CommerceProduct['condition']
  delivery?: CommerceProduct['deliveryMethod']
  status?: CommerceProduct['status']
  /** The name of the post that sells it. */
  post?: string
  /** What one can choose, and the pieces and price of each combination. */
  options?: {names: string[]; choices: [values: string[], stock: number, price?: number][]}
  /** What buyers of a digital thing get. */
  files?: [name: string, bytes: number][]
  reviews?: ReviewDraft[]
}

export type Shop = Partial<Omit<Store, 'sellerDid'>> & {
  by: string
  storeName: string
  storeDescription: string
  city: string
  /** What hangs over its door. */
  sign: string
  goods: Goods[]
  /** Some of its things under one name. */
  collections?: {name: string; goods: string[]}[]
}
