import {createStore} from '@/base/store'
import {sendReaction} from '@/lib/live/api/streaming/chat'

export interface Heart {
  id: number
  /** Nothing is the plain heart. */
  emoji?: string
}

/** More at a time nobody tells apart. */
const MOST = 24
export const RISE_MS = 2600

/** What rises over the picture just now. The layer that draws it hears of it, and nobody else. */
export function createHearts() {
  const rising = createStore<readonly Heart[]>([])
  let last = 0
  return {
    rising,
    raise(emoji?: string) {
      last += 1
      const heart = {id: last, emoji}
      rising.set(hearts => [...hearts, heart].slice(-MOST))
    },
    /** It has faded. */
    drop: (id: number) => rising.set(hearts => hearts.filter(heart => heart.id !== id)),
  }
}

export type Hearts = ReturnType<typeof createHearts>

const MOST_A_SECOND = 5
const HEART = '❤️'

/**
 * One's own hearts rise at the tap, and come back from the server with everybody else's: as many of those
 * are skipped as were sent.
 */
export function createHeartCounter(hearts: Hearts, send = sendReaction) {
  let skips = 0
  let sentAt: number[] = []
  return {
    tap(streamId: string, emoji = HEART) {
      hearts.raise(emoji === HEART ? undefined : emoji)
      const now = Date.now()
      sentAt = sentAt.filter(at => now - at < 1000)
      if (sentAt.length >= MOST_A_SECOND) return
      sentAt.push(now)
      skips += 1
      send(streamId, emoji).catch(() => {
        skips = Math.max(0, skips - 1)
      })
    },
    /** Somebody's reaction, or the echo of one's own. In a full room not all of them find a place. */
    hear(emoji: unknown) {
      if (skips > 0) skips -= 1
      else if (hearts.rising.get().length < MOST) {
        hearts.raise(typeof emoji === 'string' && emoji !== HEART ? emoji : undefined)
      }
    },
  }
}
