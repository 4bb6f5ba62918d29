/*
 * Turns the user's businesses into short prompts, at most one for each, and finds their own next
 * stay among the bookings they made. Projects are sorted into kitchens, bookable ones and shops,
 * and only the queries that those need are enabled. The answers become a `Known` for each project,
 * `nextStep` picks the step from it, and the step selects label, glyph and where a press leads.
 * Answers that are still missing are passed on as undefined and not as a lack.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueries} from '@tanstack/react-query'
import type {Booking} from '@/lib/bookings/api/record'
import type {Project} from '@/lib/business/api/projects'
import {canDo, isKitchen} from '@/lib/business/kind'
import {getSellerProducts} from '@/lib/shop/api/products'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {
  useBookableSummaryQuery,
  useServicesSummaryQuery,
} from '@/state/bookings/queries/services/services'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useFoodMenuTreeQuery} from '@/state/food/queries/menu'
import {useSession} from '@/state/session'
import {navigate} from '@/state/shell/navigation/ref'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {type Known, nextStep, type Step} from './next-step'
import {nextStay} from './stay'

/** One short next step for a business. */
export interface Door {
  /** The step and the project: "menu-p1". */
  key: string
  label: string
  /** The business that it is for. */
  trailing: string
  mark: {kind: 'glyph'; glyph: 'clock' | 'add'}
  onPress: () => void
}

/** A page of the seller's rooms. */
type RoomPage = {name: 'hours' | 'money'}
export type OpenRoom = (title: string, page: RoomPage) => void

const LABELS: Record<Step, MessageDescriptor> = {
  menu: msg`Put up your menu`,
  service: msg`Add your first service`,
  hours: msg`Set your opening hours`,
  product: msg`Add your first product`,
}

/**
 * Kitchens come first, then bookable projects, then shops, so a project falls under one of them at
 * most. One that can do both bookings and commerce is bookable, and its shelf is never asked for.
 */
const isBookable = (project: Project) => !isKitchen(project) && canDo(project, 'services-booking')
const isShop = (project: Project) =>
  !isKitchen(project) && !isBookable(project) && canDo(project, 'commerce')

/** Whether each shop has something on sale, as far as that is known. */
function useShelves(projects: readonly Project[]): Record<string, boolean | undefined> {
  const did = useSession().currentAccount?.did ?? ''
  const shops = projects.filter(isShop)
  return useQueries({
    queries: shops.map(({id}) => ({
      queryKey: [COMMERCE_QUERY_KEYS.sellerProducts, did, 'any', id],
      // One product is enough to answer the question, hence the limit of 1. What is cached under
      // this key is a boolean, so a query that keeps the products themselves needs another key.
      queryFn: async () => {
        const {products} = await getSellerProducts(did, {
          status: 'active',
          limit: '1',
          projectId: id,
        })
        return products.length > 0
      },
      staleTime: 60_000,
    })),
    // Results come in the order of the queries, so the position leads back to the shop. Both must
    // be built from the same `shops` list. A shop without an answer stays undefined.
    combine: shelves => Object.fromEntries(shelves.map(({data}, at) => [shops[at]!.id, data])),
  })
}

function useHasMenu(enabled: boolean): boolean | undefined {
  const {data} = useFoodMenuTreeQuery(enabled)
  // Undefined says that the menu is not known yet; false would already prompt for one.
  if (!data) return
  const sections = data.menus.flatMap(menu => menu.sections)
  // Sections without items don't count: a menu with three empty sections is still no menu.
  return data.unsectioned.length > 0 || sections.some(({items}) => items.length > 0)
}

/** What each of the user's businesses lacks most, and where they sleep next themselves. */
export function useDoors({openRoom}: {openRoom: OpenRoom}): {stay?: Booking; rest: Door[]} {
  const {t} = useLingui()
  const {hasSession, currentAccount} = useSession()
  const {data: projects = []} = useProjectsQuery()
  const {data: bookings = []} = useMyBookingsQuery({enabled: hasSession})

  const books = projects.some(isBookable)
  // The queries form a chain: services are counted only where some project takes bookings, and
  // availability is asked for only once that count is above 0.
  const services = useServicesSummaryQuery(books).data?.total
  const summary = useBookableSummaryQuery({did: currentAccount?.did, enabled: books && !!services})
  const hasMenu = useHasMenu(projects.some(isKitchen))
  const shelves = useShelves(projects)
  // Only the shelves are looked up by project. The menu, the count of services and the hours are
  // one answer for the whole account, so two salons share them.
  const knownOf = (project: Project): Known => ({
    hasProducts: isKitchen(project) ? hasMenu : shelves[project.id],
    services,
    hasHours: summary.data?.hasAvailability,
  })

  // The record type demands an entry for every `Step`, here and in `LABELS`, so a new step won't
  // compile until it has both.
  const ways: Record<Step, (project: Project) => void> = {
    menu: () => navigate('MenuRoom'),
    service: ({id, vertical}) =>
      vertical === 'stay'
        ? openSheetPage({name: 'project-room', id})
        : openSellComposer('service', {projectId: id}),
    hours: () => openRoom(t`Opening hours`, {name: 'hours'}),
    product: ({id}) => openSellComposer('product', {projectId: id}),
  }
  const doorOf = (project: Project): Door[] => {
    const step = nextStep(project, knownOf(project))
    if (!step) return []
    // Has to match the test for "stay" in `ways.service`, or the label would promise a room and
    // the press open something else.
    const isRoom = step === 'service' && project.vertical === 'stay'
    return [
      {
        key: `${step}-${project.id}`,
        label: isRoom ? t`Add your first room` : t(LABELS[step]),
        trailing: project.title.trim() || t`Your business`,
        mark: {kind: 'glyph', glyph: step === 'hours' ? 'clock' : 'add'},
        onPress: () => ways[step](project),
      },
    ]
  }
  // Projects without a next step give an empty list and vanish here; the others keep the order of
  // `projects`.
  return {stay: nextStay(bookings), rest: projects.flatMap(doorOf)}
}
