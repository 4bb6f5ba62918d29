import {id, date as instant, list, number} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {publicGet} from '@/lib/api/mirvak/public'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {fieldOf, firstOf, numberOf, type Wire} from '@/lib/api/mirvak/wire'
import {localDateKey} from '@/lib/days'
import {kindOf} from '@/lib/errors/kinds'
import {COMMERCE} from '@/lib/trade/api/request'

/** One time at which a service can begin. */
export interface AvailabilitySlot {
  startsAt: string
  endsAt: string
  availableResourceIds?: string[]
  /** Places that are still free. */
  capacityRemaining?: number
}

/** Whether somebody can be had at that time. Where nobody says who is free, nobody is ruled out. */
export const isFreeAt = ({availableResourceIds: free}: AvailabilitySlot, resourceId: string) =>
  !free || free.includes(resourceId)

/** Whether so many can come at that time. Where nobody says how many places are left, nobody is turned away. */
export const hasRoomFor = (
  {capacityRemaining: left = Number.POSITIVE_INFINITY}: Pick<AvailabilitySlot, 'capacityRemaining'>,
  people: number,
) => left >= people

export interface WeeklyAvailability {
  /** 0 is Sunday. */
  openWeekdays: number[]
  closedDates: string[]
}

/** Days from the first to the last, with the places that are left on each. */
export interface RangeAvailability {
  from: string
  to: string
  capacityRemaining: number
  availableResourceIds?: string[]
}

interface Asked {
  serviceId: string
  tz?: string
  resourceId?: string
}

const WEEKLY_LIMIT_MS = 8000
const TIMES_LIMIT_MS = 12_000

/** Never fails: a slow backend must not close a calendar. */
export async function queryWeeklyAvailability({
  serviceId,
  resourceId,
  tz,
}: Asked): Promise<WeeklyAvailability> {
  const path = `/api/v1/storefront/services/${idInPath(serviceId)}/weekly-availability`
  const read = () =>
    publicGet(formQuery(path, ifSet({resource_id: resourceId, tz})), {
      failure: 'Failed to load weekly availability',
      within: WEEKLY_LIMIT_MS,
    })
  const body = await read().catch((): Wire => ({}))
  const data = isRecord(body.data) ? body.data : body
  return {
    openWeekdays: Array.isArray(data.open_weekdays) ? data.open_weekdays : [0, 1, 2, 3, 4, 5, 6],
    closedDates: Array.isArray(data.closed_dates) ? data.closed_dates : [],
  }
}

async function readTimes(
  {serviceId, tz = 'UTC', resourceId}: Asked,
  days: Record<string, string>,
  failure: string,
): Promise<Wire> {
  const path = `${COMMERCE}/services/${idInPath(serviceId)}/availability?`
  const query = {...days, tz, ...ifSet({resource_id: resourceId})}
  try {
    return await publicGet(formQuery(path, query), {failure, within: TIMES_LIMIT_MS})
  } catch (error) {
    if ((error as Error).name !== 'TimeoutError' && kindOf(error) !== 'given-up') throw error
    throw new MirvakApiError('Server is slow — retry in a moment', 0, 'TIMEOUT')
  }
}

export async function queryAvailability({
  date,
  ...asked
}: Asked & {date: string}): Promise<AvailabilitySlot[]> {
  const body = await readTimes(asked, {date}, 'Failed to load slots')
  const slots = (isRecord(body.data) ? body.data.slots : undefined) ?? body.slots
  const rows = Array.isArray(slots) ? slots.filter(isRecord) : []
  return rows.flatMap(slot => {
    const [startsAt, endsAt] = [instant(slot.starts_at), instant(slot.ends_at)]
    if (!startsAt || !endsAt) return []
    return {
      startsAt,
      endsAt,
      availableResourceIds: list(id)(slot.available_resource_ids),
      capacityRemaining: number(slot.capacity_remaining),
    }
  })
}

export async function queryRangeAvailability({
  from,
  to,
  ...asked
}: Asked & {from: string; to: string}): Promise<RangeAvailability[]> {
  return readRanges(await readTimes(asked, {from, to}, 'Failed to load availability'))
}

/** A full time is a day of the phone's. */
function dayOf(value: unknown): string | undefined {
  if (typeof value !== 'string') return
  if (/^\d{4}-\d{2}-\d{2}$/.test(value)) return value
  const time = new Date(value)
  return Number.isNaN(time.getTime()) ? undefined : localDateKey(time)
}

export function readRanges(body: Wire): RangeAvailability[] {
  const data = body.data ?? body
  const found = isRecord(data) ? firstOf(data, 'ranges', 'dates', 'days', 'slots') : data
  const rows = Array.isArray(found) ? found.filter(isRecord) : []
  return rows.flatMap(row => {
    const from = dayOf(row.from) ?? dayOf(row.date) ?? dayOf(row.starts_at)
    if (!from) return []
    const resources = fieldOf(row, 'availableResourceIds')
    return {
      from,
      to: dayOf(row.to) ?? dayOf(row.date) ?? from,
      capacityRemaining: placesOf(row),
      availableResourceIds: Array.isArray(resources) ? resources : undefined,
    }
  })
}

function placesOf(row: Wire): number {
  const isFree = typeof row.available === 'boolean' ? Number(row.available) : undefined
  const places = fieldOf(row, 'capacityRemaining') ?? isFree ?? row.capacity ?? 1
  return Math.max(0, Math.floor(numberOf(places) ?? 0))
}
