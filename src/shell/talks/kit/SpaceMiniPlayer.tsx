/*
 * Draws the bar that stands for a running talk or live: a wide part that opens it, a microphone
 * button and a closing button. It only reads the state it is given and reports presses; joining,
 * muting and ending are done by the callers. The role and the microphone flags choose what the
 * middle button offers, and a given face turns the wording and the colours from those of a talk to
 * those of a live.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {HandIcon} from '@/components/icons/HandIcon'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useMicrophoneShared} from '@/state/microphone'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {SpaceState} from '@/state/talks/space'
import {AnimatedAudioBars} from './AudioBars'
import {useMiniDuration} from './clocks'
import {SPACE} from './look'

/** What it tells of a talk, or of a live with a picture. */
export type PlayerState = Pick<
  SpaceState,
  'space' | 'role' | 'isMuted' | 'isOnMic' | 'isHandRaised' | 'isReconnecting'
>

interface Props {
  state: PlayerState
  /** The picture of the own live. */
  face?: ReactNode
  /**
   * Called by the whole wide part: picture or bars, title and clock.
   */
  onOpen: () => void
  /** One's own microphone, or the wish for it. */
  onMicrophone: () => void
  /**
   * Called at once, with no question asked here, though for a host or a live the label speaks of
   * ending it for good.
   */
  onClose: () => void
}

const INK = SPACE.ink

/** Stands for the room while one uses the app. */
export function SpaceMiniPlayer({state, face, onOpen, onMicrophone, onClose}: Props) {
  const {t} = useLingui()
  const {row, inLine} = useReading()
  const {space, role, isMuted, isOnMic, isHandRaised, isReconnecting} = state
  // Without a space there is no start, and the clock stands at zero.
  const clock = useMiniDuration(space?.startedAt)
  const title = space?.title ?? ''
  // A host counts as talking even when not on the microphone. This one flag decides between
  // switching the sound and asking for a turn.
  const talks = role === 'host' || isOnMic
  // Blocks the button only for somebody who talks; a listener can still raise or lower a hand.
  const isShared = useMicrophoneShared()
  // The label says what a press will do. Somebody who talks and is muted sees the crossed
  // microphone and hears "Turn on the microphone"; a listener with a raised hand gets "Lower your
  // hand". Being muted is not looked at for listeners.
  const [label, icon] = talks
    ? isMuted
      ? [t`Turn on the microphone`, <MicSlash key="off" width={20} fill={INK} />]
      : [t`Turn off the microphone`, <Mic key="on" width={20} fill={INK} />]
    : isHandRaised
      ? [t`Lower your hand`, <HandIcon key="hand" size={20} strokeWidth={5} style={{color: INK}} />]
      : [t`Ask to talk`, <Mic key="ask" width={20} fill={INK} />]
  return (
    <View
      testID="spacePlayer"
      style={[row, a.align_center, styles.bar, !!face && {backgroundColor: LIVE.air}]}
    >
      <Pressable
        testID="spacePlayerOpen"
        role="button"
        accessibilityLabel={title}
        accessibilityHint={face ? t`Opens your live` : t`Opens the talk`}
        onPress={onOpen}
        style={({pressed}) => [
          a.flex_1,
          row,
          a.align_center,
          styles.title,
          pressed && {opacity: 0.7},
        ]}
      >
        {face ? <View style={styles.face}>{face}</View> : <AnimatedAudioBars />}
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_sm, a.font_bold, {color: INK}]}>
            {title}
          </Text>
          <Text
            testID="spacePlayerClock"
            numberOfLines={1}
            style={[a.text_xs, a.tabular, {color: 'rgba(255,255,255,0.86)'}]}
          >
            {isReconnecting ? t`Reconnecting…` : face ? inLine(t`You are live`, clock) : clock}
          </Text>
        </View>
      </Pressable>
      <Control
        testID="spacePlayerMic"
        label={label}
        isOn={talks && !isMuted}
        disabled={talks && isShared}
        onPress={onMicrophone}
      >
        {icon}
      </Control>
      <Control
        testID="spacePlayerClose"
        label={face ? t`End the live` : role === 'host' ? t`End the talk` : t`Leave the talk`}
        onPress={onClose}
      >
        <Cross width={16} fill={INK} />
      </Control>
    </View>
  )
}

/**
 * What the two round buttons at the end of the bar have in common.
 */
interface ControlProps {
  testID: string
  /**
   * Only for screen readers: the button itself shows nothing but its icon.
   */
  label: string
  /** One can be heard. */
  isOn?: boolean
  /**
   * Dims the button just as a press does, and keeps both the haptic and the action from running.
   */
  disabled?: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * Gives the light haptic first and then calls the action, so that each button answers a finger in
 * the same way.
 */
function Control({testID, label, isOn = false, disabled, onPress, children}: ControlProps) {
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={{top: 8, bottom: 8}}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        styles.control,
        isOn && {backgroundColor: 'rgba(0,0,0,0.22)'},
        (pressed || disabled) && {opacity: 0.6},
      ]}
    >
      {children}
    </Pressable>
  )
}

/**
 * A control is 40 high and its hit slop adds 8 above and below, which makes 56, the full height of
 * the bar. The face is 44 wide, but its margins of -6 let it take only 32 of the row, so it
 * reaches into the padding around it.
 */
const styles = StyleSheet.create({
  bar: {
    height: SPACE.PLAYER,
    borderRadius: SPACE.PLAYER / 2,
    backgroundColor: SPACE.accent,
    paddingHorizontal: 8,
    gap: 4,
  },
  title: {height: SPACE.PLAYER, gap: 12, paddingHorizontal: 10},
  face: {width: 44, height: 44, borderRadius: 22, overflow: 'hidden', marginHorizontal: -6},
  control: {width: 40, height: 40, borderRadius: 20},
})
