import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {addSoundOfPhone} from '@/state/video-editor/add-sound'
import {useEditorStore} from '@/state/video-editor/store'
import {PanelHeader} from '../frame/PanelHeader'
import {useIsShortPhone} from '../frame/short-phone'
import {ToolText} from '../ToolText'
import {ClipSound} from './ClipSound'
import {TrendingSounds} from './TrendingSounds'
import {VoiceRecorder} from './VoiceRecorder'

/** Everything that is heard in the video. */
export function AudioPanel() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row} = useReading()
  const isShort = useIsShortPhone()
  const isLarge = useIsTextLarge()
  const [isVoice, setVoice] = useState(false)
  /** Meanwhile nothing leads away from it. */
  const isRecording = useEditorStore(state => state.isRecording)
  const sources = [
    {label: t`Sounds`, isOn: !isVoice, onPress: () => setVoice(false)},
    {label: t`Your voice`, isOn: isVoice, onPress: () => setVoice(true)},
    {label: t`From this phone`, isOn: false, onPress: () => void addSoundOfPhone()},
  ]
  return (
    <View>
      <PanelHeader title={t`Sound`} />
      {!isRecording && !(isShort && isVoice) && <ClipSound />}
      {!(isShort && isRecording) && (
        <View style={[row, styles.sources, isLarge && a.flex_wrap]}>
          {sources.map(({label, isOn, onPress}) => (
            <Pressable
              key={label}
              role="button"
              accessibilityLabel={label}
              aria-selected={isOn}
              disabled={isRecording}
              onPress={() => {
                haptics('Light')
                onPress()
              }}
              style={({pressed}) => [
                styles.source,
                isOn && {backgroundColor: C.bgInput},
                {opacity: isRecording && !isOn ? 0.4 : pressed ? 0.8 : 1},
              ]}
            >
              <ToolText
                numberOfLines={1}
                style={[TYPE.panelBody, {color: isOn ? C.textPrimary : C.textSecondary}]}
              >
                {label}
              </ToolText>
            </Pressable>
          ))}
        </View>
      )}
      {isVoice ? <VoiceRecorder /> : <TrendingSounds />}
    </View>
  )
}

const styles = StyleSheet.create({
  sources: {gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.sm},
  source: {
    height: 36,
    paddingHorizontal: S.md,
    borderRadius: 18,
    backgroundColor: C.bgElevated,
    ...a.justify_center,
    flexShrink: 1,
  },
})
