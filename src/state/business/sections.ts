import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {Project} from '@/lib/business/api/projects'
import {canDo, kindOfProject, offerOf, type ProjectKind} from '@/lib/business/kind'
import {isOfProject} from '@/lib/business/shop-project'
import {useBusiness} from '@/state/business/business'
import {useWaitingHere} from '@/state/business/doors/waiting-here'
import {useProjectQuery, useProjectsQuery} from '@/state/business/queries/projects'
import {useInventoryDashboardQuery} from '@/state/shop/queries/inventory'
import type {TabOfRoom} from '@/state/studio/rooms/table'

type SectionKey = 'today' | 'listings' | 'services' | 'bookings' | 'orders' | 'money' | 'pages'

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

const BY_KIND: Record<Exclude<ProjectKind, 'shop' | 'custom'>, readonly SectionKey[]> = {
  stay: ['today', 'listings', 'bookings', 'money', 'pages'],
  services: ['today', 'listings', 'bookings', 'money', 'pages'],
  food: ['today', 'listings', 'orders', 'money', 'pages'],
  page: ['today', 'pages'],
}

type Able = Pick<Project, 'capabilities' | 'settings'>

/** The parts of a business, in their order. A shop, and one of its owner's own making, has those that it can do. */
export function sectionKeysOf(kind: ProjectKind, project: Able): readonly SectionKey[] {
  if (kind !== 'shop' && kind !== 'custom') return BY_KIND[kind]
  const books = canDo(project, 'services-booking')
  const offer = offerOf(kind, project)
  const own: [SectionKey, boolean][] = [
    ['today', true],
    ['listings', !!offer],
    ['services', books && offer !== 'services'],
    ['bookings', books],
    ['orders', kind === 'shop' || canDo(project, 'commerce')],
    ['money', !!offer],
    ['pages', true],
  ]
  return own.flatMap(([key, has]) => (has ? key : []))
}

const LABELS: Record<SectionKey, MessageDescriptor> = {
  today: msg`Today`,
  listings: msg`Products`,
  services: msg`Services`,
  bookings: msg`Bookings`,
  orders: msg`Orders`,
  money: msg`Money`,
  pages: msg`Pages`,
}

const GRID: Content = {kind: 'grid'}
const room = (...tab: TabOfRoom): Content => ({kind: 'room', tab})

function contentOf(key: SectionKey, offer: ReturnType<typeof offerOf>): Content {
  switch (key) {
    case 'listings':
      if (offer === 'rooms') return GRID
      if (offer === 'menu') return {kind: 'menu'}
      return room('ProductsHub', offer === 'services' ? 'services' : 'products')
    case 'services':
      return room('ProductsHub', 'services')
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
  const {data: projects} = useProjectsQuery()
  const {orders, bookings} = useWaitingHere(project?.id)
  const kind = project && kindOfProject(project, project.store !== null)
  // The stock names no project: it is that of the shop.
  const hasStock =
    !!project && kind === 'shop' && canDo(project, 'commerce') && isOfProject(project.id, projects)
  const {data: stock} = useInventoryDashboardQuery(hasStock)
  if (!project || !kind) return null

  const offer = offerOf(kind, project)
  const labelOf = (key: SectionKey) => {
    if (key !== 'listings') return t(LABELS[key])
    if (offer === 'rooms') return t({message: 'Rooms', context: 'Of a guesthouse'})
    if (offer === 'menu') return t`Menu`
    return t(LABELS[offer === 'services' ? 'services' : 'listings'])
  }
  const counts: {[key in SectionKey]?: number} = {
    bookings: bookings.length,
    orders: orders.length,
    listings: hasStock ? (stock?.outOfStock ?? 0) : 0,
  }
  return {
    kind,
    sections: sectionKeysOf(kind, project).map(key => ({
      key,
      label: labelOf(key),
      count: counts[key] ?? 0,
      content: contentOf(key, offer),
    })),
  }
}

/** The part of that name, else the first one. */
export const currentSection = ({sections}: BusinessSections, key: string | null) =>
  sections.find(section => section.key === key) ?? sections[0]!

/**
 * Whether a next step belongs to this project. The first room of a stay is asked for by its checklist, and a kitchen fills
 * its menu: it has no products of its own.
 */
export function readyStep(
  doorKey: string,
  project: Pick<Project, 'id' | 'capabilities' | 'settings'>,
  kind: ProjectKind,
) {
  const [step] = ['menu', 'service', 'hours', 'product'].filter(
    step => doorKey === `${step}-${project.id}`,
  )
  if (step === 'service') return kind !== 'stay'
  if (step === 'product') return offerOf(kind, project) !== 'menu'
  return !!step
}
