import type {LivePoll} from '@/lib/live/api/streaming/polls'
import {latinDigits} from '@/lib/numbers/read'

/** What is asked: nothing as long as there is no question with two answers. */
export function pollOf(question: string, options: readonly string[]) {
  const asked = question.trim()
  const given = options.map(text => text.trim()).filter(Boolean)
  return asked && given.length >= 2 ? {question: asked, options: given} : undefined
}

/** Whole coins: whatever stands between the digits is left out. */
export const coinsOf = (typed: string) => Number(latinDigits(typed).replace(/\D/g, ''))

/** How much of all votes each answer has, and which is lit: one's own, after the end the winner. */
export function resultOf({options, myVote}: LivePoll, isOver: boolean) {
  const votes = options.map(option => option.votes)
  const total = votes.reduce((sum, count) => sum + count, 0)
  const most = Math.max(...votes)
  const winner = total > 0 && votes.filter(count => count === most).length === 1
  return {
    total,
    shares: votes.map(count => (total ? count / total : 0)),
    lit: isOver ? (winner ? votes.indexOf(most) : undefined) : (myVote ?? undefined),
  }
}
