import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {updateClip} from '@/state/video-editor/store'
import {createTablerIcon} from '../frame/icons'
import {PanelHeader} from '../frame/PanelHeader'
import {ToolText} from '../ToolText'
import {PanelHint} from './PanelHint'
import {useSelectedPicture} from './targets'

const SPEEDS = [0.5, 1, 1.5, 2]

const BackwardsIcon = createTablerIcon(['M11 6l-6 6l6 6z', 'M20 6l-6 6l6 6z'])

export function SpeedPanel() {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const {row} = useReading()
  const clip = useSelectedPicture()
  if (clip?.type !== 'video') {
    return (
      <View>
        <PanelHeader title={t`Speed`} />
        <PanelHint>{t`Tap a video on the timeline to change its speed.`}</PanelHint>
      </View>
    )
  }
  const {id, speed, isReversed = false} = clip
  const color = isReversed ? '#FFFFFF' : C.textSecondary
  return (
    <View>
      <PanelHeader title={t`Speed`} />
      <View style={styles.content}>
        {/* From slow to fast, as time runs. */}
        <View accessibilityRole="radiogroup" style={[a.flex_row, styles.speeds]}>
          {SPEEDS.map(each => {
            const isChosen = each === speed
            const factor = i18n.number(each)
            return (
              <Pressable
                key={each}
                accessibilityRole="radio"
                accessibilityLabel={t`${factor} times the speed`}
                aria-checked={isChosen}
                onPress={() => {
                  haptics('Light')
                  if (!isChosen) updateClip(id, {speed: each})
                }}
                style={({pressed}) => [
                  styles.speed,
                  isChosen && {backgroundColor: C.bgInput},
                  pressed && {opacity: 0.8},
                ]}
              >
                <ToolText
                  style={[
                    TYPE.panelAction,
                    a.tabular,
                    {color: isChosen ? C.textPrimary : C.textSecondary},
                  ]}
                >{`${factor}×`}</ToolText>
              </Pressable>
            )
          })}
        </View>
        <Pressable
          accessibilityRole="switch"
          accessibilityLabel={t`Play backwards`}
          aria-checked={isReversed}
          onPress={() => {
            haptics('Light')
            updateClip(id, {isReversed: !isReversed})
          }}
          style={({pressed}) => [
            row,
            styles.backwards,
            {backgroundColor: isReversed ? C.accentBlue : C.bgPrimary},
            pressed && {opacity: 0.8},
          ]}
        >
          <BackwardsIcon size={18} fill={color} />
          <ToolText style={[TYPE.panelBody, {color}]}>{t`Play backwards`}</ToolText>
        </Pressable>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  content: {...a.align_center, gap: S.md, paddingHorizontal: S.lg, paddingVertical: S.md},
  speeds: {
    ...a.self_stretch,
    gap: S.xs,
    padding: S.xs,
    borderRadius: SIZE.cardCornerRadius,
    backgroundColor: C.bgElevated,
  },
  speed: {
    ...a.flex_1,
    ...a.align_center,
    ...a.justify_center,
    height: 40,
    borderRadius: SIZE.cardCornerRadius - S.xs,
  },
  backwards: {
    ...a.align_center,
    gap: S.sm,
    paddingHorizontal: S.xl,
    paddingVertical: S.md,
    borderRadius: SIZE.cardCornerRadius,
  },
})
