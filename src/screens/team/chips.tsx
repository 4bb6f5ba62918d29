/*
 * Draws two groups of chips about one person: duties, of which several can be on, and access,
 * where one value is chosen. Both leave saving to the caller through onChange and share the same
 * wrapping row and pill. They differ in where the choice lives: duties show a tap at once from
 * local state, which the caller can take back, while access waits for its `value` prop to change.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {useDutyLabels} from '@/components/orders/useDutyLabel'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {DUTIES, type Duty, isDuty} from '@/lib/team/duty'
import {type AccessRole, ASSIGNABLE_ACCESS_ROLES} from '@/lib/team/members'
import {accessChipLabel} from '@/lib/team/words'

interface DutyProps {
  duties: readonly string[]
  busy: boolean
  /** `reset` shows what the team has again. */
  onChange: (duties: Duty[], reset: () => void) => void
  isRTL: boolean
}

/** What somebody may be given to do. */
export function DutyChips({duties, busy, onChange, isRTL}: DutyProps) {
  const {t} = useLingui()
  const labels = useDutyLabels()
  // Undefined until the first tap. From then on it hides the `duties` prop, even if that changes,
  // until the caller runs `reset`.
  const [chosen, setChosen] = useState<Duty[]>()
  const shown = chosen ?? duties.filter(isDuty)
  const toggle = (duty: Duty) => {
    // While the caller is busy a tap changes nothing, so no new list is reported on top of one
    // still being dealt with.
    if (busy) return
    // The whole list is reported, not the change: with A and B on, a tap on A gives [B] and a tap
    // on C gives [A, B, C].
    const next = shown.includes(duty) ? shown.filter(one => one !== duty) : [...shown, duty]
    setChosen(next)
    onChange(next, () => setChosen(undefined))
  }
  return (
    <Chips isRTL={isRTL}>
      {DUTIES.map(duty => {
        const isOn = shown.includes(duty)
        return (
          <Chip
            key={duty}
            testID={`teamDuty-${duty}`}
            label={labels[duty]}
            isOn={isOn}
            role="switch"
            state={{'aria-checked': isOn}}
            hint={isOn ? t`Takes this away from them` : t`Lets them do this, too`}
            onPress={() => toggle(duty)}
          />
        )
      })}
    </Chips>
  )
}

interface AccessProps {
  value: string | null
  busy: boolean
  onChange: (role: AccessRole | null) => void
  isRTL: boolean
}

/** What somebody sees of the store. */
export function AccessChips({value, busy, onChange, isRTL}: AccessProps) {
  const {t} = useLingui()
  // Offers this role just to somebody who already holds it. Unless it is among the assignable
  // ones, no chip would be on for them without this.
  const former = value === 'products_manager' ? [value] : []
  return (
    <Chips isRTL={isRTL}>
      {[null, ...ASSIGNABLE_ACCESS_ROLES, ...former].map(role => {
        // `null` stands first and is a choice like the others, so somebody without a role has a
        // chip that is on, too.
        const isOn = role === value
        return (
          <Chip
            key={role ?? 'none'}
            testID={`teamAccess-${role ?? 'none'}`}
            label={accessChipLabel(role, t)}
            isOn={isOn}
            isFaint={busy && !isOn}
            role="radio"
            state={{'aria-checked': isOn, 'aria-busy': busy}}
            hint={t`Changes what they see of your shop`}
            onPress={() => {
              // A tap on the chip that is on reports nothing; taking access away goes through the
              // `null` chip.
              if (!isOn && !busy) onChange(role)
            }}
          />
        )
      })}
    </Chips>
  )
}

const Chips = ({isRTL, children}: {isRTL: boolean; children: ReactNode}) => (
  <View style={[readingOf(isRTL).row, styles.chips]}>{children}</View>
)

interface ChipProps {
  testID: string
  label: string
  hint: string
  isOn: boolean
  isFaint?: boolean
  role: 'switch' | 'radio'
  state: {'aria-checked': boolean; 'aria-busy'?: boolean}
  onPress: () => void
}

function Chip({testID, label, hint, isOn, isFaint = false, role, state, onPress}: ChipProps) {
  const {atoms} = useTheme()
  const {accentFill, accentSubtle, accentOnSubtle} = useStudioHomeTheme()
  // Has to come after the low contrast border in the style array below: later entries win, and the
  // accent border would be lost.
  const on = {borderColor: accentFill, backgroundColor: accentSubtle}
  return (
    <Pressable
      testID={testID}
      accessibilityRole={role}
      accessibilityLabel={label}
      accessibilityHint={hint}
      {...state}
      hitSlop={{top: 6, bottom: 6}}
      onPress={onPress}
      style={({pressed}) => [
        styles.chip,
        atoms.border_contrast_low,
        isOn && on,
        pressed && !isOn && atoms.bg_contrast_25,
        {opacity: pressed ? 0.85 : isFaint ? 0.6 : 1},
      ]}
    >
      <Text
        style={[
          styles.label,
          isOn ? {color: accentOnSubtle, fontWeight: '700'} : atoms.text_contrast_medium,
        ]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chips: {flexWrap: 'wrap', gap: 8},
  chip: {paddingHorizontal: 12, paddingVertical: 7, borderWidth: 1, borderRadius: 999},
  label: {fontSize: 13, lineHeight: 17, fontWeight: '500'},
})
