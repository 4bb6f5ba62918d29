import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'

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
  const color = value === 0 ? C.textSecondary : C.accentBlue
  return (
    <View style={[row, styles.row]}>
      <Pressable
        role="button"
        accessibilityLabel={t`Reset ${label}`}
        hitSlop={8}
        onPress={onReset}
        style={styles.label}
      >
        <Text numberOfLines={1} style={[TYPE.panelBody, textStart, {color}]}>
          {label}
        </Text>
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
      <Text style={[TYPE.panelBody, a.tabular, textEnd, styles.value]}>{Math.round(value)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {...a.align_center, gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.sm},
  label: {width: 72},
  slider: {...a.flex_1, height: SIZE.touchTarget, marginHorizontal: S.sm},
  value: {width: 36, color: C.textPrimary},
})
