import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {findClip} from '@/lib/video-editor/composition'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {dragClip, endClipDrag, updateClip, useEditorStore} from '@/state/video-editor/store'
import {ToolText} from '../ToolText'

/** How loud the selected clip is, and how its sound comes and goes. */
export function ClipSound() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row, textEnd} = useReading()
  const clip = useEditorStore(state => findClip(state.composition.tracks, state.selectedClipId))
  if (clip?.type !== 'audio' && clip?.type !== 'video') return null
  const percent = Math.round(clip.volume * 100)
  const fades = clip.type === 'audio' && [
    {field: 'fadeIn', label: t`Fade in`, isOn: clip.fadeIn},
    {field: 'fadeOut', label: t`Fade out`, isOn: clip.fadeOut},
  ]
  return (
    <View style={styles.clip}>
      <View style={[row, styles.volume]}>
        <ToolText style={[TYPE.panelBody, {color: C.textSecondary}]}>{t`Volume`}</ToolText>
        <SimpleSlider
          label={t`Volume`}
          minimumValue={0}
          maximumValue={1}
          step={0.01}
          value={clip.volume}
          onValueChange={volume => dragClip(clip.id, {volume})}
          onSlidingComplete={endClipDrag}
          style={styles.slider}
        />
        <ToolText
          style={[TYPE.panelBody, a.tabular, textEnd, styles.percent]}
        >{t`${percent}%`}</ToolText>
      </View>
      {fades && (
        <View style={[row, a.gap_sm]}>
          {fades.map(({field, label, isOn}) => (
            <Pressable
              key={field}
              accessibilityRole="switch"
              accessibilityLabel={label}
              aria-checked={isOn}
              onPress={() => {
                haptics('Light')
                updateClip(clip.id, {[field]: !isOn})
              }}
              style={({pressed}) => [
                styles.fade,
                isOn && {backgroundColor: C.accentBlue},
                pressed && {opacity: 0.8},
              ]}
            >
              <ToolText style={[TYPE.panelBody, {color: isOn ? C.bgPrimary : C.textSecondary}]}>
                {label}
              </ToolText>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  clip: {paddingHorizontal: S.lg, paddingTop: S.xs, paddingBottom: S.sm},
  volume: {...a.align_center, gap: S.sm},
  slider: {...a.flex_1, height: SIZE.touchTarget, marginHorizontal: S.sm},
  percent: {width: 52, color: C.textPrimary},
  fade: {
    height: 32,
    paddingHorizontal: S.md,
    borderRadius: 16,
    backgroundColor: C.bgElevated,
    ...a.justify_center,
  },
})
