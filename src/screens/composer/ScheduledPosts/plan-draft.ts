import {MINUTE} from '@/base/time'
import type {PlanInput, ScheduledPost} from '@/lib/composer/api/plans'
import {localDateKey} from '@/lib/days'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {dayClock} from '@/lib/strings/clock'
import {firstDay, timesOf} from '@/screens/live/Schedule/when'
import {lengthAsPost} from '@/state/composer/finish'

export interface PlanDraft {
  text: string
  /** As a key. */
  day: string
  /** "09:30:00" */
  time: string
}

const USUAL = '09:00:00'

/** The half hours that are left of a day, and the time of a post that is planned for another minute. */
export function timesFor(day: string, kept: string | undefined, now: Date): string[] {
  const times = timesOf(day, now)
  const isOdd = kept && !times.includes(kept) && isAhead({day, time: kept}, now)
  return isOdd ? [...times, kept].sort() : times
}

/** In the morning, or soon when that has passed. */
export function usualTime(day: string, now: Date): string {
  const times = timesOf(day, now)
  return times.find(time => time >= USUAL) ?? times[0]
}

const instantOf = ({day, time}: Pick<PlanDraft, 'day' | 'time'>) => new Date(`${day}T${time}`)

/** A post needs a minute to get ready. */
export const isAhead = (when: Pick<PlanDraft, 'day' | 'time'>, now = new Date()) =>
  instantOf(when).getTime() - now.getTime() >= MINUTE

interface Beginning {
  /** The one that is changed. */
  post?: Pick<ScheduledPost, 'text' | 'scheduled_at'>
  /** For which a new one is meant. */
  day?: string
}

/** What the form opens with: a time that has passed gives way to the next one. */
export function draftOf({post, day}: Beginning, now = new Date()): PlanDraft {
  const text = post?.text ?? ''
  const at = new Date(post?.scheduled_at ?? Number.NaN)
  if (at.getTime() - now.getTime() >= MINUTE) {
    return {text, day: localDateKey(at), time: `${dayClock(at)}:00`}
  }
  const first = firstDay(now)
  const start = day && day > first ? day : first
  return {text, day: start, time: usualTime(start, now)}
}

export const canSend = (text: string) => !!text.trim() && lengthAsPost(text) <= MAX_GRAPHEME_LENGTH

export const inputOf = (draft: PlanDraft, status: PlanInput['status']): PlanInput => ({
  text: draft.text.trim(),
  status,
  scheduled_at: instantOf(draft).toISOString(),
})
