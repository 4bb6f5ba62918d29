/*
 * Keeps one video's place and its drawing in step, both ways. A time from PlayerListener first
 * passes isStale, then goes to the UI thread, where followTime writes the shared values and, when
 * mirrored, the bar. A seek comes from the bar or from OwnLine as a fraction, and goes through the
 * one seek object whose memory isStale asks.
 */
import {useEffect, useRef, useState} from 'react'
import {useDerivedValue, useSharedValue} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import type {VideoPlayer} from '@/platform/video-player'
import {bindWatchedPlayer} from '@/state/shell/spine/watched'
import {noteTaste} from '@/state/shell/taste'
import {PlayerListener} from './PlayerListener'
import {SeekLine} from './SeekLine'
import {createSeek} from './seek'
import {followTime} from './updates'

interface Props {
  player: VideoPlayer
  post: PostView
  /** The bar below shows how far the video is, and moves it. Else a line of the scrubber's own does. */
  mirrorToSpine: boolean
  width: number
  setDuration: (seconds: number) => void
}

/** Follows the video in front, and lets a finger move it. */
export function Scrubber({player, post, mirrorToSpine, width, setDuration}: Props) {
  const currentTimeSV = useSharedValue(player.currentTime)
  const durationSV = useSharedValue(player.duration)
  // Made once and kept: it remembers the target of the last jump, and a new one at each render
  // would let old times through.
  const [seek] = useState(() => createSeek(player))
  const isNoted = useRef(false)
  useEffect(() => (mirrorToSpine ? bindWatchedPlayer(seek.to) : undefined), [mirrorToSpine, seek])

  const isStale = (seconds: number) => {
    if (seek.isStale(seconds)) return true
    // Stale times have returned by now, so they cannot count as watching. A 60-second video is
    // noted once per mount, at the first time past 30, even when a seek led there.
    if (!isNoted.current && player.duration > 0 && seconds > player.duration / 2) {
      isNoted.current = true
      noteTaste(post, 'watched')
    }
    return false
  }
  const updateTime = (currentTime: number, duration: number) => {
    'worklet'
    followTime({currentTimeSV, durationSV, mirrorToSpine}, currentTime, duration)
  }
  return (
    <>
      <PlayerListener
        player={player}
        setDuration={setDuration}
        updateTime={updateTime}
        isStale={isStale}
      />
      {!mirrorToSpine && (
        <OwnLine
          currentTimeSV={currentTimeSV}
          durationSV={durationSV}
          width={width}
          onSeek={seek.to}
        />
      )}
    </>
  )
}

type LineProps = Record<
  'currentTimeSV' | 'durationSV',
  ReturnType<typeof useSharedValue<number>>
> & {
  width: number
  onSeek: (fraction: number) => void
}

function OwnLine({currentTimeSV, durationSV, width, onSeek}: LineProps) {
  const isSeeking = useSharedValue(false)
  const progress = useSharedValue(0)
  useDerivedValue(() => {
    const duration = durationSV.get()
    // 15 of 60 seconds gives 0.25. An unknown duration gives 0 instead of a division by zero, and
    // a time past the end stays at 1.
    const now = duration > 0 ? Math.min(1, currentTimeSV.get() / duration) : 0
    if (!isSeeking.get()) progress.set(now)
  })
  return (
    <SeekLine
      progress={progress}
      isSeeking={isSeeking}
      width={width}
      onSeek={onSeek}
      duration={durationSV}
    />
  )
}
