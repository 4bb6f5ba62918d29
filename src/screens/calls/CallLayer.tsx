/*
 * Shows the current call either as a full layer over the app or as a small capsule, and plays the
 * other side's sound apart from both. Whether a call is there, whether it was made small and
 * whether the layer is still drawn are kept separately, because the layer has to outlast the call
 * while it fades. For that time the last call is handed down through CallContext in place of the
 * empty one. Phase then picks the screen from whatever call it is given.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {InFront, Layer} from '@/components/layer/Layer'
import {ThemeProvider} from '@/components/theme'
import {keepAwake} from '@/platform/display'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {CallCapsule} from '@/screens/calls/kit/CallCapsule'
import {clockOf, endedReasonText, useCallSeconds} from '@/screens/calls/kit/clock'
import {CALL} from '@/screens/calls/kit/look'
import {useVideoTracks} from '@/screens/calls/kit/useVideoTracks'
import {registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'
import {type Call, CallContext, useCall} from '@/state/calls/context'
import {useBlackWindow} from '../videos/VideoFeed/useBlackWindow'
import {EndedCallScreen} from './EndedCallScreen'
import {IncomingScreen} from './IncomingScreen'
import {TalkScreen} from './TalkScreen'
import {useCallWords} from './words'

const FADE = {duration: 200}

/** The call over the app, or the capsule that stands for it while one is elsewhere. */
export function CallLayer() {
  const now = useCall()
  const isThere = now.incomingCall !== null || now.callState !== 'idle'
  const [isSmall, setSmall] = useState(false)
  // Forgets the small state with the call it belonged to, so the next call opens in full.
  if (isSmall && !isThere) setSmall(false)
  // The screen stays drawn while it leaves.
  const [last, setLast] = useState<Call>()
  // Setting state while rendering makes React render again at once; the comparison by identity
  // ends that after one round. Once the call is gone, last keeps its final state for the fade.
  if (isThere && last !== now) setLast(now)
  const isOpen = isThere && !isSmall
  const [isShown, setShown] = useState(isOpen)
  // Turned on during the render, so the layer is there from the start of the fade in; only the
  // timer further down turns it off.
  if (isOpen && !isShown) setShown(true)
  useBlackWindow(isOpen)
  // Depends on isThere alone: making the call small keeps the display awake and the audio focus,
  // and both are let go once the call has gone or the layer unmounts.
  useEffect(() => {
    if (!isThere) return
    dismissKeyboard()
    const sleep = keepAwake()
    // Whatever plays in the app is silent from the first ring on.
    const letGo = registerAudioOwner('call', () => {})
    requestAudioFocus('call')
    return () => {
      sleep()
      letGo()
    }
  }, [isThere])

  const shade = useSharedValue(0)
  const gone = useEffectEvent(() => setShown(false))
  useEffect(() => {
    shade.set(withTiming(isOpen ? 1 : 0, FADE))
    if (isOpen) return
    // Waits as long as the fade takes, 200 ms, before the layer is taken away. If the call opens
    // again within that time, the cleanup clears the timer and the layer stays.
    const timer = setTimeout(() => gone(), FADE.duration)
    return () => clearTimeout(timer)
  }, [isOpen, shade])
  const fade = useAnimatedStyle(() => ({opacity: shade.get()}))

  // An ended call has nothing to go on with, so leaving its screen dismisses it instead of turning
  // it into a capsule.
  const minimize = () => (now.callState === 'ended' ? now.dismissEnded() : setSmall(true))
  // The sound has its own hidden view outside the layer, so it goes on when the call is made small
  // and the layer is removed. It is there whenever a remote stream is.
  return (
    <>
      {now.remoteStream && (
        <View testID="callSound" style={styles.heard}>
          <StreamView address={addressOf(now.remoteStream)} style={styles.heard} />
        </View>
      )}
      {isThere && isSmall && <Small call={now} onOpen={() => setSmall(false)} />}
      {isShown && last && (
        <Layer fills isOpen={isOpen} leave={minimize}>
          <Animated.View style={[StyleSheet.absoluteFill, styles.ground, fade]}>
            <ThemeProvider theme="dark">
              <CallContext value={isThere ? now : last}>
                <Phase onMinimize={minimize} />
              </CallContext>
            </ThemeProvider>
          </Animated.View>
        </Layer>
      )}
    </>
  )
}

function Phase({onMinimize}: {onMinimize: () => void}) {
  const {incomingCall, activeCall, endedCall} = useCall()
  // This test has to come first: an ended call still carries its activeCall, and the next line
  // would show it as running.
  if (activeCall && endedCall) return <EndedCallScreen call={activeCall} ended={endedCall} />
  if (activeCall) return <TalkScreen call={activeCall} onMinimize={onMinimize} />
  return incomingCall && <IncomingScreen call={incomingCall} />
}

function Small({call, onOpen}: {call: Call; onOpen: () => void}) {
  const {t, i18n} = useLingui()
  const {top} = useSafeAreaInsets()
  const {activeCall, incomingCall, endedCall, remoteStream} = call
  const clock = clockOf(useCallSeconds(activeCall?.startedAt))
  const {count} = useVideoTracks(remoteStream)
  // Words about the state go before the clock, and the clock is shown only once there are none.
  // Without an active call somebody is still ringing.
  const state = useCallWords(activeCall) ?? (activeCall ? clock : t`Is calling you`)
  const words = endedCall ? endedReasonText(endedCall, message => i18n._(message)) : state
  // The end wins over the state: red once the call is over, green while it is connected, amber for
  // all before and between.
  const isUp = activeCall?.state === 'connected'
  return (
    <InFront>
      <View style={[styles.top, {top: top + 8}]}>
        <CallCapsule
          name={activeCall?.remoteName ?? incomingCall?.callerName ?? ''}
          avatar={activeCall?.remoteAvatar ?? incomingCall?.callerAvatar}
          stream={count > 0 && !activeCall?.remoteIsVideoOff ? remoteStream : undefined}
          words={words}
          tone={endedCall ? 'red' : isUp ? 'green' : 'amber'}
          onPress={onOpen}
        />
      </View>
    </InFront>
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: CALL.night},
  heard: {position: 'absolute', width: 1, height: 1, opacity: 0, pointerEvents: 'none'},
  top: {
    position: 'absolute',
    left: CALL.SIDE,
    right: CALL.SIDE,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
