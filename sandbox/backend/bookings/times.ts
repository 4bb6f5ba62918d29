import type {Diary} from './diary'
import {type Resource, type Rule, type Service, STORE, type Taken} from './rows'
import {dayIn, daysFrom, shiftDay, timeIn, weekdayOf} from './zones'

const MINUTE = 60_000
const STEP_MINUTES = 30
/** What closes before it opens closes on the next morning. */
const NIGHT = 24 * 60

/** The time of day in minutes. */
export const minutesOf = (time: string) => {
  const [hours, minutes] = time.split(':').map(Number)
  return hours * 60 + minutes
}

/** A service for which nobody can be named yet is done by the store itself. */
type Place = Resource | null

function placesFor(diary: Diary, {id}: Service): Place[] {
  const able = diary.bookableFor(id)
  return able.length ? able : [null]
}

/** A resource without hours of its own keeps the store's. */
function rulesOf(diary: Diary, service: Service, place: Place): Rule[] {
  const own = diary.rules.filter(({resource_id}) => resource_id === place?.id)
  if (own.length) return own
  return diary.rules.filter(
    ({resource_id, seller_did}) => resource_id === STORE && seller_did === service.seller_did,
  )
}

/** From when to when it is open on a day, in minutes after midnight. */
function openingsOn(diary: Diary, service: Service, place: Place, day: string) {
  const rules = rulesOf(diary, service, place).filter(
    ({valid_from, valid_until}) =>
      (!valid_from || valid_from <= day) && (!valid_until || day <= valid_until),
  )
  const special = rules.filter(({override_date}) => override_date === day)
  const weekly = rules.filter(
    ({rule_type, weekday}) => rule_type === 'weekly' && weekday === weekdayOf(day),
  )
  return (special.length ? special : weekly)
    .map(({start_time, end_time}) => {
      const [open, close] = [start_time, end_time].map(minutesOf)
      return [open, close > open ? close : close + NIGHT]
    })
    .sort(([a], [b]) => a - b)
}

const overlap = (from: number, to: number, other: {starts_at: string; ends_at: string}) =>
  from < Date.parse(other.ends_at) && Date.parse(other.starts_at) < to

/** Time off, or a closed store: whole days by the clocks of whoever wrote them down, so each is the day of its noon. */
function isOff(diary: Diary, {seller_did}: Service, place: Place, day: string) {
  const noon = timeIn(day, NIGHT / 2, diary.zoneOf(seller_did))
  return diary.exceptions.some(
    exception =>
      exception.seller_did === seller_did &&
      (exception.resource_id === STORE || exception.resource_id === place?.id) &&
      overlap(noon, noon + 1, exception),
  )
}

const isAt = (one: Taken, service: Service, place: Place) =>
  place ? one.resource_ids.includes(place.id) : one.service_id === service.id

/** The break that two visits of one person have between them. */
const breakOf = (first: Service, next: Service) => {
  const travel = Math.max(first.travel_buffer_minutes, next.travel_buffer_minutes)
  return (first.buffer_after_minutes + next.buffer_before_minutes + travel) * MINUTE
}

/** How many more can come at a time: those of the same hour share it. Without `diary` nobody needs a break. */
function placesLeft(
  service: Service,
  place: Place,
  taken: Taken[],
  [from, to]: [from: number, to: number],
  diary?: Diary,
) {
  let left = service.capacity
  for (const one of taken) {
    if (!isAt(one, service, place)) continue
    const other = diary?.services.get(one.service_id)
    const [before, after] = other ? [breakOf(other, service), breakOf(service, other)] : [0, 0]
    if (!overlap(from - before, to + after, one)) continue
    const isSameHour = one.service_id === service.id && Date.parse(one.starts_at) === from
    if (!isSameHour) return 0
    left -= one.party_size
  }
  return Math.max(0, left)
}

type Named = {from: number; to: number; party?: number; among?: string[]}

/**
 * Where there is room at a time that somebody named: between two others, and outside the opening hours, too. Null is the
 * store itself; nothing where all of it is taken.
 */
export function freeAt(
  diary: Diary,
  service: Service,
  {from, to, party = 1, among = []}: Named,
): Place | undefined {
  // For more people than usual its seller has made an exception.
  const room = Math.min(party, service.capacity)
  const taken = diary.taken()
  return placesFor(diary, service)
    .filter(place => !among.length || among.includes(place?.id ?? ''))
    .find(place => placesLeft(service, place, taken, [from, to]) >= room)
}

type Slot = {
  starts_at: string
  ends_at: string
  available_resource_ids: string[]
  capacity_remaining: number
}

type Asked = {resourceId?: string; without?: string}

