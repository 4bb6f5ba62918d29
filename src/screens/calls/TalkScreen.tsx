/*
 * Draws a call from the first outgoing ring until it ends, switching between a face with a status
 * and live pictures as video tracks come and go. TalkScreen works out who can be seen and stacks
 * the layers accordingly; Head and Controls lie on top and can be hidden by a tap on the other's
 * picture. Streams and actions come from the call context, the state of the call from the prop.
 * OwnPicture only computes the limits within which SelfView may place the user's own picture.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {MirvakAudioCallGlyph as Handset} from '@/components/icons/MirvakAudioCallGlyph'
import {MirvakVideoCallGlyph as Camera} from '@/components/icons/MirvakVideoCallGlyph'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {CallBackdrop, CallVeil} from '@/screens/calls/kit/CallBackdrop'
import {CallControl} from '@/screens/calls/kit/CallControl'
import {CallIdentity, RINGED} from '@/screens/calls/kit/CallIdentity'
import {ControlsTray, useTrayBottom} from '@/screens/calls/kit/ControlsTray'
import {CALL, TRAY_HEIGHT} from '@/screens/calls/kit/look'
import {RemoteMutedNote, StatusLine, VideoTitle} from '@/screens/calls/kit/notes'
import {SelfView} from '@/screens/calls/kit/SelfView'
import {useVideoTracks} from '@/screens/calls/kit/useVideoTracks'
import {useCall} from '@/state/calls/context'
import type {ActiveCall} from '@/state/calls/types'
import {place} from './place'
import {useCallWords} from './words'

interface Props {
  call: ActiveCall
  onMinimize: () => void
}

const COMES = FadeIn.duration(160)
const GOES = FadeOut.duration(160)

/** The placed call, and the one that runs, with sound alone or with pictures. */
export function TalkScreen({call, onMinimize}: Props) {
  const {t} = useLingui()
  const {localStream, remoteStream} = useCall()
  const theirs = useVideoTracks(remoteStream)
  const own = useVideoTracks(localStream)
  const words = useCallWords(call)
  // Holds the wish to hide the controls, not whether they are hidden; that also takes a picture of
  // the other side, as worked out below.
  const [isBare, setBare] = useState(false)

  const isRinging = call.state === 'ringing-out'
  // A stream alone is not enough: it needs a video track, and the other side must not have
  // switched the camera off. With sound only, the face and status stay.
  const seesThem = remoteStream !== null && theirs.count > 0 && !call.remoteIsVideoOff
  // The same test for the user's own camera. While ringing out, the own picture fills the screen;
  // afterwards it moves into the small view.
  const seesSelf = localStream !== null && own.count > 0 && !call.isVideoOff
  // Without their picture there is nothing to tap that would bring the controls back, so they show
  // regardless of isBare. When the picture returns, isBare still holds and they hide again.
  const hidesControls = isBare && seesThem
  // Later children lie over earlier ones: backdrop, pictures, veil, the surface that takes taps,
  // then face, own picture and controls. Moved further down, the tap surface would cover the
  // buttons. A new version of their tracks changes the key and so mounts a fresh view.
  return (
    <View testID="runningCall" style={StyleSheet.absoluteFill}>
      <CallBackdrop avatar={call.remoteAvatar} />
      {seesThem && (
        <View testID="theirPicture" style={StyleSheet.absoluteFill}>
          {/* Its sound is played beside it, and goes on without the picture. */}
          <StreamView
            key={theirs.version}
            isMuted
            address={addressOf(remoteStream)}
            style={StyleSheet.absoluteFill}
          />
        </View>
      )}
      {isRinging && seesSelf && (
        <StreamView
          isMirrored
          isMuted
          address={addressOf(localStream)}
          style={StyleSheet.absoluteFill}
        />
      )}
      {(seesThem || (isRinging && seesSelf)) && !hidesControls && <CallVeil />}
      {seesThem && (
        <Pressable
          role="button"
          accessibilityLabel={hidesControls ? t`Show the controls` : t`Hide the controls`}
          testID="callPicture"
          onPress={() => setBare(!isBare)}
          style={StyleSheet.absoluteFill}
        />
      )}
      {!seesThem && (
        <View style={[place.identity, styles.untouched]}>
          <CallIdentity
            ringing={isRinging}
            name={call.remoteName}
            avatar={call.remoteAvatar}
            status={
              <>
                <StatusLine text={words} since={call.startedAt} />
                {call.remoteIsMuted && <RemoteMutedNote />}
              </>
            }
          />
        </View>
      )}
      {seesSelf && !isRinging && <OwnPicture stream={localStream} isAlone={hidesControls} />}
      {!hidesControls && (
        <>
          <Animated.View entering={COMES} exiting={GOES} style={[styles.edge, {top: 0}]}>
            <Head call={call} words={words} hasPicture={seesThem} onMinimize={onMinimize} />
          </Animated.View>
          <Animated.View entering={COMES} exiting={GOES} style={[styles.edge, {bottom: 0}]}>
            <Controls call={call} />
          </Animated.View>
        </>
      )}
    </View>
  )
}

