/*
 * Draws a magnifier and a label as one pressable row, which is either a button or a link. The look
 * and the content are built once and shared, so both forms appear the same.
 */
import {memo} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {Button} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MagnifierMark} from './marks'

interface Props {
  label: string
  /** Where it leads, when it has nothing of its own to do. */
  to?: string
  /**
   * When given, it makes the row a button and `to` is ignored.
   */
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** Offers to search for what is typed. */
export const SearchLinkCard = memo(function SearchLinkCard({
  label,
  to = '#',
  onPress,
  style,
}: Props) {
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  // The caller's style comes last and so wins over the defaults, as with a border added below the
  // card.
  const look = {
    label,
    style: [row, a.w_full, a.align_center, a.gap_md, a.p_lg, atoms.border_contrast_low, style],
    hoverStyle: atoms.bg_contrast_25,
  }
  const words = (
    <>
      <MagnifierMark color={atoms.text_contrast_medium.color} />
      <Text emoji numberOfLines={2} style={[a.flex_1, a.text_md, a.leading_snug, textStart]}>
        {label}
      </Text>
    </>
  )
  return onPress ? (
    <Button {...look} testID="searchFor" onPress={onPress}>
      {words}
    </Button>
  ) : (
    <Link {...look} to={to}>
      {words}
    </Link>
  )
})
