import type {MutedWord} from '@/atproto/lexicon/actor'
import {DAY} from '@/base/time'

/** How long a word can stay muted; any other choice is for ever. */
const DURATIONS: Record<string, number | undefined> = {
  '24_hours': DAY,
  '7_days': 7 * DAY,
  '30_days': 30 * DAY,
}

interface MutedWordForm {
  text: string
  /** "content" among them mutes the word in texts too, not in tags alone. */
  targets: string[]
  duration: string
  excludeFollowing: boolean
}

export function toMutedWord(form: MutedWordForm, now = Date.now()): MutedWord {
  const {text, targets, duration, excludeFollowing} = form
  const lasts = DURATIONS[duration]
  return {
    value: text,
    targets: targets.includes('content') ? ['tag', 'content'] : ['tag'],
    actorTarget: excludeFollowing ? 'exclude-following' : 'all',
    ...(lasts && {expiresAt: new Date(now + lasts).toISOString()}),
  }
}
