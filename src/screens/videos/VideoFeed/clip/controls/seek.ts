import type {VideoPlayer} from '@/platform/video-player'

/** A player that was moved tells of its old place for a while. No longer than this is it not believed. */
const BELIEVED_AFTER_MS = 500
const NEAR_SECONDS = 0.4

/** Moves a player, and tells which of its times are those from before. */
export function createSeek(player: VideoPlayer, now = Date.now) {
  let target: {seconds: number; until: number} | undefined
  return {
    to(fraction: number) {
      const seconds = fraction * player.duration
      target = {seconds, until: now() + BELIEVED_AFTER_MS}
      player.currentTime = seconds
    },
    isStale(seconds: number) {
      if (!target) return false
      if (Math.abs(seconds - target.seconds) > NEAR_SECONDS && now() < target.until) return true
      target = undefined
      return false
    },
  }
}
