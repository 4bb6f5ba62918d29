/*
 * Draws a heading row that runs in the reading direction: the title, then its count, then an
 * action at the far end. With `onPress` the title and a small arrow become a button; without it
 * the same words stand alone. Either way just one element has the role of header.
 */
import {useLingui} from '@lingui/react'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/TinyChevronBottom'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useKitRTL} from './direction'

interface Props {
  title: string
  /** Shown when it is above 0. */
  count?: number
  action?: ReactNode
  /** The title opens something. */
  onPress?: () => void
  /**
   * Only the button reads it out, so it does nothing without `onPress`.
   */
  hint?: string
}

/** The title of a seat's first page. */
export const PAGE_TITLE = {fontSize: 22, letterSpacing: -0.4, lineHeight: 28}

/**
 * A missing `count` becomes 0, and 0 draws no figure.
 */
export function PageTitle({title, count = 0, action, onPress, hint}: Props) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const rtl = useKitRTL()
  // Made once for both branches below. The words give up their header role when they lie in a
  // button, since the row around them takes it then. They may shrink, so a long title is cut to
  // its one line.
  const words = (
    <Text
      numberOfLines={1}
      accessibilityRole={onPress ? undefined : 'header'}
      style={[PAGE_TITLE, a.font_bold, a.flex_shrink, rtl ? a.text_right : a.text_left]}
    >
      {title}
    </Text>
  )
  return (
    <View
      accessibilityRole={onPress && 'header'}
      style={[
        rtl ? a.flex_row_reverse : a.flex_row,
        a.px_lg,
        a.align_center,
        a.gap_sm,
        {paddingTop: 12, paddingBottom: 8},
      ]}
    >
      {/* What can't be pressed is no button that is off: a phone would say so. */}
      {onPress ? (
        <Pressable
          role="button"
          accessibilityHint={hint}
          hitSlop={8}
          onPress={onPress}
          style={({pressed}) => [
            rtl ? a.flex_row_reverse : a.flex_row,
            a.flex_shrink,
            a.align_center,
            a.gap_xs,
            pressed && {opacity: 0.6},
          ]}
        >
          {words}
          <Down width={12} fill={atoms.text_contrast_medium.color} />
        </Pressable>
      ) : (
        words
      )}
      {count > 0 && (
        <Text style={[PAGE_TITLE, a.font_normal, a.tabular, atoms.text_contrast_medium]}>
          {i18n.number(count)}
        </Text>
      )}
      {action && <View style={[a.flex_1, rtl ? a.align_start : a.align_end]}>{action}</View>}
    </View>
  )
}
