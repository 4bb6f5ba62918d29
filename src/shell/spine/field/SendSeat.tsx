/*
 * Draws the round send button of the bar, with an arrow that turns into a loader while something
 * is being sent. It holds no state and decides nothing: the caller says when it is disabled and
 * when it is busy.
 */
import type {StyleProp, ViewStyle} from 'react-native'
import {ArrowTop_Stroke2_Corner0_Rounded as Arrow} from '@/components/icons/ArrowTop'
import {Press} from '@/components/Link/Press'
import {Loader} from '@/components/Loader/Loader'
import {useTheme} from '@/components/theme'
import {spineComposer} from './composer-style'

/**
 * The two flags are independent: sending only changes the picture and aria-busy, so a caller who
 * wants no second press must set disabled as well.
 */
interface Props {
  testID?: string
  label: string
  hint: string
  disabled: boolean
  sending: boolean
  onPress: () => void
  /**
   * Applied last, so it wins over the disabled ground too.
   */
  style?: StyleProp<ViewStyle>
}

/** Sends what stands in the bar. */
export function SendSeat({testID, label, hint, disabled, sending, onPress, style}: Props) {
  const {palette} = useTheme()
  return (
    <Press
      testID={testID}
      sink={0.88}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-busy={sending}
      disabled={disabled}
      hitSlop={7}
      onPress={onPress}
      style={[spineComposer.send, disabled && {backgroundColor: palette.contrast_100}, style]}
    >
      {sending ? (
        <Loader size={16} fill="#FFFFFF" />
      ) : (
        <Arrow width={18} fill={disabled ? palette.contrast_500 : '#FFFFFF'} />
      )}
    </Press>
  )
}
