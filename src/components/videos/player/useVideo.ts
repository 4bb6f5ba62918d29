import {useEffect, useState} from 'react'
import type {VideoPlayer} from '@/platform/video-player'
import {useVideoPlayer} from '@/platform/video-players'
import {followFilm} from '@/state/videos/film-focus'
import {forgetPlace, keepPlace, placeOf} from '@/state/videos/left-at'

interface Options {
  loops?: boolean
  /** Asked as it begins. */
  isMuted?: () => boolean
  /** It has the phone's own controls: they pause it without a word. */
  hasControls?: boolean
  /** It does not begin by itself. */
  waits?: boolean
}

/** Plays it from where it was left. Gives what ends that. */
function begin(
  player: VideoPlayer,
  uri: string,
  {loops = false, isMuted, hasControls = false, waits = false}: Options,
  onFailure: () => void,
) {
  const {seconds, isPaused = waits} = placeOf(uri)
  player.loop = loops
  player.muted = isMuted?.() ?? false
  player.replace(uri)
  if (seconds) player.currentTime = seconds
  if (!isPaused) player.play()
  const listeners = [
    player.addListener('timeUpdate', ({currentTime}) => keepPlace(uri, {seconds: currentTime})),
    player.addListener('playingChange', ({isPlaying}) => {
      if (hasControls) keepPlace(uri, {isPaused: !isPlaying})
    }),
    player.addListener('playToEnd', () => {
      if (!loops) forgetPlace(uri)
    }),
    player.addListener('statusChange', ({status}) => {
      if (status === 'error') onFailure()
    }),
  ]
  const unfollow = followFilm(player)
  return () => {
    for (const listener of listeners) listener.remove()
    unfollow()
  }
}

/**
 * A video that plays while `isWanted`, from where it was left. There is no player until one is free, and
 * none after a failure.
 */
export function useVideo(uri: string, isWanted: boolean, options: Options = {}) {
  const {loops, isMuted, hasControls, waits} = options
  const [hasFailed, setFailed] = useState(false)
  const player = useVideoPlayer(isWanted && !hasFailed)
  useEffect(
    () => player && begin(player, uri, {loops, isMuted, hasControls, waits}, () => setFailed(true)),
    [player, uri, loops, isMuted, hasControls, waits],
  )
  return {player, hasFailed, retry: () => setFailed(false)}
}
