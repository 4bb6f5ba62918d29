import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isAvailable} from '@/lib/shop/variant-choice'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {Wanted} from './useWanted'

/** Size, colour and the like: one row of chips for each. */
export function Options({wanted}: {wanted: Wanted}) {
  const row = useRow()
  return wanted.options.map(({name, values}) => (
    <View key={name} style={a.gap_sm}>
      <Text style={[a.text_sm, a.font_semi_bold]}>{name}</Text>
      <View role="group" accessibilityLabel={name} style={[row, a.flex_wrap, a.gap_sm]}>
        {values.map(({value}) => (
          <OptionChip key={value} name={name} value={value} wanted={wanted} />
        ))}
      </View>
    </View>
  ))
}

interface ChipProps {
  name: string
  value: string
  wanted: Wanted
}

function OptionChip({name, value, wanted: {variants, choices, choose}}: ChipProps) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const playHaptic = useHaptics()
  const isSelected = choices.get(name) === value
  const canBeHad = isAvailable(variants, choices, name, value)
  const fill = atoms.text.color
  return (
    <Pressable
      role="button"
      accessibilityLabel={named(name, value)}
      accessibilityHint={isSelected ? t`Tap to undo the choice` : t`Tap to choose this`}
      aria-selected={isSelected}
      disabled={!canBeHad}
      onPress={() => {
        playHaptic('Light')
        choose(name, value)
      }}
      style={({pressed}) => [
        styles.chip,
        isSelected ? {backgroundColor: fill, borderColor: fill} : atoms.border_contrast_medium,
        !isSelected && pressed && atoms.bg_contrast_50,
        !canBeHad && {opacity: 0.35},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, isSelected && {color: atoms.bg.backgroundColor}]}>
        {value}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 38,
    minWidth: 48,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: StyleSheet.hairlineWidth,
  },
})
