import {useLingui} from '@lingui/react/macro'
import type {Role} from 'react-native'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {MIN_TAP} from '@/components/kit/tokens'
import {KIT_PRESSABLE, useKitPress} from '@/components/notes/kit-press'
import {atoms as a, type Theme, useTheme} from '@/components/theme'
import {ToldCount, tallyOf} from './Count'

export const PILL_SLOP = {top: 6, bottom: 6}

export const pillFrame = ({atoms}: Theme, selected: boolean) => [
  a.border,
  selected ? a.border_transparent : atoms.border_contrast_high,
  {minWidth: MIN_TAP},
]

interface Pressing {
  onPress?: () => void
  accessibilityHint?: string
  testID?: string
}

interface PillButtonProps extends Pressing {
  role: Role
  label: string
  /** Read out in place of what is written. */
  spokenLabel?: string
  selected: boolean
  count?: number
  /** There are at least so many. */
  partialCount?: boolean
}

export function PillButton({
  role,
  label,
  spokenLabel,
  selected,
  count,
  partialCount = false,
  onPress,
  accessibilityHint = '',
  testID,
}: PillButtonProps) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const row = useRow()
  const press = useKitPress(onPress)
  const tally = tallyOf(count)
  const shown = i18n.number(tally)
  const counted = partialCount ? t`${label}, at least ${shown}` : t`${label}, ${shown}`
  const {white, contrast_600} = theme.palette
  return (
    <Button
      role={role}
      label={spokenLabel ?? (tally > 0 ? counted : label)}
      accessibilityHint={accessibilityHint}
      aria-selected={selected}
      testID={testID}
      color={selected ? 'primary' : 'secondary'}
      size="small"
      style={pillFrame(theme, selected)}
      hitSlop={PILL_SLOP}
      PressableComponent={KIT_PRESSABLE}
      onPress={press && (() => press())}
    >
      {tally > 0 ? (
        <View style={[row, a.align_center, a.gap_xs]}>
          <ButtonText>{label}</ButtonText>
          <ButtonText
            style={[
              a.font_normal,
              a.tabular,
              {color: selected ? white : contrast_600, writingDirection: 'ltr'},
            ]}
          >
            {partialCount ? `${shown}+` : shown}
          </ButtonText>
        </View>
      ) : (
        <ButtonText>{label}</ButtonText>
      )}
    </Button>
  )
}

/** One choice among others: a time, a value of a setting. */
export const Pill = ({
  selected = false,
  ...rest
}: Pressing & {label: string; selected?: boolean}) => (
  <PillButton role="button" selected={selected} {...rest} />
)

/** The way to a further place, with how much waits there. */
export function DoorPill({
  label,
  count,
  onPress,
  accessibilityHint = '',
  testID,
}: Pressing & {label: string; count?: number}) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const row = useRow()
  const press = useKitPress(onPress)
  const waiting = count ?? 0
  const shown = i18n.number(waiting)
  return (
    <Button
      label={waiting > 0 ? t`${label}, ${shown} waiting` : label}
      accessibilityHint={accessibilityHint}
      testID={testID}
      color="secondary"
      size="small"
      style={pillFrame(theme, false)}
      hitSlop={PILL_SLOP}
      PressableComponent={KIT_PRESSABLE}
      onPress={press && (() => press())}
    >
      <View style={[row, a.align_center, a.gap_xs]}>
        <ButtonText>{label}</ButtonText>
        <ToldCount count={waiting} />
      </View>
    </Button>
  )
}
