import type {FoodHours} from '@/lib/food/api/settings'
import {latinDigits} from '@/lib/numbers/read'
import {twoDigits} from '@/lib/strings/clock'

export interface TypedRange {
  open: string
  close: string
}

/** When a kitchen is open, while it is edited. */
export interface HoursState {
  /** The kitchen has opening hours at all. */
  on: boolean
  /** By weekday, of which 0 is Sunday. */
  days: TypedRange[][]
  /** Missing until hours were saved, or somebody has typed one: then it is that of the kitchen's place. */
  tz?: string
}

export const DAYS = [0, 1, 2, 3, 4, 5, 6]
export const FIRST_RANGE: TypedRange = {open: '12:00', close: '22:00'}
export const NEXT_RANGE: TypedRange = {open: '18:00', close: '23:00'}

const UNSEEN = /[\s\u200E\u200F\u061C\u2066-\u2069]/g
const TYPED = /^(\d{1,2})(?:[:.h]?(\d{2}))?h?$/i

/** "9", "930", "9h30" and "٩:٣٠" as "09:00" and "09:30"; nothing for what is no time. Only a day's end is 24:00. */
export function clockTime(text: string, isEnd = false): string | undefined {
  const [, hours, minutes = '00'] = TYPED.exec(latinDigits(text).replace(UNSEEN, '')) ?? []
  if (!hours || Number(minutes) > 59) return
  const time = `${twoDigits(hours)}:${minutes}`
  return time < '24:00' || (isEnd && time === '24:00') ? time : undefined
}

/** Hours that end on the next day. */
export const isOvernight = ({open, close}: TypedRange) => close < open

function isKnownZone(tz: string) {
  try {
    return Boolean(tz && new Intl.DateTimeFormat('en', {timeZone: tz}))
  } catch {
    return false
  }
}

export const hoursOf = (hours: FoodHours | null, tz?: string | null): HoursState => ({
  on: hours !== null,
  days: DAYS.map(day => hours?.[day] ?? []),
  tz: tz || undefined,
})

/** The first switching on opens every day: a kitchen that never opens is nobody's wish. */
export const switched = (state: HoursState, on: boolean): HoursState => ({
  ...state,
  on,
  days: on && state.days.every(day => !day.length) ? DAYS.map(() => [FIRST_RANGE]) : state.days,
})

type Saved = {hours: FoodHours | null; tz: string | null}

export function hoursToSave({
  on,
  days,
  tz = '',
}: HoursState): Saved | {problem: 'time' | 'same' | 'zone'} {
  if (!on) return {hours: null, tz: null}
  const hours: FoodHours = {}
  for (const day of DAYS) {
    const kept: TypedRange[] = []
    for (const range of days[day] ?? []) {
      const open = clockTime(range.open)
      const close = clockTime(range.close, true)
      if (!open || !close) return {problem: 'time'}
      if (open === close) return {problem: 'same'}
      kept.push({open, close})
    }
    hours[day] = kept
  }
  const zone = tz.trim()
  return isKnownZone(zone) ? {hours, tz: zone} : {problem: 'zone'}
}
