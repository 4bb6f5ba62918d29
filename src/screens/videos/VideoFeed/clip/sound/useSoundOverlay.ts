import {useEffect, useState} from 'react'
import {AudioSessionManager} from '@/lib/player/session'
import {soundAddress} from '@/lib/player/sound-address'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {openPlayer, type Player} from '@/platform/audio-player'
import type {VideoPlayer} from '@/platform/video-player'
import {useIsSoundPreviewed} from '@/state/sounds/preview'
import {useSoundByPostQuery} from '@/state/sounds/queries/sounds'
import {useVideoStripControl} from '@/state/videos/video-strip/strip'
import {followVideo, type LoadedSound} from './follow'

interface Options {
  postUri: string
  videoUrl: string
  player: VideoPlayer | undefined
  /** The clip is in front and may sound. */
  active: boolean
}

const folderOf = (address = '') => address.slice(0, address.lastIndexOf('/'))

/**
 * The sound was taken from this very video: both have the same still, which lies beside the video. The
 * video's own track keeps better time.
 */
const isOwn = ({thumbnailUrl}: SoundRecord, videoUrl: string) =>
  folderOf(thumbnailUrl) === folderOf(videoUrl)

/** Lets a clip sound like the sound that its post took, in place of its own. */
export function useSoundOverlay({postUri, videoUrl, player, active}: Options) {
  const {data: record} = useSoundByPostQuery(postUri)
  const address = soundAddress(record)
  const isBorrowed = !!record && !isOwn(record, videoUrl)
  const sound = useLoadedSound(active && isBorrowed ? address : undefined)
  const isPreviewed = useIsSoundPreviewed()
  // Until the clip is announced nobody knows whether it may be heard.
  const isHeard = useVideoStripControl('muted') === false && !isPreviewed
  const speed = useVideoStripControl('speed') ?? 1
  const isSilenced = active && (sound !== undefined || isPreviewed)

  useEffect(() => {
    if (!player || !isSilenced) return
    const {volume} = player
    // Before the sound plays: the phone lets only one of the two have the speaker.
    player.volume = 0
    return () => {
      player.volume = volume
    }
  }, [player, isSilenced])

  useEffect(() => {
    if (player && sound && isHeard) return followVideo(player, sound)
  }, [player, sound, isHeard])

  useEffect(() => sound?.player.setSpeed(speed), [sound, speed])

  return {
    hasSound: address !== undefined,
    soundTitle: record?.title ?? null,
    soundId: record?.id ?? null,
  }
}

/** The player of this address once it can play. One that fails is none. */
function useLoadedSound(address: string | undefined) {
  const [sound, setSound] = useState<LoadedSound>()
  useEffect(() => {
    if (!address) return
    let player: Player | undefined
    let isOver = false
    const close = () => {
      player?.close()
      player = undefined
      setSound(undefined)
    }
    void AudioSessionManager.configureForPlayback().then(() => {
      if (isOver) return
      const own = openPlayer(
        address,
        ({isLoaded, hasFailed, duration}) => {
          if (hasFailed) close()
          else if (isLoaded) setSound(now => now ?? {player: own, duration})
        },
        {loops: true},
      )
      player = own
    })
    return () => {
      isOver = true
      close()
    }
  }, [address])
  return address ? sound : undefined
}
