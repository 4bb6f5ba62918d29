import type {Capability, Project, Vertical} from '@/lib/business/api/projects'

/** What a business is, for whoever runs it. */
export const PROJECT_KINDS = ['stay', 'services', 'shop', 'food', 'page', 'custom'] as const
export type ProjectKind = (typeof PROJECT_KINDS)[number]

const KINDS: Record<string, ProjectKind> = {
  stay: 'stay',
  salon: 'services',
  spa: 'services',
  freelancer: 'services',
  trades: 'services',
  automotive: 'services',
  restaurant: 'food',
  ecommerce: 'shop',
  creator: 'shop',
  other: 'custom',
}

export const isVertical = (value: unknown): value is Vertical =>
  typeof value === 'string' && Object.hasOwn(KINDS, value)

/** `hasStore` counts only where the vertical says nothing. */
export function kindOfProject({vertical}: Pick<Project, 'vertical'>, hasStore: boolean) {
  if (vertical && Object.hasOwn(KINDS, vertical)) return KINDS[vertical]
  return hasStore ? 'shop' : 'page'
}

/**
 * What a business offers first; nothing where it only shows itself. Who sells and takes bookings has services besides.
 */
export function offerOf(
  kind: ProjectKind,
  project: Pick<Project, 'capabilities' | 'settings'>,
): 'rooms' | 'menu' | 'services' | 'products' | undefined {
  switch (kind) {
    case 'stay':
      return 'rooms'
    case 'food':
      return 'menu'
    case 'services':
      return 'services'
    case 'page':
      return undefined
    case 'custom':
      if (project.settings.menu) return 'menu'
  }
  if (canDo(project, 'commerce')) return 'products'
  if (canDo(project, 'services-booking')) return 'services'
  return kind === 'shop' ? 'products' : undefined
}

export const isKitchen = (project: Pick<Project, 'vertical' | 'capabilities' | 'settings'>) =>
  offerOf(kindOfProject(project, false), project) === 'menu'

/** Whether people come for a time or for nights alone, in all that somebody runs. */
export function isBookedAlone(
  projects: readonly Pick<Project, 'vertical' | 'capabilities' | 'settings' | 'store'>[] = [],
) {
  const offers = projects.map(one => offerOf(kindOfProject(one, !!one.store), one)).filter(Boolean)
  return offers.length > 0 && offers.every(offer => offer === 'services' || offer === 'rooms')
}

/** Whether it takes money, and has to say how. */
export const isPaidFor = (kind: ProjectKind, project: Pick<Project, 'capabilities'>) =>
  kind === 'custom' ? canSell(project) : kind !== 'page'

/** What can wait for a seller. */
export type WaitingKey = 'bookings' | 'orders' | 'stock' | 'disputes'

/** Whether work of this key can belong to a project of that kind. */
export function waitingFits(kind: ProjectKind, key: WaitingKey): boolean {
  switch (kind) {
    case 'stay':
    case 'services':
      return key === 'bookings'
    case 'shop':
    case 'food':
      return key !== 'bookings'
    case 'page':
      return false
    default:
      return true
  }
}

/** So much of what waits is answered in this business. What is sold out can stay so for good: it counts nowhere. */
export function waitingIn(
  project: Pick<Project, 'vertical' | 'capabilities'>,
  hasStore: boolean,
  doors: readonly {key: WaitingKey; count: number}[],
): number {
  const kind = kindOfProject(project, hasStore)
  const isHere = (key: WaitingKey) => {
    if (kind === 'shop' && key === 'bookings') return canDo(project, 'services-booking')
    return kind === 'custom'
      ? canDo(project, key === 'bookings' ? 'services-booking' : 'commerce')
      : waitingFits(kind, key)
  }
  return countWaiting(doors.filter(({key}) => isHere(key)))
}

export const countWaiting = (doors: readonly {key: WaitingKey; count: number}[]) =>
  doors.reduce((sum, {key, count}) => (key === 'stock' ? sum : sum + count), 0)

const BOOKABLE: Capability[] = ['commerce', 'services-booking', 'link-in-bio']
const PRESETS: Record<string, Capability[]> = {
  salon: BOOKABLE,
  spa: BOOKABLE,
  restaurant: BOOKABLE,
  stay: BOOKABLE,
  trades: BOOKABLE,
  automotive: BOOKABLE,
  freelancer: [...BOOKABLE, 'newsletter'],
  ecommerce: ['commerce', 'link-in-bio', 'seo'],
  creator: ['commerce', 'link-in-bio', 'newsletter'],
}

/** What a new project of the vertical can do. */
export function capabilityPreset(vertical: Vertical | null): Capability[] {
  if (!vertical) return []
  return Object.hasOwn(PRESETS, vertical) ? [...PRESETS[vertical]] : ['commerce', 'link-in-bio']
}

/**
 * For a page that offers what a business still lacks; the app's own road is `capabilityPreset`, when it is
 * made.
 */
export const capabilityPresetDiff = (vertical: Vertical | null, current: Capability[]) =>
  capabilityPreset(vertical).filter(capability => !current.includes(capability))

export const canDo = (project: Pick<Project, 'capabilities'>, capability: Capability) =>
  project.capabilities?.includes(capability) ?? false

/** Whether orders or bookings can come in by it. */
export const canSell = (project: Pick<Project, 'capabilities'>) =>
  canDo(project, 'commerce') || canDo(project, 'services-booking')
