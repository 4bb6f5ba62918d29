/*
 * Holds the wizard's controls: a tile for a project type, a checkbox for an ability and the foot
 * with Back and Next. All of them are controlled, so they draw what their props say and report
 * presses through callbacks, without state of their own. The wizard decides what is chosen and
 * whether the user may go on.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'

interface TileProps {
  letter: string
  /**
   * Must be a six-digit hex colour, because the tile appends two more digits for the alpha:
   * "#112233" becomes "#11223326", about 15% opaque.
   */
  color: string
  label: string
  desc: string
  isChosen: boolean
  isDisabled?: boolean
  testID?: string
  onPress: () => void
}

/** A type of project. */
export function TypeTile(props: TileProps) {
  // The description doubles as the accessibility hint, so a disabled tile can also tell a screen
  // reader why. The border is always 2 wide and merely turns transparent when not chosen, so
  // choosing a tile doesn't shift its content.
  const {letter, color, label, desc, isChosen, isDisabled = false, testID, onPress} = props
  const {textStart, selfStart} = useReading()
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      testID={testID}
      role="radio"
      aria-checked={isChosen}
      accessibilityLabel={label}
      accessibilityHint={desc}
      disabled={isDisabled}
      onPress={onPress}
      style={({pressed}) => [
        a.curve_continuous,
        styles.tile,
        atoms.bg_contrast_25,
        {borderColor: isChosen ? palette.primary_500 : 'transparent'},
        {opacity: isDisabled ? 0.4 : pressed ? 0.7 : 1},
      ]}
    >
      <View style={[selfStart, styles.letter, {backgroundColor: `${color}26`}]}>
        <Text style={[a.text_md, a.font_bold, {color: atoms.text.color}]}>{letter}</Text>
      </View>
      <Text style={[a.text_md, a.font_semi_bold, textStart]}>{label}</Text>
      <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>{desc}</Text>
    </Pressable>
  )
}

interface ToggleProps {
  label: string
  isOn: boolean
  testID?: string
  onPress: () => void
}

export function CapabilityToggle({label, isOn, testID, onPress}: ToggleProps) {
  const {row, textStart} = useReading()
  const {atoms} = useTheme()
  // Taken from the fixed ramp and not from useTheme, like the white of the tick drawn on top of
  // it.
  const blue = ACCENT_RAMP.primary_600
  return (
    <Pressable
      testID={testID}
      role="checkbox"
      aria-checked={isOn}
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.curve_continuous,
        styles.toggle,
        atoms.bg_contrast_25,
        pressed && {opacity: 0.7},
      ]}
    >
      <View
        style={[
          styles.box,
          isOn
            ? {backgroundColor: blue, borderColor: blue}
            : {borderColor: atoms.text_contrast_low.color},
        ]}
      >
        {isOn && <Check size="xs" fill="#FFFFFF" />}
      </View>
      <Text style={[a.flex_1, a.text_sm, a.font_medium, textStart]}>{label}</Text>
    </Pressable>
  )
}

interface FootProps {
  isLast: boolean
  /**
   * Also expected to be false while busy: it alone disables the next button, whereas isBusy
   * disables Back.
   */
  canGoOn: boolean
  isBusy: boolean
  onNext: () => void
  /** There is a step before this one. */
  onBack?: () => void
}

export function WizardFoot({isLast, canGoOn, isBusy, onNext, onBack}: FootProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  // Keeps the accent colour while the project is being created. canGoOn is false then, so without
  // isBusy the button would turn grey in the middle of the work; it stays disabled either way.
  const isActive = canGoOn || isBusy
  // Busy is checked first, because creation happens on the last step and "Create" would otherwise
  // stay on the button throughout.
  const label = isBusy ? t`Creating…` : isLast ? t`Create` : t`Next`
  return (
    <View style={[row, a.gap_sm]}>
      {onBack && (
        <Pressable
          accessibilityRole="button"
          disabled={isBusy}
          onPress={onBack}
          style={({pressed}) => [styles.button, atoms.bg_contrast_50, pressed && {opacity: 0.7}]}
        >
          <Text style={[a.text_md, a.font_semi_bold]}>{t`Back`}</Text>
        </Pressable>
      )}
      <Pressable
        testID="wizardNext"
        accessibilityRole="button"
        aria-disabled={!canGoOn}
        aria-busy={isBusy}
        disabled={!canGoOn}
        onPress={onNext}
        style={({pressed}) => [
          styles.button,
          isActive ? {backgroundColor: ACCENT_RAMP.primary_600} : atoms.bg_contrast_100,
          (isBusy || pressed) && {opacity: 0.7},
        ]}
      >
        <Text
          style={[
            a.text_md,
            a.font_semi_bold,
            isActive ? {color: '#FFFFFF'} : atoms.text_contrast_medium,
          ]}
        >
          {label}
        </Text>
      </Pressable>
    </View>
  )
}

/**
 * A basis of 45% puts two tiles on a wrapping line: two take 90% and leave room for the gap, while
 * a third doesn't fit. Growing fills the rest, so the last of five types spans a whole line and
 * four toggles make two even pairs.
 */
const styles = StyleSheet.create({
  tile: {flexGrow: 1, flexBasis: '45%', padding: 14, gap: 4, borderRadius: 18, borderWidth: 2},
  letter: {
    width: 32,
    height: 32,
    borderRadius: 10,
    marginBottom: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  toggle: {
    flexGrow: 1,
    flexBasis: '45%',
    minHeight: 52,
    padding: 12,
    gap: 10,
    borderRadius: 14,
    alignItems: 'center',
  },
  box: {
    width: 20,
    height: 20,
    borderRadius: 6,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: {flex: 1, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center'},
})
