/*
 * Provides the pair of buttons for an errand, the next step and the quieter way out, and the row
 * that holds them. Both buttons pass their press through useIslandPress and are disabled while
 * busy. The row lets them stand side by side while they fit and otherwise wraps the second one
 * below.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {MIN_TAP, MOST_SCALE} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  testID?: string
  label: string
  hint: string
  busy?: boolean
  onPress: () => void
}

/** What is to be done next. */
export function GoButton({
  wide = false,
  busy = false,
  hint,
  onPress,
  ...rest
}: Props & {wide?: boolean}) {
  // The light tap is felt before onPress runs, whatever comes of the action. QuietButton gives
  // none.
  const haptic = useHaptics()
  const press = useIslandPress()
  return (
    <Button
      {...rest}
      {...press(() => {
        haptic('Light')
        onPress()
      })}
      accessibilityHint={hint}
      color="primary"
      size="small"
      disabled={busy}
      aria-busy={busy}
      style={[TALL, wide && a.w_full]}
    >
      <ButtonText numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE}>
        {rest.label}
      </ButtonText>
    </Button>
  )
}

/** What can be done instead. */
export function QuietButton({
  danger = false,
  busy = false,
  hint,
  onPress,
  ...rest
}: Props & {danger?: boolean}) {
  const {atoms, palette} = useTheme()
  // The ghost variant is given a border in the sheet's own line colour; while busy the whole
  // button is also faded to half.
  const {line} = useSheetTones()
  const press = useIslandPress()
  return (
    <Button
      {...rest}
      {...press(onPress)}
      accessibilityHint={hint}
      color="secondary"
      variant="ghost"
      size="small"
      disabled={busy}
      aria-busy={busy}
      style={[TALL, a.border, {borderColor: line}, busy && {opacity: 0.5}]}
    >
      <ButtonText
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={danger ? {color: palette.negative_600} : atoms.text}
      >
        {rest.label}
      </ButtonText>
    </Button>
  )
}

/** Both beside each other, or each on a line of its own where their words are long. */
export function NextOrInstead({next, instead}: {next: ReactNode; instead?: ReactNode}) {
  // Both sides grow, next a hundred times as fast: of 101 spare points it takes 100 and instead
  // takes 1. Wrapped onto a line of its own, each fills that line. A false for instead, as after a
  // pick-up, leaves out its box and the gap with it.
  const row = useRow()
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      <View style={styles.next}>{next}</View>
      {instead && <View style={styles.instead}>{instead}</View>}
    </View>
  )
}

/**
 * Declared below the components that use it, which works because they read it when they render,
 * after the module has run.
 */
const TALL = {minHeight: MIN_TAP}
// What is left of a line goes to the next step.
const styles = StyleSheet.create({
  next: {flexGrow: 100, flexShrink: 1},
  instead: {flexGrow: 1, flexShrink: 1},
})
