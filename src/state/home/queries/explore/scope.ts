import {HOUR} from '@/base/time'
import {type SentenceAction, townOf} from '@/lib/actions/action'
import {interestKeywords} from '@/lib/feeds/api/interest-keywords'
import {STALE} from '@/state/queries'

/** How long what a tab shows counts as fresh. */
export const TAB_FRESH_MS = STALE.MINUTES.FIVE

const HOURS = {today: 24, week: 7 * 24, month: 30 * 24}

type Span = keyof typeof HOURS

/** What a tab's posts are narrowed to. */
export interface GridScope {
  /** What somebody types takes the place of everything else. */
  typed?: string
  town?: string
  span?: Span
}

/** For a topic that nothing was said about yet. */
export const FIRST_LOOK: GridScope = {span: 'week'}

const isSpan = (span = ''): span is Span => Object.hasOwn(HOURS, span)

/** What a tab's sentence says about its posts. */
export function scopeOf(action: SentenceAction | undefined, typed: string): GridScope | undefined {
  if (!action) return
  const span = action.slots.span?.value
  return {typed, town: townOf(action.slots), span: isSpan(span) ? span : undefined}
}

/** The oldest posts that still count. It changes by whole hours, so that one answer serves for one. */
export function sinceOf(span?: string): string | undefined {
  if (!isSpan(span)) return
  const thisHour = Math.floor(Date.now() / HOUR) * HOUR
  return new Date(thisHour - HOURS[span] * HOUR).toISOString()
}

const isArabic = (word: string) => /[\u0600-\u06ff]/.test(word)

/** What to search for when somebody reads about an interest in this language. */
export function topicWord(interest: string, appLanguage: string): string {
  const words = interestKeywords[interest] ?? []
  const arabic = appLanguage.startsWith('ar') && words.find(isArabic)
  return arabic || words[0] || interest
}

export function topicQuery(interest: string, appLanguage: string, {typed, town, span}: GridScope) {
  const words = typed?.trim()
  if (words) return {query: words, since: undefined}
  const word = topicWord(interest, appLanguage)
  return {query: town ? `${word} ${town}` : word, since: sinceOf(span)}
}
