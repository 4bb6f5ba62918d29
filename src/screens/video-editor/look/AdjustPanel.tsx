import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {dragClip, endClipDrag, updateClip} from '@/state/video-editor/store'
import {PanelHeader} from '../frame/PanelHeader'
import {ToolText} from '../ToolText'
import {AdjustSlider} from './AdjustSlider'
import {PanelHint} from './PanelHint'
import {useSelectedPicture} from './targets'

const PLAIN = {brightness: 0, contrast: 0, saturation: 0}

export function AdjustPanel() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const clip = useSelectedPicture()
  const labels = {brightness: t`Brightness`, contrast: t`Contrast`, saturation: t`Saturation`}
  const fields = Object.keys(PLAIN) as (keyof typeof PLAIN)[]
  const isPlain = fields.every(field => !clip?.[field])
  return (
    <View>
      <PanelHeader title={t`Adjust`} />
      {clip ? (
        <View style={styles.content}>
          {fields.map(field => (
            <AdjustSlider
              key={field}
              label={labels[field]}
              value={clip[field] ?? 0}
              onValueChange={value => dragClip(clip.id, {[field]: value})}
              onSlidingComplete={endClipDrag}
              onReset={() => {
                if (clip[field]) updateClip(clip.id, {[field]: 0})
              }}
            />
          ))}
          <Pressable
            role="button"
            accessibilityLabel={t`Reset all`}
            disabled={isPlain}
            onPress={() => {
              haptics('Light')
              updateClip(clip.id, PLAIN)
            }}
            style={({pressed}) => [styles.reset, {opacity: isPlain ? 0.4 : pressed ? 0.7 : 1}]}
          >
            <ToolText style={[TYPE.panelBody, {color: C.textSecondary}]}>{t`Reset all`}</ToolText>
          </Pressable>
        </View>
      ) : (
        <PanelHint>{t`Tap a video or a picture on the timeline.`}</PanelHint>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  content: {paddingVertical: S.xs},
  reset: {
    ...a.self_center,
    paddingHorizontal: S.xl,
    paddingVertical: S.sm,
    borderRadius: SIZE.cardCornerRadius,
    backgroundColor: C.bgPrimary,
  },
})
