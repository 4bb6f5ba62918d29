import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import {Easing, type SharedValue, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {PlainLoader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {normalizeWaveform} from '@/lib/messages/waveform'
import {minuteClock} from '@/lib/strings/clock'
import {seekVoice, toggleVoice, useVoice, type VoiceNote} from '@/state/messages/voice/player'
import {HELD} from '../message/held'
import {useChatBubbleColors} from '../message/look'
import {AnimatedScrubber, AnimatedWaveformBar, BAR_WIDTH, StillBar, spanOf} from './waveform'

const BARS = 36
const GAP = 2
const SCRUBBER = 10
const TALLEST = 26
const SPAN = spanOf(BARS, BAR_WIDTH, GAP)
const BUTTON = 40
/** So much of a message a screen reader goes on or back at once. */
const STEP = 0.1

interface Props {
  note: VoiceNote
  waveform: readonly number[]
}

/** A spoken message: its shape, and how far it was heard. */
export function VoiceMessage({note, waveform}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const playing = useVoice(note.id)
  const {phase, position = 0} = playing ?? {}
  const isPlaying = phase === 'playing'
  const toggle = () =>
    toggleVoice(note).catch(() =>
      Toast.show(t`The voice message could not be loaded.`, {type: 'error'}),
    )
  const Icon = isPlaying ? Pause : Play
  return (
    <View style={[reading.row, a.align_center, {gap: 12, paddingVertical: 8}]}>
      <Pressable
        {...HELD}
        accessibilityRole="button"
        accessibilityLabel={isPlaying ? t`Pause` : t`Play the voice message`}
        accessibilityValue={{text: minuteClock(note.duration)}}
        aria-busy={phase === 'loading'}
        onPress={() => void toggle()}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {
            width: BUTTON,
            height: BUTTON,
            backgroundColor: pressed ? palette.primary_600 : palette.primary_500,
          },
        ]}
      >
        {phase === 'loading' ? (
          <PlainLoader size="md" fill={palette.white} />
        ) : (
          <Icon size="md" fill={palette.white} />
        )}
      </Pressable>
      <View style={{width: SPAN, gap: 4}}>
        <Waveform
          id={note.id}
          levels={normalizeWaveform(waveform, BARS)}
          isUnavailable={phase === 'failed'}
        />
        <Text style={[a.text_xs, a.tabular, reading.textStart, atoms.text_contrast_medium]}>
          {minuteClock(position || note.duration)}
        </Text>
      </View>
    </View>
  )
}

interface WaveformProps {
  id: string
  levels: number[]
  isUnavailable: boolean
}

const heightOf = (level: number) => Math.max(BAR_WIDTH, level * TALLEST)
const BARS_AREA = [a.flex_row, a.align_end, {gap: GAP, height: TALLEST}]

function Waveform({id, levels, isUnavailable}: WaveformProps) {
  const {palette} = useTheme()
  const isOpen = !!useVoice(id)
  if (isOpen) return <Scrubbed id={id} levels={levels} isUnavailable={isUnavailable} />
  return (
    <View style={BARS_AREA}>
      {levels.map((level, index) => (
        <StillBar key={index} barHeight={heightOf(level)} color={palette.contrast_300} />
      ))}
    </View>
  )
}

/** A finger on the bars goes to that moment. */
function Scrubbed({id, levels, isUnavailable}: WaveformProps) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {accent} = useChatBubbleColors()
  const isHeld = useSharedValue(false)
  const progressSV = useProgress(id, isHeld)
  const seek = (share: number) => seekVoice(id, share)
  const {position = 0, duration = 0} = useVoice(id) ?? {}
  const pan = usePanGesture({
    // @ts-expect-error In a browser the list goes on scrolling; the library's types leave it out.
    touchAction: 'pan-y',
    // Sooner than the swipe that answers.
    activeOffsetX: [-2, 2],
    failOffsetY: [-12, 12],
    hitSlop: {vertical: 12},
    onActivate: () => {
      'worklet'
      isHeld.set(true)
    },
    onUpdate: ({x}) => {
      'worklet'
      progressSV.set(Math.min(1, Math.max(0, x / SPAN)))
    },
    onDeactivate: () => {
      'worklet'
      scheduleOnRN(seek, progressSV.get())
    },
    onFinalize: () => {
      'worklet'
      isHeld.set(false)
    },
  })
  return (
    <GestureDetector gesture={pan}>
      <View
        testID="waveform"
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel={t`Place in the voice message`}
        aria-valuemin={0}
        aria-valuemax={Math.round(duration)}
        aria-valuenow={Math.round(position)}
        aria-valuetext={minuteClock(position)}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent: {actionName}}) =>
          seek(position / (duration || 1) + (actionName === 'increment' ? STEP : -STEP))
        }
        style={BARS_AREA}
      >
        {levels.map((level, index) => (
          <AnimatedWaveformBar
            key={index}
            index={index}
            barCount={BARS}
            barHeight={heightOf(level)}
            progressSV={progressSV}
            playedColor={accent}
            unplayedColor={palette.contrast_300}
            isUnavailable={isUnavailable}
          />
        ))}
        <AnimatedScrubber
          progressSV={progressSV}
          barCount={BARS}
          barWidth={BAR_WIDTH}
          barGap={GAP}
          scrubberSize={SCRUBBER}
          color={accent}
        />
      </View>
    </GestureDetector>
  )
}

/** The player tells its place a few times a second; between them the progress runs on. */
function useProgress(id: string, isHeld: SharedValue<boolean>) {
  const {position = 0, duration = 0, phase} = useVoice(id) ?? {}
  const share = duration ? Math.min(1, position / duration) : 0
  const progressSV = useSharedValue(share)
  useEffect(() => {
    if (isHeld.get()) return
    const left = (duration - position) * 1000
    if (phase !== 'playing' || left <= 0) return progressSV.set(share)
    progressSV.set(share)
    progressSV.set(withTiming(1, {duration: left, easing: Easing.linear}))
  }, [position, duration, phase, share, progressSV, isHeld])
  return progressSV
}
