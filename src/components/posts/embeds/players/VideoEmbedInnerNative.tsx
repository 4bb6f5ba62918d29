/*
 * Draws the playing video of a post: the native view, its thumbnail until the first frame, and the
 * controls that fit its kind. useVideo hands out the player, and the view's ref carries the
 * commands for full screen, playback and sound. A gif stays muted and gets its own controls, while
 * other videos follow feedSound, which the sound button also writes back. Pausing is noted through
 * keepPlace under the player's uri.
 */
import {useLingui} from '@lingui/react/macro'
import {type RefObject, useEffect, useEffectEvent, useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {VideoView} from '@/atproto/lexicon/embed'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a} from '@/components/theme'
import {Captions} from '@/components/videos/player/Captions'
import {useVideo} from '@/components/videos/player/useVideo'
import {VideoFailure} from '@/components/videos/player/VideoFailure'
import type {VideoPlayer} from '@/platform/video-player'
import {useIsVideoPlaying, useVideoStatus} from '@/platform/video-players'
import {feedSound} from '@/state/posts/feed-sound'
import {keepPlace} from '@/state/videos/left-at'
import {GifPresentationControls} from './GifPresentationControls'
import {PlayButtonIcon} from './PlayButtonIcon'
import {type RizazadVideoHandle, RizazadVideoView} from './RizazadVideoView'
import {ControlButton, TimeIndicator} from './VideoControls'

interface Props {
  embed: VideoView
  /** The languages of the post, for the captions. */
  langs?: string[]
  /** It was opened by a press on its picture: it fills the screen at once. */
  opensFull: boolean
}

const isFeedSilent = () => !feedSound.get()
const always = () => true

/** A post's video while it is the one that plays. */
export function VideoEmbedInnerNative({embed, langs, opensFull}: Props) {
  const {t} = useLingui()
  const {playlist, thumbnail, alt} = embed
  const isGif = embed.presentation === 'gif'
  // The mute rule is passed as a function, so isFeedSilent reads feedSound when it is called and
  // not when this renders.
  const {player, hasFailed, retry} = useVideo(playlist, true, {
    loops: true,
    isMuted: isGif ? always : isFeedSilent,
  })
  // Holds the player whose first frame has appeared, not a mere flag. When another player takes
  // over, the two differ again and the thumbnail covers the view until the new one has drawn.
  const [drawn, setDrawn] = useState<VideoPlayer>()
  const view = useRef<RizazadVideoHandle>(null)
  // An effect event reads the current opensFull without making it a dependency, so a later change
  // of that prop alone does not open full screen.
  const open = useEffectEvent(() => opensFull && view.current?.enterFullscreen())
  // The player may be missing at first, so this waits for it. The ref is already attached when
  // effects run.
  useEffect(() => {
    if (player) open()
  }, [player])

  // The order of the cases matters: a failure is shown whether or not there is a player, and the
  // branches after the second can rely on having one. On leaving full screen the muting is set
  // anew, to true for a gif and to the feed's setting for the rest, whatever was done there.
  return (
    <View style={StyleSheet.absoluteFill}>
      <RizazadVideoView
        ref={view}
        player={player}
        contentFit="cover"
        onFirstFrameRender={() => setDrawn(player)}
        onFullscreenExit={() => player && setMuted(player, isGif || isFeedSilent())}
      />
      {(!player || drawn !== player) && (
        <FadingImage source={thumbnail} style={StyleSheet.absoluteFill} />
      )}
      {hasFailed ? (
        <VideoFailure onRetry={retry} />
      ) : !player ? (
        <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, styles.still]}>
          <PlayButtonIcon />
        </View>
      ) : isGif ? (
        <GifControls player={player} view={view} alt={alt} />
      ) : (
        <>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={alt || t`Video`}
            accessibilityHint={t`Shows the video on the whole screen`}
            onPress={event => {
              // Keeps the press from also reaching a pressable around the video.
              event.stopPropagation()
              view.current?.enterFullscreen()
            }}
            style={StyleSheet.absoluteFill}
          />
          <Captions player={player} playlist={playlist} langs={langs} />
          <Controls player={player} view={view} />
        </>
      )}
    </View>
  )
}

