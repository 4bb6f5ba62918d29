/*
 * Records a voice over the video and puts the result on the timeline as an audio clip. One round
 * button starts and stops: starting pauses the video first, stopping waits for the recording and
 * then adds it. While a recording runs or is being ended, the store's recording flag is held up,
 * and it is lowered again on unmount. Cancelling goes straight to the hook and adds no clip.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {VOICE_OVER} from '@/lib/video-editor/sound-entries'
import {useVoiceRecording} from '@/screens/messages/voice/useVoiceRecording'
import {useHaptics} from '@/state/preferences/useHaptics'
import {addAudioClip, getEditorState, setPlaying, setRecording} from '@/state/video-editor/store'

/**
 * How many of the newest levels are drawn. At 3 wide with gaps of 2, thirty bars take 30 * 3 + 29
 * * 2 = 148 across. A level of 0.5 gives a bar 18 high at 0.75 opacity; a level of 0.1 would give
 * 3.6 and is raised to 4, so silence still shows.
 */
const BARS = 30

/** Speaks over the video. What is being recorded is dropped with this view. */
export function VoiceRecorder() {
  const {t} = useLingui()
  const haptics = useHaptics()
  // Made once and kept for the life of the view, so the hook gets the same object on each render;
  // a literal in the call would be a new one every time.
  const [field] = useState(() => ({}))
  const voice = useVoiceRecording(field)
  const {isRecording, duration, levels, startRecording, stopRecording, cancelRecording} = voice
  // The time between the stop and the finished recording counts as open too, so the store's flag
  // does not drop while the result is awaited.
  const isOpen = isRecording || !!voice.isEnding
  useEffect(() => {
    setRecording(isOpen)
    // Also runs when the view goes away in the middle of a recording; without it the flag would
    // stay up.
    return () => setRecording(false)
  }, [isOpen])

  const press = async () => {
    haptics('Medium')
    if (!isRecording) {
      setPlaying(false)
      return startRecording()
    }
    // Taken before the wait and compared after it: if the store has moved to another jobId
    // meanwhile, the recording is dropped and not added to the wrong composition. A stop that
    // yields nothing ends here as well.
    const {jobId} = getEditorState()
    const recording = await stopRecording()
    if (!recording || getEditorState().jobId !== jobId) return
    // The duration is scaled by 1000, so 2.5 is passed on as 2500.
    addAudioClip(recording.uri, VOICE_OVER, recording.duration * 1000)
  }
  return (
    <View style={styles.recorder}>
      {isRecording && <Text style={styles.time}>{clockAt(1, duration)}</Text>}
      {isRecording && levels.length > 0 && (
        <View aria-hidden style={styles.meter}>
          {levels.slice(-BARS).map((level, index) => (
            <View
              key={index}
              style={[styles.bar, {height: Math.max(4, level * 36), opacity: 0.5 + level * 0.5}]}
            />
          ))}
        </View>
      )}
      <Pressable
        role="button"
        accessibilityLabel={isRecording ? t`Stop recording` : t`Record your voice`}
        onPress={() => void press()}
        style={({pressed}) => [
          styles.button,
          {backgroundColor: isRecording ? C.danger : '#CC0000'},
          pressed && {opacity: 0.8},
        ]}
      >
        <View style={isRecording ? styles.stop : styles.dot} />
      </Pressable>
      <Text style={[TYPE.panelBody, {color: C.textSecondary}]}>
        {isRecording ? t`Recording... Tap to stop` : t`Tap to record voice-over`}
      </Text>
      {isRecording && (
        <Pressable
          role="button"
          accessibilityLabel={t`Cancel`}
          hitSlop={8}
          onPress={() => {
            haptics('Light')
            void cancelRecording()
          }}
          style={({pressed}) => pressed && {opacity: 0.6}}
        >
          <Text style={[TYPE.panelAction, {color: C.textTertiary}]}>{t`Cancel`}</Text>
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  recorder: {...a.align_center, gap: S.lg, paddingTop: S.xxl, paddingBottom: S.lg},
  time: {...a.tabular, color: C.danger, fontSize: 28, fontWeight: '700'},
  meter: {...a.flex_row, ...a.align_center, gap: 2, height: 40},
  bar: {width: 3, borderRadius: 1.5, backgroundColor: C.danger},
  button: {
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 4,
    borderColor: C.textPrimary,
    ...a.align_center,
    ...a.justify_center,
  },
  stop: {width: 24, height: 24, borderRadius: 4, backgroundColor: C.textPrimary},
  dot: {width: 32, height: 32, borderRadius: 16, backgroundColor: C.danger},
})
