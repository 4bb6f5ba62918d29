import type {MessageDescriptor} from '@lingui/core'
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {IS_GAMES_APP} from '@/env'

/** What the assistant has had enough of for now. */
export type AssistantLimit =
  'questions' | 'photo' | 'writing' | 'insights' | 'budget' | 'rate' | 'photo-size'

const CODES = new Map<unknown, AssistantLimit>([
  ['DAILY_LIMIT', 'questions'],
  ['AI_DAILY_LIMIT', 'photo'],
  ['CONTENT_GEN_LIMIT', 'writing'],
  ['INSIGHTS_LIMIT', 'insights'],
  ['AI_BUDGET', 'budget'],
  ['RATE_LIMITED', 'rate'],
])

/** The limit that a failed request has met, if it was one. */
export function aiLimitOf(error: unknown): AssistantLimit | null {
  const {code, status} = (error ?? {}) as {code?: unknown; status?: unknown}
  const named = CODES.get(code)
  if (named) return named
  if (!IS_GAMES_APP && (code === 'PHOTO_TOO_LARGE' || status === 413)) return 'photo-size'
  return status === 429 ? 'rate' : null
}

const LINES: Record<AssistantLimit, MessageDescriptor> = {
  questions: msg`You have used up today’s questions to the assistant.`,
  photo: msg`You have used up today’s photos for the assistant.`,
  writing: msg`You have used up today’s help with writing.`,
  insights: msg`You have used up today’s insights.`,
  budget: msg`The assistant’s budget is used up for now.`,
  rate: msg`That was a bit much at once. Try again in a moment.`,
  'photo-size': msg`This photo is too large to send.`,
}

/** Tells people so. */
export function aiLimitLine(limit: string): string | undefined {
  const line = Object.hasOwn(LINES, limit) ? LINES[limit as AssistantLimit] : undefined
  return line && i18n._(line)
}
