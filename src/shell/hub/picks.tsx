import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

// What one chooses with on the hub's pages.

/** The heading of a group. */
export function PickTitle({label, flush = false}: {label: string; flush?: boolean}) {
  const {muted} = useSheetTones()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_sm, a.font_semi_bold, a.leading_snug, {color: muted}, !flush && a.pt_lg]}
    >
      {label}
    </Text>
  )
}

interface PickChip {
  key: string
  label: string
  hint: string
  selected: boolean
  disabled?: boolean
  onPress: () => void
}

interface ChipsProps {
  chips: readonly PickChip[]
  /** They stand in one line that moves sideways, over the page's sides of this width. */
  sides?: number
}

/** One of a few. */
export function PickChips({chips, sides}: ChipsProps) {
  const {row} = useReading()
  const all = chips.map(chip => <Chip {...chip} key={chip.key} />)
  return sides ? (
    <DraggableScrollView
      accessibilityRole="radiogroup"
      current={chips.findIndex(({selected}) => selected)}
      style={{marginHorizontal: -sides}}
      contentContainerStyle={[a.gap_sm, {paddingHorizontal: sides}]}
    >
      {all}
    </DraggableScrollView>
  ) : (
    <View accessibilityRole="radiogroup" style={[row, a.flex_wrap, a.gap_sm]}>
      {all}
    </View>
  )
}

function Chip({label, hint, selected, disabled = false, onPress}: PickChip) {
  const {fill, ink} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  const haptic = useHaptics()
  return (
    <Pressable
      role="radio"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={selected}
      aria-checked={selected}
      disabled={disabled}
      hitSlop={4}
      {...press(() => {
        if (!selected) haptic('Light')
        onPress()
      })}
      style={({pressed}) => [
        styles.chip,
        row,
        {backgroundColor: selected ? ACCENT_RAMP.primary_600 : fill},
        disabled && {opacity: 0.4},
        pressed && styles.pressed,
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, {color: selected ? '#FFFFFF' : ink}]}>
        {label}
      </Text>
    </Pressable>
  )
}

interface PickRowProps {
  testID: string
  label: string
  /** What it adds, or where it lies. */
  value?: string
  sub?: string
  isChosen: boolean
  /** Another one of the group takes its place. */
  isOneOf: boolean
  disabled?: boolean
  onPress: () => void
}

/** A row to choose: round where one of the group holds, else a box. */
export function PickRow(props: PickRowProps) {
  const {testID, label, value, sub, isChosen, isOneOf, disabled = false, onPress} = props
  const {t} = useLingui()
  const {ink, muted, accent} = useSheetTones()
  const {listed, row} = useReading()
  const press = useIslandPress()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      role={isOneOf ? 'radio' : 'checkbox'}
      accessibilityLabel={listed([label, sub, value])}
      accessibilityHint={isOneOf ? t`Takes this one` : t`Takes it, or leaves it`}
      aria-checked={isChosen}
      disabled={disabled}
      {...press(() => {
        haptic('Light')
        onPress()
      })}
      style={({pressed}) => [styles.pick, row, (pressed || disabled) && styles.pressed]}
    >
      <View
        style={[
          styles.box,
          isOneOf && styles.round,
          {borderColor: isChosen ? accent : muted},
          isChosen && {backgroundColor: accent},
        ]}
      >
        {isChosen && <Check size={14} fill="#FFFFFF" />}
      </View>
      <View style={a.flex_1}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.leading_snug, {color: ink}]}>
          {label}
        </Text>
        {!!sub && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {sub}
          </Text>
        )}
      </View>
      {!!value && <Text style={[a.text_md, a.tabular, {color: muted}]}>{value}</Text>}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 38,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 10,
  },
  pick: {minHeight: 48, alignItems: 'center', gap: 12, paddingVertical: 6},
  box: {
    width: 22,
    height: 22,
    borderRadius: 6,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  round: {borderRadius: 11},
  pressed: {opacity: 0.6},
})
