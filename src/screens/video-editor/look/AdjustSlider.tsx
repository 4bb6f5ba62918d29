import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {atoms as a, useTextScale} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {ToolText} from '../ToolText'

interface Props {
  label: string
  /** From -100 to 100. */
  value: number
  onValueChange: (value: number) => void
  onSlidingComplete?: () => void
  onReset: () => void
}

/** One property of a picture. Its name takes it back to 0. */
export function AdjustSlider({label, value, onValueChange, onSlidingComplete, onReset}: Props) {
  const {t} = useLingui()
  const {row, textStart, textEnd} = useReading()
  const scale = useTextScale(MOST_SCALE)
  const color = value === 0 ? C.textSecondary : C.accentBlue
  return (
    <View style={[row, styles.row]}>
      <Pressable
        role="button"
        accessibilityLabel={t`Reset ${label}`}
        hitSlop={8}
        onPress={onReset}
        style={{width: LABEL * scale}}
      >
        <ToolText numberOfLines={1} style={[TYPE.panelBody, textStart, {color}]}>
          {label}
        </ToolText>
      </Pressable>
      <SimpleSlider
        label={label}
        value={value}
        onValueChange={onValueChange}
        onSlidingComplete={onSlidingComplete}
        minimumValue={-100}
        maximumValue={100}
        step={1}
        style={styles.slider}
      />
      <ToolText style={[TYPE.panelBody, a.tabular, textEnd, styles.value, {width: VALUE * scale}]}>
        {Math.round(value)}
      </ToolText>
    </View>
  )
}

/** As wide as the longest of its kind. */
const LABEL = 72
const VALUE = 36

const styles = StyleSheet.create({
  row: {...a.align_center, gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.sm},
  slider: {...a.flex_1, height: SIZE.touchTarget, marginHorizontal: S.sm},
  value: {color: C.textPrimary},
})
