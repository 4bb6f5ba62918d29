/*
 * Wraps Tap in a translucent pill, passing everything but the style straight through.
 */
import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {atoms as a} from '@/components/theme'
import {Tap} from '../buttons'

interface Props {
  label: string
  hint: string
  testID?: string
  disabled?: boolean
  onPress: () => void
  /**
   * Comes after SEAT in the list, so it can override the pill's own values.
   */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** One control of the open player. */
export const Seat = ({style, ...rest}: Props) => (
  <Tap {...rest} sink={0.94} hitSlop={8} style={[a.flex_row, SEAT, style]} />
)

/**
 * The radius is half the height, which makes the ends round.
 */
const SEAT = {
  minWidth: 44,
  height: 40,
  borderRadius: 20,
  paddingHorizontal: 12,
  gap: 6,
  backgroundColor: 'rgba(255,255,255,0.14)',
} as const
