import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {MinusIcon} from '@/components/icons/MinusIcon'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {MOST_OF_A_DISH} from '@/lib/food/limits'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  value: number
  /** What is counted. */
  name: string
  onChange: (value: number) => void
  /** One less than one takes it away. */
  removes?: boolean
}

/** How many of a dish. */
export function Stepper({value, name, onChange, removes = false}: Props) {
  const {t} = useLingui()
  const {fill, ink} = useSheetTones()
  const {row} = useReading()
  const isLast = removes && value <= 1
  return (
    <View
      accessibilityLabel={name}
      accessibilityValue={{now: value}}
      style={[row, a.align_center, a.rounded_full, {backgroundColor: fill}]}
    >
      <Step
        testID="hubEatLess"
        label={isLast ? t`Remove ${name}` : t`One less of ${name}`}
        disabled={!removes && value <= 1}
        onPress={() => onChange(value - 1)}
      >
        {isLast ? <Trash size="sm" fill={ink} /> : <MinusIcon size={18} style={{color: ink}} />}
      </Step>
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_md, a.font_semi_bold, a.tabular, a.text_center, {minWidth: 24}]}
      >
        {value}
      </Text>
      <Step
        testID="hubEatMore"
        label={t`One more of ${name}`}
        disabled={value >= MOST_OF_A_DISH}
        onPress={() => onChange(value + 1)}
      >
        <Plus size="sm" fill={ink} />
      </Step>
    </View>
  )
}

interface StepProps {
  testID: string
  label: string
  disabled: boolean
  onPress: () => void
  children: ReactNode
}

function Step({testID, label, disabled, onPress, children}: StepProps) {
  const press = useIslandPress()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={4}
      {...press(() => {
        haptic('Light')
        onPress()
      })}
      style={({pressed}) => [styles.step, (pressed || disabled) && {opacity: 0.4}]}
    >
      {children}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  step: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
})
