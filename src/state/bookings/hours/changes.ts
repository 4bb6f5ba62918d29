import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import type {Times} from '@/lib/bookings/hours'

/**
 * What somebody asked for, until the server's list shows it. Changing a range replaces its rule by
 * another, so ranges go by the id under which they were first seen: a field stays the same field while
 * somebody types in it.
 */
export interface Change {
  gone: readonly string[]
  coming: readonly AvailabilityRule[]
  /** When the server had done it. A list that is newer knows it. */
  doneAt?: number
}

export interface Changes {
  /** In the order in which they were asked for. */
  list: readonly Change[]
  /** The rule that stands for a range by now; null where there never was one. */
  standing: ReadonlyMap<string, AvailabilityRule | null>
}

export const NO_CHANGES: Changes = {list: [], standing: new Map()}

const isOpen = ({doneAt}: Change, listedAt: number) => doneAt === undefined || listedAt < doneAt

/** The ranges as they were asked for. */
export function shownRules(
  rules: readonly AvailabilityRule[],
  {list, standing}: Changes,
  listedAt: number,
): AvailabilityRule[] {
  const firstIds = new Map([...standing].flatMap(([id, rule]) => (rule ? [[rule.id, id]] : [])))
  const known = rules.map(rule => ({...rule, id: firstIds.get(rule.id) ?? rule.id}))
  return list
    .filter(change => isOpen(change, listedAt))
    .reduce((now, {gone, coming}) => {
      const replaced = new Set([...gone, ...coming.map(({id}) => id)])
      return [...now.filter(({id}) => !replaced.has(id)), ...coming]
    }, known)
}

/** Leaves out what the list knows by now. */
export const openChanges = (list: readonly Change[], listedAt: number) =>
  list.filter(change => isOpen(change, listedAt))

const COMING = 'coming-'
let made = 0

/** A range that the server does not know yet. */
export const newRange = (weekday: number, times: Times): AvailabilityRule => ({
  id: `${COMING}${++made}`,
  resourceId: '',
  ruleType: 'weekly',
  weekday,
  overrideDate: null,
  validFrom: null,
  validUntil: null,
  ...times,
})

export const isComing = (id: string) => id.startsWith(COMING)