interface HeadProps extends Props {
  /**
   * Undefined when there is nothing to say about the state; the banner under the title is then
   * left out.
   */
  words: string | undefined
  hasPicture: boolean
}

/**
 * Distance from the top inset to the foot of the head: the head starts 8 below the inset and is at
 * least as high as the round button. OwnPicture counts on it, so it has to change together with
 * the top set in Head.
 */
const HEAD = CALL.GLASS + 8

function Head({call, words, hasPicture, onMinimize}: HeadProps) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {atStart} = useReading()
  // The title is drawn only over a picture, since without one CallIdentity already tells the name
  // and the status. The button to minimize stays in both cases, and is placed by reading
  // direction.
  return (
    <View style={[styles.head, {top: top + 8}]}>
      {hasPicture && (
        <View style={styles.title}>
          <VideoTitle name={call.remoteName} since={call.startedAt} muted={call.remoteIsMuted} />
          {words && (
            <View style={styles.banner}>
              <StatusLine text={words} />
            </View>
          )}
        </View>
      )}
      <PressableScale
        targetScale={0.92}
        role="button"
        accessibilityLabel={t`Back to the app`}
        accessibilityHint={t`The call goes on`}
        testID="callMinimize"
        onPress={onMinimize}
        style={[styles.glass, atStart(CALL.SIDE)]}
      >
        <Down width={22} height={22} fill={CALL.white} />
      </PressableScale>
    </View>
  )
}

function Controls({call}: {call: ActiveCall}) {
  const {t} = useLingui()
  const {hangUp, toggleMute, toggleSpeaker, toggleVideo, localStream} = useCall()
  const {isLoud, isMuted, isVideoOff} = call
  // Lit means something different from button to button: the speaker is lit when loud and the
  // camera when video is on, but the microphone is lit when it is muted. Video can't be toggled
  // without a local stream or while the call is still ringing out.
  return (
    <ControlsTray>
      <CallControl
        icon={Speaker}
        isLit={isLoud}
        label={t({message: 'Speaker', context: 'Of a phone'})}
        testID="callSpeaker"
        onPress={toggleSpeaker}
      />
      <CallControl
        icon={Camera}
        isLit={!isVideoOff}
        disabled={!localStream || call.state === 'ringing-out'}
        label={t`Video`}
        testID="callVideo"
        onPress={toggleVideo}
      />
      <CallControl
        icon={isMuted ? MicSlash : Mic}
        isLit={isMuted}
        label={t({message: 'Mute', context: 'Of the microphone'})}
        testID="callMute"
        onPress={toggleMute}
      />
      <CallControl
        isTurned
        icon={Handset}
        tone="end"
        label={t({message: 'End', context: 'A call'})}
        testID="callEnd"
        onPress={hangUp}
      />
    </ControlsTray>
  )
}

/** In its corner, clear of the head, the controls and the other's face while they are there. */
function OwnPicture({stream, isAlone}: {stream: MediaStream; isAlone: boolean}) {
  const {width, height} = useWindowDimensions()
  const {top} = useSafeAreaInsets()
  const bottom = useTrayBottom()
  // The room left beside the centred face once the picture and a gap of 4 are taken off. On a
  // narrow window it can be negative.
  const besideFace = (width - RINGED) / 2 - CALL.PIP_W - 4
  // Uses CALL.SIDE where there is room, and moves closer to the edge where the picture would touch
  // the face. It never goes below 4: a besideFace of -9 gives 4.
  const side = Math.max(4, Math.min(CALL.SIDE, besideFace))
  // These are bounds for the picture's left and top edges, which is why its own width and height
  // come off on the far sides. With the controls there, the upper bound is 12 below the foot of
  // the head and the lower one 12 above the tray. When alone, it may go up to 12 below the top
  // inset and down to the tray's bottom distance.
  const limits = {
    left: side,
    right: width - side - CALL.PIP_W,
    upper: top + (isAlone ? 12 : HEAD + 12),
    lower: height - CALL.PIP_H - bottom - (isAlone ? 0 : TRAY_HEIGHT + 12),
  }
  return <SelfView stream={stream} limits={limits} />
}

/**
 * Touches have to get past whatever only informs: the title and the face take none, and the head
 * lets them through everywhere but on its button. The title's side padding is the button's width
 * with its margin and 8 more, on both sides, so it stays centred and clear of the button.
 */
const styles = StyleSheet.create({
  // Without a height it covers nothing of the picture, which takes touches, too.
  edge: {position: 'absolute', left: 0, right: 0, height: 0},
  untouched: {pointerEvents: 'none'},
  head: {position: 'absolute', left: 0, right: 0, minHeight: CALL.GLASS, pointerEvents: 'box-none'},
  title: {paddingHorizontal: CALL.SIDE + CALL.GLASS + 8, pointerEvents: 'none'},
  banner: {
    alignSelf: 'center',
    marginTop: 8,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 18,
    backgroundColor: CALL.banner,
  },
  glass: {
    position: 'absolute',
    top: 0,
    width: CALL.GLASS,
    height: CALL.GLASS,
    borderRadius: CALL.GLASS / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CALL.glassVeil,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: CALL.glassEdge,
  },
})
