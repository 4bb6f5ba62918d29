import {useEffect, useState} from 'react'
import {messageOf} from '@/lib/errors/log'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {logger} from '@/logger'
import {openPlayer, type Player} from '@/platform/audio-player'
import type {LiveSound, RoomSound} from './session/types'

/** Under the voices. */
const VOLUME = 0.35
/** What began so short a time ago plays from its start. */
const TOO_SHORT_S = 0.5

export const liveSoundOf = (sound: SoundRecord): LiveSound => ({
  id: sound.id,
  title: sound.title ?? '',
  url: sound.audioUrl ?? '',
  cover: sound.thumbnailUrl,
  durationMs: sound.durationMs,
})

/** Where everybody else is in it, in seconds. */
function secondsInto({durationMs}: LiveSound, startedAt: number, now = Date.now()) {
  const elapsed = Math.max(0, now - startedAt)
  const offset = (durationMs ? elapsed % durationMs : elapsed) / 1000
  return offset > TOO_SHORT_S ? offset : 0
}

interface Line {
  onSound(listener: (sound: RoomSound) => void): () => void
  sendSound(sound: RoomSound): void
}

/** The sound that a room hears together: each phone plays it itself, in step with the others. */
export function useRoomSound({onSound, sendSound}: Line, isAudible: boolean) {
  const [room, setRoom] = useState<RoomSound>({sound: null, startedAt: 0})
  useEffect(
    () =>
      onSound(now =>
        // After a tunnel the room says once more what plays: it goes on.
        setRoom(before =>
          before.sound?.id === now.sound?.id && before.startedAt === now.startedAt ? before : now,
        ),
      ),
    [onSound],
  )
  useEffect(
    () => (isAudible && room.sound ? play(room.sound, room.startedAt) : undefined),
    [isAudible, room],
  )
  return {
    now: room.sound,
    play: (sound: LiveSound) => sendSound({sound, startedAt: Date.now()}),
    stop: () => sendSound({sound: null, startedAt: Date.now()}),
  }
}

function play(sound: LiveSound, startedAt: number) {
  let player: Player | undefined
  let isOver = false
  try {
    const opened = openPlayer(sound.url, () => {}, {loops: true})
    player = opened
    opened.setVolume(VOLUME)
    const from = secondsInto(sound, startedAt)
    if (from) void opened.seek(from).then(() => !isOver && opened.play())
    else opened.play()
  } catch (error) {
    logger.warn('live: the room sound could not play', {safeMessage: messageOf(error)})
  }
  return () => {
    isOver = true
    try {
      player?.close()
    } catch {}
  }
}
