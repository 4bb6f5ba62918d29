import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {Project} from '@/lib/business/api/projects'
import {canDo, kindOfProject, type ProjectKind} from '@/lib/business/kind'
import {useBusiness} from '@/state/business/business'
import {useWaiting} from '@/state/business/doors/waiting'
import {useProjectQuery} from '@/state/business/queries/projects'
import {useInventoryDashboardQuery} from '@/state/shop/queries/inventory'
import type {TabOfRoom} from '@/state/studio/rooms/table'

type SectionKey = 'today' | 'listings' | 'bookings' | 'orders' | 'money' | 'pages'

/** Tiles, those of the dishes, or a tab of one of the seller's rooms. */
type Content = {kind: 'grid' | 'menu'} | {kind: 'room'; tab: TabOfRoom}

/** One part of a business in its tab. */
export interface BusinessSection {
  key: SectionKey
  label: string
  /** So many things in it want attention. */
  count: number
  content: Content
}

export interface BusinessSections {
  kind: ProjectKind
  sections: BusinessSection[]
}

const BY_KIND: Record<Exclude<ProjectKind, 'custom'>, readonly SectionKey[]> = {
  stay: ['today', 'listings', 'bookings', 'money', 'pages'],
  services: ['today', 'listings', 'bookings', 'money', 'pages'],
  shop: ['today', 'listings', 'orders', 'money', 'pages'],
  food: ['today', 'listings', 'orders', 'money', 'pages'],
  page: ['today', 'pages'],
}

/** The parts of a business, in their order. One of its owner's own making has those that it can do. */
export function sectionKeysOf(
  kind: ProjectKind,
  project: Pick<Project, 'capabilities'>,
): readonly SectionKey[] {
  if (kind !== 'custom') return BY_KIND[kind]
  const books = canDo(project, 'services-booking')
  const sells = canDo(project, 'commerce')
  const own: [SectionKey, boolean][] = [
    ['today', true],
    ['listings', books || sells],
    ['bookings', books],
    ['orders', sells],
    ['money', books || sells],
    ['pages', true],
  ]
  return own.flatMap(([key, has]) => (has ? key : []))
}

const LABELS: Record<SectionKey, MessageDescriptor> = {
  today: msg`Today`,
  listings: msg`Products`,
  bookings: msg`Bookings`,
  orders: msg`Orders`,
  money: msg`Money`,
  pages: msg`Pages`,
}

const GRID: Content = {kind: 'grid'}
const room = (...tab: TabOfRoom): Content => ({kind: 'room', tab})

function contentOf(key: SectionKey, kind: ProjectKind, books: boolean): Content {
  switch (key) {
    case 'listings':
      if (kind === 'stay') return GRID
      if (kind === 'food') return {kind: 'menu'}
      return room('ProductsHub', kind === 'services' || books ? 'services' : 'products')
    case 'bookings':
      return room('BookingsHub', 'bookings')
    case 'orders':
      return room('OrdersHub', 'all')
    case 'money':
      return room('MoneyHub', 'overview')
    default:
      return GRID
  }
}

/** What the project in the tab consists of; nothing until that is known, or while none is shown. */
export function useBusinessSections(): BusinessSections | null {
  const {t} = useLingui()
  const {mode, projectId} = useBusiness()
  const isShown = mode === 'status' || mode === 'switch'
  const {data: project} = useProjectQuery(isShown && projectId ? projectId : '')
  const {doors} = useWaiting()
  const waits = (wanted: string) => doors.find(({key}) => key === wanted)?.count ?? 0
  const sells = project ? canDo(project, 'commerce') : false
  const {data: stock} = useInventoryDashboardQuery(sells && waits('stock') > 0)
  if (!project) return null

  const kind = kindOfProject(project, project.store !== null)
  const books = canDo(project, 'services-booking')
  const labelOf = (key: SectionKey) => {
    if (key === 'listings' && kind === 'stay')
      return t({message: 'Rooms', context: 'Of a guesthouse'})
    if (key === 'listings' && kind === 'food') return t`Menu`
    if (key === 'listings' && (kind === 'services' || books)) return t`Services`
    return t(LABELS[key])
  }
  const counts: {[key in SectionKey]?: number} = {
    bookings: waits('bookings'),
    orders: waits('orders'),
    listings: kind === 'shop' ? (stock?.outOfStock ?? 0) : 0,
  }
  return {
    kind,
    sections: sectionKeysOf(kind, project).map(key => ({
      key,
      label: labelOf(key),
      count: counts[key] ?? 0,
      content: contentOf(key, kind, books),
    })),
  }
}

/** The part of that name, else the first one. */
export const currentSection = ({sections}: BusinessSections, key: string | null) =>
  sections.find(section => section.key === key) ?? sections[0]!

/** Whether a next step belongs to this project. The first room of a stay is asked for by its checklist. */
export const readyStep = (doorKey: string, projectId: string, kind: ProjectKind) =>
  ['menu', 'service', 'hours', 'product'].some(step => doorKey === `${step}-${projectId}`) &&
  !(kind === 'stay' && doorKey === `service-${projectId}`)
