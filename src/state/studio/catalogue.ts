/*
 * Holds the list of pages and workspace views that the studio offers, and searches it. An entry is
 * built from a route or from a focused view and takes its title from the table of that kind, so
 * names are kept in one place. A search first drops the groups that aren't for this account, then
 * the entries that can't open here, then those whose names don't match. What is left is put in
 * order, without the groups that have become empty.
 */
import type {MessageDescriptor} from '@lingui/core'
import {findByWords} from '@/lib/strings/find'
import type {RouteName} from '@/state/shell/routes/table'
import {routeOf} from '@/state/shell/routes/table'
import {canOpen} from '@/state/shell/routes/v1'
import {FOCUSED_TITLES, type FocusedKey} from '@/state/studio/queries/focused/titles'

/** A page that opens without being told what to show, or a view that fills the workspace. */
export interface StudioEntry {
  /**
   * The route's name or the view's key. Case matters: "Wallet" is a page and "wallet" a view, and
   * both stand in the same group.
   */
  key: string
  title: MessageDescriptor
  route?: RouteName
  /**
   * An entry has either this or a route, and what it has decides whether it can open.
   */
  focused?: FocusedKey
}

interface StudioGroup {
  key: string
  screens: readonly StudioEntry[]
}

/**
 * The title is taken for granted, so a name that the route table doesn't hold would throw as soon
 * as this module loads.
 */
const route = (name: RouteName): StudioEntry => ({
  key: name,
  title: routeOf(name)!.title,
  route: name,
})
const view = (key: FocusedKey): StudioEntry => ({key, title: FOCUSED_TITLES[key], focused: key})

/**
 * A group's key decides who sees it: those who don't sell get "creator" and "account" alone. Each
 * key of FOCUSED_TITLES needs an entry in some group, which the test of the catalogue checks. The
 * lists are `as const` so that each name is checked against the routes or views instead of
 * widening to string.
 */
const CATALOGUE: readonly StudioGroup[] = [
  {
    key: 'creator',
    screens: [
      ...(['CreatorAnalytics', 'ProfileViewers', 'Schedule'] as const).map(route),
      ...(['ScheduledPosts', 'ContentCalendar', 'BroadcastChannels'] as const).map(route),
      route('VerificationRequest'),
      ...(['scheduled-content', 'content-perf', 'social-recap', 'story-recap'] as const).map(view),
      ...(['stream-recap', 'replay-perf', 'scheduled-streams', 'cohost-invites'] as const).map(
        view,
      ),
      ...(['battle-live', 'battle-upcoming', 'battle-result', 'sound-virality'] as const).map(view),
      ...(['stitches', 'broadcast', 'milestones'] as const).map(view),
      ...(['profile-views', 'algorithm-attribution'] as const).map(view),
    ],
  },
  {
    key: 'growth',
    screens: [
      ...(['Analytics', 'ContentAttribution'] as const).map(route),
      ...(['attribution', 'affiliates'] as const).map(view),
      ...(['cart-abandonment', 'live-shopping', 'store-health'] as const).map(view),
    ],
  },
  {
    key: 'account',
    screens: [
      ...(['Wallet', 'PayoutHistory'] as const).map(route),
      ...(['wallet', 'payout', 'gift-income', 'subscriptions', 'domain', 'setup'] as const).map(
        view,
      ),
    ],
  },
  {
    key: 'orders',
    screens: [
      ...(['Sales', 'OrdersCommand', 'ReturnsManagement', 'DraftOrders', 'Customers'] as const).map(
        route,
      ),
      ...(['pipeline', 'disputes', 'returns', 'customers'] as const).map(view),
    ],
  },
  {
    key: 'catalogue',
    screens: [
      ...(['Products', 'Inventory', 'ManageCollections', 'Discounts'] as const).map(route),
      ...(['low-stock', 'discounts'] as const).map(view),
    ],
  },
  {
    key: 'storefront',
    screens: [
      ...(['StoreSettings', 'StorefrontWindow', 'StorefrontBuilder'] as const).map(route),
      ...(['StorefrontThemes', 'StorefrontDomains', 'StorefrontAnalytics'] as const).map(route),
      route('BuildStorefront'),
    ],
  },
  {key: 'team', screens: (['TeamRoom', 'AffiliateApplications'] as const).map(route)},
]

const FIRST = ['creator', 'growth', 'account']
/**
 * "account" gives 2, while "orders" and "team" both give 3 and keep their order, as the sort is
 * stable. Without the check, indexOf would give -1 for them and put them in front.
 */
const rank = ({key}: StudioGroup) => (FIRST.includes(key) ? FIRST.indexOf(key) : FIRST.length)

/** Without the empty ones, those of a creator first. */
export const inGroupOrder = (groups: readonly StudioGroup[]) =>
  groups.filter(({screens}) => screens.length > 0).toSorted((one, other) => rank(one) - rank(other))

interface Wanted {
  typed: string
  /**
   * Handed in so that the search goes by the names as the user reads them.
   */
  translate: (words: MessageDescriptor) => string
  /** Only the workspace can show what fills it. */
  hasFocused: boolean
  sells: boolean
}

/** The pages and views whose names hold every typed word, wherever it stands in them. */
export function findStudioScreens({typed, translate, hasFocused, sells}: Wanted): StudioGroup[] {
  // A page asks the route table whether it can open; an entry without a route is a view and needs
  // the workspace.
  const isOpen = ({route: name}: StudioEntry) => (name ? canOpen(name) : hasFocused)
  const groups = CATALOGUE.filter(({key}) => sells || key === 'creator' || key === 'account')
  // Ordering comes last because the search is what empties groups: "low run" leaves only
  // "low-stock", so only the group "catalogue" comes back.
  return inGroupOrder(
    groups.map(({key, screens}) => ({
      key,
      screens: findByWords(screens.filter(isOpen), typed, ({title}) => translate(title)),
    })),
  )
}
