import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {Alone, PageOf} from '../page-of'
import type {PlusRoute} from '../plus-sheet/plus-store'

interface RideDestination {
  label: string
  lat?: number
  lng?: number
}

/** The pages of the inbox island, each with what it is opened with. */
export interface HubPages {
  home: Alone
  /** `to` is the destination, also in words alone, `session` the assistant's that asked for the ride. */
  ride: {to?: string | RideDestination; requestId?: string; session?: string}
  /** `session` is the assistant's that opened it. */
  eat: {session?: string}
  drive: Alone
  orders: Alone
  customers: Alone
  /** Products and services together. */
  catalogue: Alone
  drafts: Alone
  returns: Alone
  affiliates: Alone
  bookings: Alone
  hours: Alone
  team: Alone
  products: Alone
  services: Alone
  store: Alone
  delivery: Alone
  /** A page of the plus sheet, shown here. */
  sheet: {route: PlusRoute; title: string}
}
export type HubRoute = PageOf<HubPages>

export interface HubEntry {
  /** Its page keeps its state for as long as the entry is in the stack. */
  id: string
  route: HubRoute
}

export const HUB_HOME = 'home'

let made = 0
const entry = (route: HubRoute): HubEntry => ({id: `h${++made}`, route})

/** The island's own first page lies under all others. */
const ROOT: readonly HubEntry[] = [{id: 'home', route: {name: HUB_HOME}}]
const store = createStore(ROOT)

export const hubEntries = store.get
export const useHubEntries = () => store.useValue()

export const pushHubPage = (route: HubRoute) => store.set(entries => [...entries, entry(route)])

/** In place of a page of the same name on top, so that it starts anew with what it is given. */
export const pushFreshHubPage = (route: HubRoute) =>
  store.set(entries => {
    const top = entries.at(-1)
    const below =
      entries.length > 1 && top?.route.name === route.name ? entries.slice(0, -1) : entries
    return [...below, entry(route)]
  })

/** The first page stays. */
export const dropHubPages = (count: number) =>
  store.set(entries =>
    entries.length > 1 ? entries.slice(0, Math.max(1, entries.length - count)) : entries,
  )

export const dropHubPage = () => dropHubPages(1)

/** Back to the first page, or to it and one page over it. */
export const resetHubPages = (route?: HubRoute) => store.set(route ? [...ROOT, entry(route)] : ROOT)

registerAccountReset('hub pages', () => resetHubPages())
