import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {Pressable, View} from 'react-native'
import {askBeforeChange} from '@/base/account-scope'
import {useHold} from '@/components/forms/hold'
import {MirvakMicGlyph} from '@/components/icons/MirvakMicGlyph'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a, useTheme} from '@/components/theme'
import {minuteClock} from '@/lib/strings/clock'
import type {VoiceRecording} from '@/state/messages/voice/recording'
import {RoundButton} from '../composer/RoundButton'
import {Levels} from './Levels'
import {useMayDropRecording, useVoiceRecording} from './useVoiceRecording'

interface Props {
  /** Where it is spoken. */
  field: object
  mayStart: () => boolean
  /** At the press. The file comes later. */
  onStop: () => void
  onSend: (recording: VoiceRecording) => void
  onCancel: () => void
}

/** A button that listens. While it does, it takes the whole row. */
export function VoiceMessageInput({field, mayStart, onStop, onSend, onCancel}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  const voice = useVoiceRecording(field)
  const {isRecording, duration, levels} = voice
  const sending = useRef<Promise<void>>(undefined)
  const mayDrop = useMayDropRecording()
  useRecordingWaits(isRecording || !!voice.isEnding, async () => {
    if (isRecording) return mayDrop()
    await sending.current
    return true
  })
  const send = async () => {
    const recording = await voice.stopRecording()
    if (recording) onSend(recording)
  }
  const stop = () => {
    onStop()
    sending.current = send()
  }
  const cancel = async () => {
    await voice.cancelRecording()
    onCancel()
  }
  return (
    <View style={[reading.row, a.align_center, isRecording && a.flex_1]}>
      {isRecording && (
        <RecordingIndicator duration={duration} levels={levels} onCancel={() => void cancel()} />
      )}
      <RoundButton
        testID="voiceButton"
        label={isRecording ? t`Send the voice message` : t`Record a voice message`}
        onPress={() => {
          if (isRecording) stop()
          else if (mayStart()) void voice.startRecording()
        }}
      >
        {isRecording ? (
          <View style={reading.mirror}>
            <MirvakSendGlyph size={20} color="#FFFFFF" />
          </View>
        ) : (
          <MirvakMicGlyph size={20} color="#FFFFFF" />
        )}
      </RoundButton>
    </View>
  )
}

/** What is being spoken goes only if its speaker says so; what was sent has to reach the chat first. */
function useRecordingWaits(isHeld: boolean, mayLeave: () => Promise<boolean>) {
  useHold(isHeld, async go => {
    if (await mayLeave()) go()
  })
  const latest = useEffectEvent(mayLeave)
  useEffect(() => (isHeld ? askBeforeChange(() => latest()) : undefined), [isHeld])
}

interface IndicatorProps {
  duration: number
  levels: readonly number[]
  onCancel: () => void
}

function RecordingIndicator({duration, levels, onCancel}: IndicatorProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const time = minuteClock(duration)
  return (
    <View style={[reading.row, a.flex_1, a.align_center, a.gap_md, reading.marginEnd(12)]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Discard the recording`}
        onPress={onCancel}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 40, height: 40, opacity: pressed ? 0.5 : 1},
        ]}
      >
        <Trash size="md" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <Text
        accessibilityLabel={t`Recording, ${time}`}
        style={[a.text_md, a.tabular, {minWidth: 38}]}
      >
        {time}
      </Text>
      <View style={[a.flex_1, a.overflow_hidden, a.align_end]}>
        <Levels levels={levels} color={ACCENT} />
      </View>
    </View>
  )
}
