import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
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
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRaisedHands} from '@/screens/live/tools/HandsPage'
import {AnimatedAudioBars} from '@/shell/talks/kit/AudioBars'
import {useMiniDuration} from '@/shell/talks/kit/clocks'
import {SPACE} from '@/shell/talks/kit/look'
import {type PlayerState, SpaceMiniPlayer} from '@/shell/talks/kit/SpaceMiniPlayer'
import {composer} from '@/state/composer/composer'
import {live} from '@/state/live/session/own'
import {useHand} from '@/state/live/useHand'
import {useThreadReply} from '@/state/posts/handoffs/thread-reply'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {SPACE_DROP, SPACE_PLAYER_ROOM} from '@/state/shell/bar-metrics/space-player'
import {useIsBehind, useIsHidden, useIsUnderPanel} from '@/state/shell/layers'
import {tellNoticed} from '@/state/shell/noticed'
import {routeOf} from '@/state/shell/routes/table'
import {setSpaceMinimized} from '@/state/talks/space'
import {useRouteInFront} from '../bottom-bar/route-in-front'
import {barBottom, useBarPlace} from '../spine/place'

/** The main edition's bar counts the player in. */
const OWN_ROOM = IS_MIRVAK_V1 ? SPACE_PLAYER_ROOM : 0
const GAP = SPACE_PLAYER_ROOM - SPACE.PLAYER
/** Below the head of what leaves no sky for it: threads, pictures, calls. */
const HEAD = 60

function open(onOpen?: () => void) {
  setSpaceMinimized(false)
  onOpen?.()
}

interface Props {
  state: PlayerState
  /** Stands for the room of a live that is seen, not only heard: its picture. */
  face?: ReactNode
  /** Beside what opens the room. */
  onOpen?: () => void
  onClose: () => void
}

/** Sits on the bottom bar while the room is small. Where that is covered, or needed, a drop of it stays. */
export function SpacePlayer(props: Props) {
  useHandsNoticed(props)
  const isFull = routeOf(useRouteInFront())?.full === true
  const isHidden = useIsHidden()
  const isBehind = useIsBehind()
  const hasBar = useHasBar()
  if (!isFull && !isHidden && !isBehind && hasBar) return <OnBar {...props} />
  return (
    <InFront above>
      <Drop {...props} />
    </InFront>
  )
}

/** The host of a small room learns of each who wants to talk, and not of a hand that goes down. */
function useHandsNoticed({state: {space, role}, onOpen}: Props) {
  const {t} = useLingui()
  const hands = useRaisedHands(role === 'host' ? space?.id : undefined)
  const words = t`${plural(hands, {one: '# person wants to talk', other: '# people want to talk'})}`
  const tell = useEffectEvent(() =>
    tellNoticed(words, false, {
      type: 'info',
      duration: 8000,
      action: {label: t`Open`, press: () => open(onOpen)},
    }),
  )
  const before = useRef(hands)
  useEffect(() => {
    if (hands > before.current) tell()
    before.current = hands
  }, [hands])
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

function OnBar({state, face, onOpen, onClose}: Props) {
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
        face={face}
        onOpen={() => open(onOpen)}
        onMicrophone={() => (talks ? live.setMuted(!state.isMuted) : raiseHand())}
        onClose={onClose}
      />
    </Animated.View>
  )
}

function Drop({state: {space, role, isOnMic, isMuted}, face, onOpen}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {row, paddingEnd} = useReading()
  const clock = useMiniDuration(space?.startedAt)
  const isOverPanel = useIsUnderPanel()
  const isHidden = useIsHidden()
  const isOverThread = useThreadReply() !== null
  const isOverComposer = composer.useValue() !== undefined
  const hasSky = isOverPanel || isOverComposer || !(isHidden || isOverThread)
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={FadeIn}
      style={[styles.top, {top: top + (hasSky ? SPACE_DROP.TOP : HEAD)}]}
    >
      <Pressable
        testID="spaceDrop"
        role="button"
        accessibilityLabel={space?.title}
        accessibilityHint={face ? t`Opens your live` : t`Opens the talk`}
        hitSlop={8}
        onPress={() => open(onOpen)}
        style={[row, a.align_center, styles.drop, !!face && [styles.seen, paddingEnd(14)]]}
      >
        {face ? <View style={styles.face}>{face}</View> : <AnimatedAudioBars />}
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
  top: {position: 'absolute', left: 0, right: 0, alignItems: 'center'},
  drop: {
    height: 28,
    borderRadius: 14,
    paddingHorizontal: 10,
    gap: 8,
    backgroundColor: SPACE.accent,
  },
  seen: {
    height: SPACE_DROP.HEIGHT,
    borderRadius: SPACE_DROP.HEIGHT / 2,
    paddingHorizontal: 4,
    backgroundColor: LIVE.air,
  },
  face: {width: 36, height: 36, borderRadius: 18, overflow: 'hidden'},
})
