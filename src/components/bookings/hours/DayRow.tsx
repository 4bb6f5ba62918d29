import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {readingOf} from '@/components/kit/reading'
import {MIN_TAP, useStudioHomeTheme} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import type {Times} from '@/lib/bookings/hours'
import {DayToggle} from './DayToggle'
import {RangeRow} from './RangeRow'

interface Props {
  label: string
  /** The day's whole name, for those who hear it. */
  name: string
  ranges: readonly AvailabilityRule[]
  isOpen: boolean
  /** Stands in place of hours on a day without any. */
  closedText: string
  isRTL: boolean
  disabled?: boolean
  onToggle: () => void
  onAddRange: () => void
  onEditRange: (range: AvailabilityRule, next: Times) => void
  onDeleteRange: (range: AvailabilityRule) => void
}

/** One day of the week: whether it is open, and when. */
export function DayRow(props: Props) {
  const {label, name, ranges, isOpen, isRTL, disabled} = props
  const {t} = useLingui()
  const {atoms} = useTheme()
  const home = useStudioHomeTheme()
  const {row, alignStart} = readingOf(isRTL)
  return (
    <View role="group" accessibilityLabel={name} style={[row, a.align_start, a.gap_sm]}>
      <View style={[a.justify_center, alignStart, {height: MIN_TAP, width: 54}]}>
        <Text
          numberOfLines={1}
          style={[a.text_sm, a.font_semi_bold, isOpen ? atoms.text : atoms.text_contrast_low]}
        >
          {label}
        </Text>
      </View>
      <View style={[a.flex_1, alignStart, a.gap_xs, {minHeight: MIN_TAP, paddingVertical: 4}]}>
        {ranges.map(range => (
          <RangeRow
            key={range.id}
            range={range}
            disabled={disabled}
            onEdit={next => props.onEditRange(range, next)}
            onDelete={() => props.onDeleteRange(range)}
          />
        ))}
        {!isOpen && (
          <Text style={[a.text_sm, atoms.text_contrast_medium, {lineHeight: 36}]}>
            {props.closedText}
          </Text>
        )}
      </View>
      <View style={[row, a.align_center, a.gap_xs, {height: MIN_TAP}]}>
        {isOpen && !disabled && (
          <Pressable
            role="button"
            accessibilityLabel={t`Add hours on ${name}`}
            accessibilityHint=""
            hitSlop={{top: 4, bottom: 4}}
            onPress={props.onAddRange}
            style={({pressed}) => [
              a.align_center,
              a.justify_center,
              {width: 36, height: 36},
              pressed && {opacity: 0.5},
            ]}
          >
            <Plus size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        )}
        <DayToggle
          isOn={isOpen}
          onToggle={props.onToggle}
          home={home}
          label={name}
          disabled={disabled}
        />
      </View>
    </View>
  )
}
