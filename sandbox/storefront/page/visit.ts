import {formatMoney} from '@/lib/orders/message-language'
import {lookOf} from '@/lib/web-store/look/spellings'
import {personOf, productView} from '../../backend/commerce/views'
import type {Said} from '../../backend/studio/templates'
import type {Store} from '../../world/market/market'
import type {World} from '../../world/world'
import type {StoredTheme} from '../theme-shelf'

const LANGUAGES = ['en', 'fr', 'ar'] as const
export type Language = (typeof LANGUAGES)[number]

interface Asked {
  world: World
  store: Store
  theme: StoredTheme
  /** Where all pages of the shop lie. */
  place: string
  /** Opens a theme that the shop does not show yet. */
  token?: string
  /** The visitor's. */
  language: Language
}

/** Sellers' tools store what they like there. */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

/** Somebody looks at a shop on the web: what every part of the page is drawn from. */
export function visitOf({world, store, theme, place, token, language: asked}: Asked) {
  const did = store.sellerDid
  const look = lookOf(theme.globalSettings)
  // The page's own words run the same way as those of the shop.
  const language: Language = look.rtl ? 'ar' : asked === 'ar' ? 'en' : asked
  const person = personOf(world, did)
  return {
    world,
    did,
    store,
    theme,
    look,
    language,
    person,
    name: textOf(look.logoText) || store.storeName || person.displayName || person.handle,
    products: world.market
      .onShow()
      .filter(({sellerDid, projectId}) => sellerDid === did && projectId === store.projectId)
      .map(product => productView(world, product)),
    collections: world.market.collections.of(did).toReversed(),

    say: (words: Said) => words[LANGUAGES.indexOf(language)],
    // Some of the fonts have no width for spaces that hold together.
    money: (amount: number, currency?: string | null) =>
      formatMoney(amount, currency, language).replace(/\s/g, ' '),

    /** Another page of the shop, in the same theme. */
    link(page = 'home', query: Record<string, string> = {}) {
      const search = new URLSearchParams({...query, ...(token && {preview_token: token})})
      const path = page === 'home' ? place : `${place}/${encodeURIComponent(page)}`
      return search.size ? `${path}?${search}` : path
    },
    /** A page of the app. */
    inApp: (path: string) => `${world.addresses.backend}${path}`,
  }
}

export type Visit = ReturnType<typeof visitOf>
export type Ware = Visit['products'][number]
