/*
 * Plays a part of a sound over and over while its story is on show. The hook looks the sound up,
 * opens a player once there is an address, and closes it when the address, the part or the look
 * changes. Whether it plays is passed on by an effect of its own, so a pause doesn't open the
 * sound anew. Inside loadSound the player's statuses drive everything: the first loaded one seeks
 * to the start, and each one at the end seeks there again.
 */
import {useEffect, useState} from 'react'
import {AudioSessionManager} from '@/lib/player/session'
import {soundAddress} from '@/lib/player/sound-address'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {logger} from '@/logger'
import {openPlayer, type Player} from '@/platform/audio-player'
import {AUDIO_OWNER_STORY, releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'
import {useSoundQuery} from '@/state/sounds/queries/sounds'

interface Part {
  startMs: number
  /** 0: it plays to its end. */
  endMs: number
}

const TELLS_EVERY_MS = 100

const logFailure = (error: unknown) =>
  logger.warn('Failed to load story sound', {safeMessage: error})

/** A part of a sound that plays over and over, once it is there. */
export function loadSound(address: string, {startMs, endMs}: Part) {
  let player: Player | undefined
  // Checked after the session is set up and again in each status, as both can come after the sound
  // was closed.
  let isOver = false
  let isReady = false
  // Statuses go on coming while a seek is under way; without this, one end would start several
  // seeks.
  let isSeeking = false
  let plays = false

  const follow = () => {
    // Before the first seek the sound would be heard from its very beginning, not from its part.
    // Until then `plays` only holds the wish.
    if (!isReady) return
    if (plays) player?.play()
    else player?.pause()
  }
  const toStart = async () => {
    if (isSeeking) return
    isSeeking = true
    await player?.seek(startMs / 1000)
    isSeeking = false
    isReady = true
    // Takes up what was wished for during the seek. If the sound was closed meanwhile, `player` is
    // undefined and nothing happens.
    follow()
  }
  const close = () => {
    isOver = true
    player?.close()
    player = undefined
  }
  void AudioSessionManager.configureForPlayback().then(() => {
    if (isOver) return
    player = openPlayer(
      address,
      ({isLoaded, hasFinished, hasFailed, position}) => {
        if (isOver) return
        // Positions are in seconds: with an end of 12 000, 11.9 gives 11 900 and plays on, 12
        // gives 12 000 and goes back to the start.
        const hasEnded = hasFinished || (endMs > 0 && position * 1000 >= endMs)
        if (hasFailed) {
          logFailure('the player failed')
          // A player can't be closed while it tells of itself.
          setTimeout(close)
        } else if (isLoaded && (hasEnded || !isReady)) void toStart()
      },
      {tellsEveryMs: TELLS_EVERY_MS},
    )
  })
  return {
    turn(on: boolean) {
      plays = on
      follow()
    },
    close,
  }
}

interface Options {
  story: StoryRecord | undefined
  look: number
  /** The viewer is in front. */
  isOpen: boolean
  plays: boolean
}

/** The sound of the story on show, and no other: it begins anew with each look. */
export function useStorySound({story, look, isOpen, plays}: Options) {
  const {soundId, soundStartMs, soundEndMs} = story ?? {}
  const {data: sound, error} = useSoundQuery(soundId ?? undefined)
  const address = isOpen && soundId ? soundAddress(sound) : undefined
  const startMs = soundStartMs ?? 0
  const endMs = soundEndMs ?? 0
  const [playing, setPlaying] = useState<ReturnType<typeof loadSound>>()

  useEffect(() => {
    if (error) logFailure(error)
  }, [error])
  // `look` isn't read in here; it is a dependency so that another look at the same story closes
  // the player and starts a new one.
  useEffect(() => {
    if (!address) return
    const opened = loadSound(address, {startMs, endMs})
    setPlaying(opened)
    return opened.close
  }, [address, startMs, endMs, look])
  // Runs for a newly opened sound, too, which starts out turned off. Turning one that is closed
  // does nothing.
  useEffect(() => playing?.turn(plays), [playing, plays])
  // A video counts without a sound of its own record, so it asks for the audio focus as well.
  const isHeard = plays && (!!soundId || story?.mediaType === 'video')
  useEffect(() => {
    if (!isHeard) return
    requestAudioFocus(AUDIO_OWNER_STORY)
    return () => releaseAudioFocus(AUDIO_OWNER_STORY)
  }, [isHeard])
  return soundId ? sound : undefined
}
