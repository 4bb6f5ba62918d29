import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedReaction,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {useReading} from '@/components/kit/reading'
import {InFront} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHand} from '@/screens/live/guests/useHand'
import {AnimatedAudioBars} from '@/shell/talks/kit/AudioBars'
import {useMiniDuration} from '@/shell/talks/kit/clocks'
import {SPACE} from '@/shell/talks/kit/look'
import {SpaceMiniPlayer} from '@/shell/talks/kit/SpaceMiniPlayer'
import {useThreadReply} from '@/state/posts/handoffs/thread-reply'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {SPACE_PLAYER_ROOM} from '@/state/shell/bar-metrics/space-player'
import {useIsHidden} from '@/state/shell/layers'
import {routeOf} from '@/state/shell/routes/table'
import {space as engine} from '@/state/talks/ActiveSpace'
import {type SpaceState, setSpaceMinimized} from '@/state/talks/space'
import {useRouteInFront} from '../bottom-bar/route-in-front'
import {barBottom, useBarPlace} from '../spine/place'
import {leaveTalk} from './doors'

/** The main edition's bar counts the player in. */
const OWN_ROOM = IS_MIRVAK_V1 ? SPACE_PLAYER_ROOM : 0
const GAP = SPACE_PLAYER_ROOM - SPACE.PLAYER
/** Below the head of whatever page it is. */
const HEAD = 60

const open = () => setSpaceMinimized(false)

/** Sits on the bottom bar while the room is small. Where a page needs all the room, a drop of it stays. */
export function SpacePlayer({state}: {state: SpaceState}) {
  const isFull = routeOf(useRouteInFront())?.full === true
  const isHidden = useIsHidden()
  const hasBar = useHasBar()
  if (!state.isMinimized) return null
  if (!isFull && !isHidden && hasBar) return <OnBar state={state} />
  return (
    <InFront>
      <Drop state={state} />
    </InFront>
  )
}

function useHasBar() {
  const {footerMode} = useMinimalShellMode()
  const [isGone, setGone] = useState(() => footerMode.get() > 0.5)
  useAnimatedReaction(
    () => footerMode.get() > 0.5,
    (now, before) => {
      if (now !== before) scheduleOnRN(setGone, now)
    },
  )
  // A thread needs the bar's room, but for its answer.
  const isAnswering = useThreadReply()?.composing === false
  return isAnswering || !isGone
}

function OnBar({state}: {state: SpaceState}) {
  const {x, width} = useBarPlace()
  const {bottom: inset} = useSafeAreaInsets()
  const {footerHeight} = useShellLayout()
  const {press: raiseHand} = useHand(state.space!.id)
  const least = barBottom(inset)
  const place = useAnimatedStyle(() => ({
    bottom: Math.max(least, footerHeight.get() - OWN_ROOM + GAP),
  }))
  const talks = state.role === 'host' || state.isOnMic
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(120)}
      style={[a.absolute, {left: x, width}, place]}
    >
      <SpaceMiniPlayer
        state={state}
        onOpen={open}
        onMicrophone={() => (talks ? engine.setMuted(!state.isMuted) : raiseHand())}
        onClose={() => void leaveTalk()}
      />
    </Animated.View>
  )
}

function Drop({state: {space, role, isOnMic, isMuted}}: {state: SpaceState}) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {row} = useReading()
  const clock = useMiniDuration(space?.startedAt)
  return (
    <Animated.View entering={FadeIn} style={[styles.top, {top: top + HEAD}]}>
      <Pressable
        testID="spaceDrop"
        role="button"
        accessibilityLabel={space?.title}
        accessibilityHint={t`Opens the talk`}
        hitSlop={8}
        onPress={open}
        style={[row, a.align_center, styles.drop]}
      >
        <AnimatedAudioBars />
        <Text
          allowFontScaling={false}
          style={[a.text_xs, a.font_bold, a.tabular, {color: SPACE.ink}]}
        >
          {clock}
        </Text>
        {(role === 'host' || isOnMic) && !isMuted && <Mic width={14} fill={SPACE.ink} />}
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  top: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none'},
  drop: {
    height: 28,
    borderRadius: 14,
    paddingHorizontal: 10,
    gap: 8,
    backgroundColor: SPACE.accent,
  },
})
