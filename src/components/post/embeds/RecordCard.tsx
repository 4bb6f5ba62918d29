/*
 * Draws a bordered card that is a single link: the given picture beside a bold title, a byline and
 * sometimes a note, each text held to one line. The caller hands in finished texts and a ready
 * avatar element, so the card needs to know nothing of the kind of record behind it.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  to: string
  title: string
  byline: string
  avatar: ReactNode
  /**
   * When undefined, the third line is not drawn at all and leaves no gap.
   */
  note?: string
  onPress?: () => void
}

/** A feed, a list or a starter pack that a post points at: a picture, a name, and whose it is. */
export function RecordCard({to, title, byline, avatar, note, onPress}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  // The caller's onPress goes in here and not to the Pressable, so that following the link and the
  // caller's extra work share one handler.
  const link = useLink({to, displayText: '', onPress})
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={title}
      accessibilityHint={byline}
      onPress={link.onPress}
      style={({pressed}) => [
        a.w_full,
        a.rounded_lg,
        a.overflow_hidden,
        {borderWidth: StyleSheet.hairlineWidth},
        atoms.border_contrast_medium,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View style={[reading.row, a.align_center, a.gap_md, a.p_md]}>
        {avatar}
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.font_semi_bold, a.leading_snug]}>
            {title}
          </Text>
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {byline}
          </Text>
          {note && (
            <Text
              numberOfLines={1}
              style={[a.text_sm, a.font_semi_bold, a.leading_snug, atoms.text_contrast_medium]}
            >
              {note}
            </Text>
          )}
        </View>
      </View>
    </Pressable>
  )
}