const takenBut = (diary: Diary, without?: string) => diary.taken().filter(({id}) => id !== without)

/** The free times of a day as it is lived in `tz`, wherever the seller is. */
export function slotsOn(
  diary: Diary,
  service: Service,
  day: string,
  tz: string,
  {resourceId, without}: Asked = {},
): Slot[] {
  const begin = timeIn(day, 0, tz)
  const end = timeIn(shiftDay(day, 1), 0, tz)
  const zone = diary.zoneOf(service.seller_did)
  const taken = takenBut(diary, without)
  const slots = new Map<number, {place: Place; left: number}[]>()
  for (const place of placesFor(diary, service)) {
    if (resourceId && place?.id !== resourceId) continue
    for (const sellersDay of daysFrom(shiftDay(dayIn(begin, zone), -1), dayIn(end - 1, zone))) {
      if (isOff(diary, service, place, sellersDay)) continue
      for (const at of startsOn(diary, service, place, sellersDay, zone)) {
        const to = at + service.duration_minutes * MINUTE
        if (at < begin || at >= end || at <= Date.now()) continue
        const left = placesLeft(service, place, taken, [at, to], diary)
        if (left) slots.set(at, [...(slots.get(at) ?? []), {place, left}])
      }
    }
  }
  return [...slots.entries()]
    .sort(([a], [b]) => a - b)
    .map(([at, free]) => {
      // Who has most room is named first.
      const byRoom = free.toSorted((a, b) => b.left - a.left)
      return {
        starts_at: new Date(at).toISOString(),
        ends_at: new Date(at + service.duration_minutes * MINUTE).toISOString(),
        available_resource_ids: byRoom.flatMap(({place}) => place?.id ?? []),
        capacity_remaining: byRoom[0].left,
      }
    })
}

function startsOn(diary: Diary, service: Service, place: Place, day: string, zone: string) {
  const starts = new Set<number>()
  for (const [open, close] of openingsOn(diary, service, place, day)) {
    for (let at = open; at + service.duration_minutes <= close; at += STEP_MINUTES)
      starts.add(timeIn(day, at, zone))
  }
  return starts
}

type Day = {
  date: string
  available: boolean
  capacity_remaining: number
  available_resource_ids: string[]
}

/** What is left of each day or night. Whoever comes takes a room whole. */
export function daysOf(
  diary: Diary,
  service: Service,
  days: string[],
  {resourceId, without}: Asked = {},
): Day[] {
  const zone = diary.zoneOf(service.seller_did)
  const today = dayIn(Date.now(), zone)
  const taken = takenBut(diary, without)
  return days.map(date => {
    const from = timeIn(date, 0, zone)
    const to = timeIn(shiftDay(date, 1), 0, zone)
    const free = placesFor(diary, service).filter(place => {
      if (resourceId && place?.id !== resourceId) return false
      if (date < today || isOff(diary, service, place, date)) return false
      // People sleep on Sundays, too.
      const isClosed =
        service.booking_unit === 'day' && !openingsOn(diary, service, place, date).length
      const isTaken = (one: Taken) => (one.date_from ? covers(one, date) : overlap(from, to, one))
      return !isClosed && !taken.some(one => isAt(one, service, place) && isTaken(one))
    })
    return {
      date,
      available: free.length > 0,
      capacity_remaining: free.length,
      available_resource_ids: free.flatMap(place => place?.id ?? []),
    }
  })
}

/** The day of leaving is free for the next guest. */
const covers = ({booking_unit, date_from, date_to}: Taken, day: string) =>
  date_from !== null &&
  date_to !== null &&
  date_from <= day &&
  (booking_unit === 'night' ? day < date_to : day <= date_to)

/** The days that a stay takes up. */
export const coveredDays = (unit: Service['booking_unit'], from: string, to: string) =>
  daysFrom(from, unit === 'night' ? shiftDay(to, -1) : to)

const LOOK_AHEAD_DAYS = 90

export function weekOf(diary: Diary, service: Service, resourceId?: string) {
  const places = placesFor(diary, service).filter(place => !resourceId || place?.id === resourceId)
  const zone = diary.zoneOf(service.seller_did)
  const today = dayIn(Date.now(), zone)
  const isOpenOn = (day: string) =>
    service.booking_unit === 'night' ||
    places.some(place => openingsOn(diary, service, place, day).length)
  const isClosedOn = (day: string) => places.every(place => isOff(diary, service, place, day))
  const week = daysFrom(today, shiftDay(today, 6))
  return {
    open_weekdays: week.filter(isOpenOn).map(weekdayOf).sort(),
    closed_dates: daysFrom(today, shiftDay(today, LOOK_AHEAD_DAYS)).filter(isClosedOn),
  }
}