function setMuted(player: VideoPlayer, isMuted: boolean) {
  player.muted = isMuted
}

interface ControlsProps {
  player: VideoPlayer
  view: RefObject<RizazadVideoHandle | null>
}

/**
 * Both hooks are called while the props are built, which is allowed because they run on every
 * render in the same order.
 */
function GifControls({player, view, alt}: ControlsProps & {alt: string | undefined}) {
  return (
    <GifPresentationControls
      isPlaying={useIsVideoPlaying(player)}
      isLoading={useVideoStatus(player) === 'loading'}
      altText={alt}
      onPress={() => view.current?.togglePlayback()}
    />
  )
}

/** Half of what lies between the two buttons. */
const BETWEEN = 6
/**
 * Each button's touch area grows on one side only. The two buttons ask useReading for opposite
 * sides, so the choice follows the reading direction.
 */
const SLOPS = {left: {left: BETWEEN}, right: {right: BETWEEN}}

/**
 * The icons and labels come from the player's state and from feedSound, not from local state, so
 * they also follow changes made elsewhere.
 */
function Controls({player, view}: ControlsProps) {
  const {t} = useLingui()
  const {atEnd, either} = useReading()
  const isPlaying = useIsVideoPlaying(player)
  const hasSound = feedSound.useValue()
  const PlayOrPause = isPlaying ? Pause : Play
  const Sound = hasSound ? Speaker : Mute
  return (
    <>
      <TimeLeft player={player} />
      <ControlButton
        label={isPlaying ? t`Pause video` : t`Play the video`}
        accessibilityHint=""
        onPress={() => {
          // isPlaying still has its value from before the press. If the video was playing, it is
          // true, and the place is therefore kept as paused.
          view.current?.togglePlayback()
          if (player.uri) keepPlace(player.uri, {isPaused: isPlaying})
        }}
        hitSlop={SLOPS[either('right', 'left')]}
        style={atEnd(40)}
      >
        <PlayOrPause width={13} fill="#FFFFFF" />
      </ControlButton>
      <ControlButton
        label={hasSound ? t`Turn the sound off` : t`Turn the sound on`}
        accessibilityHint={t`For all videos in feeds`}
        onPress={() => {
          view.current?.toggleMuted()
          // Read only after the toggle: a player that was muted now has muted false, so feedSound
          // becomes true for the other videos too.
          feedSound.set(!player.muted)
        }}
        hitSlop={SLOPS[either('left', 'right')]}
        style={atEnd(6)}
      >
        <Sound width={13} fill="#FFFFFF" />
      </ControlButton>
    </>
  )
}

/**
 * Rounds up, so 61 seconds with 0.5 played still gives 61, and a position past the end gives 0. A
 * duration of 0 or NaN is not known yet and gives NaN, for which no time can be written.
 */
const secondsLeft = ({duration, currentTime}: VideoPlayer) =>
  duration ? Math.max(0, Math.ceil(duration - currentTime)) : Number.NaN

function TimeLeft({player}: {player: VideoPlayer}) {
  const [left, setLeft] = useState(() => secondsLeft(player))
  useEffect(() => {
    // The listener belongs to this one player and is removed when the player changes or the
    // component goes, or it would go on setting state for the old one.
    const listener = player.addListener('timeUpdate', () => setLeft(secondsLeft(player)))
    return () => listener.remove()
  }, [player])
  return <TimeIndicator time={left} />
}

/**
 * The still play icon covers the whole box, so it must let presses through to what lies beneath.
 */
const styles = StyleSheet.create({
  still: {pointerEvents: 'none'},
})
