import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {InFront, Layer} from '@/components/layer/Layer'
import {ThemeProvider} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {StreamView} from '@/platform/stream-view'
import {GuestRoad} from '@/screens/live/guests/GuestRoad'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {space as engine} from '@/state/talks/ActiveSpace'
import {type SpaceState, setSpaceMinimized, useActiveSpace} from '@/state/talks/space'
import {SpacePlayer} from './SpacePlayer'
import {SpaceRoom} from './SpaceRoom'
import {useTalk} from './useTalk'

/** The talk that one is in: its sound, its room over the app, and the player that stands for it. */
export function SpaceHost() {
  const state = useActiveSpace()
  // The room stays drawn while it leaves.
  const [last, setLast] = useState<SpaceState>()
  if (state.space && state !== last) setLast(state)
  const shown = state.space ? state : last
  return (
    shown?.space && (
      <Running
        key={shown.space.broadcasterDid}
        state={shown}
        isOver={!state.space}
        onGone={() => setLast(undefined)}
      />
    )
  )
}

interface Props {
  state: SpaceState
  isOver: boolean
  onGone: () => void
}

const MOVE = {duration: 280, easing: Easing.out(Easing.cubic)}
const BACK = {duration: 180, easing: Easing.out(Easing.cubic)}
const SLOP = 12
/** Pulled down so far, or flung, it becomes small. */
const [FAR, FLICK] = [120, 700]

function Running({state, isOver, onGone}: Props) {
  const {height} = useWindowDimensions()
  const {space, role, isMinimized, isOnMic, remote} = state
  const streamId = space!.id
  const talk = useTalk(streamId, state)
  const isOpen = !isOver && !isMinimized
  const [isShown, setShown] = useState(isOpen)
  if (isOpen && !isShown) setShown(true)
  useBlackWindow(isOpen)

  const pulled = useSharedValue(height)
  const settled = useEffectEvent(() => {
    if (isOpen) return
    setShown(false)
    if (isOver) onGone()
  })
  useEffect(() => {
    if (isOpen) return pulled.set(withTiming(0, MOVE))
    dismissKeyboard()
    pulled.set(withTiming(height, MOVE))
    const timer = setTimeout(() => settled(), MOVE.duration)
    return () => clearTimeout(timer)
  }, [isOpen, pulled, height])
  const minimize = () => setSpaceMinimized(true)
  const pan = usePanGesture({
    activeOffsetY: SLOP,
    failOffsetX: [-SLOP, SLOP],
    onUpdate: ({translationY}) => {
      'worklet'
      pulled.set(Math.max(0, translationY))
    },
    onDeactivate: ({translationY, velocityY}) => {
      'worklet'
      if (translationY > FAR || velocityY > FLICK) scheduleOnRN(minimize)
      else pulled.set(withTiming(0, BACK))
    },
  })
  const place = useAnimatedStyle(() => ({transform: [{translateY: pulled.get()}]}))

  return (
    <>
      {!isOver && (
        <>
          <View style={styles.heard}>
            {remote.map(({peerId, streamURL}) => (
              <View key={peerId} testID={`spaceSound-${peerId}`}>
                <StreamView address={streamURL} style={styles.heard} />
              </View>
            ))}
          </View>
          <SpacePlayer state={state} />
        </>
      )}
      {isShown && (
        <Layer fills isOpen={isOpen} leave={minimize}>
          <Animated.View testID="spaceRoom" style={[StyleSheet.absoluteFill, place]}>
            <ThemeProvider theme="dark">
              <SpaceRoom state={state} talk={talk} pan={pan} onMinimize={minimize} />
            </ThemeProvider>
          </Animated.View>
        </Layer>
      )}
      {!isOver && (
        <InFront isShown={talk.isInvited}>
          <GuestRoad
            isHost={role === 'host'}
            session={{
              streamId,
              hostDid: space!.broadcasterDid,
              onMic: isOnMic,
              openMic: engine.openMic,
              closeMic: engine.closeMic,
            }}
          />
        </InFront>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  heard: {position: 'absolute', width: 1, height: 1, opacity: 0, pointerEvents: 'none'},
})
