/*
 * Lays out one pressable row: a glyph in a narrow column, then the head with the time beside it
 * and the children below. The caller supplies the words and the press handler, while the row
 * itself shows the unread and pressed states. Without a handler it is disabled and has no link
 * role.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type GestureResponderEvent, Pressable, StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  iconColor?: string
  /** How long ago it was. */
  time: string
  isUnread: boolean
  onPress?: (event: GestureResponderEvent) => void
  /**
   * Spoken in place of the texts inside the row, so it has to carry the whole message, the time
   * included.
   */
  accessibilityLabel: string
  testID?: string
  /** The first line, beside the time. */
  head: ReactNode
  /** What stands below it. */
  children?: ReactNode
}

/** A row of the news, whatever it tells: the glyph of its kind, what happened, and when. */
export function NewsFrame({
  icon: Icon,
  iconColor,
  time,
  isUnread,
  onPress,
  accessibilityLabel,
  testID,
  head,
  children,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // Later styles win: an unread row under the finger shows the pressed ground and not the unread
  // one. The bottom line has the same colour as the pressed ground, so it merges with it during a
  // press.
  return (
    <Pressable
      testID={testID}
      accessibilityRole={onPress ? 'link' : undefined}
      accessibilityLabel={accessibilityLabel}
      // Its ground alone tells it to the eye.
      accessibilityValue={isUnread ? {text: t`not read yet`} : undefined}
      disabled={!onPress}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.gap_md,
        a.px_lg,
        a.py_md,
        styles.line,
        {borderColor: atoms.bg_contrast_50.backgroundColor},
        isUnread && atoms.bg_contrast_25,
        pressed && atoms.bg_contrast_50,
      ]}
    >
      <View style={[a.align_center, styles.glyph]}>
        <Icon size="lg" fill={iconColor ?? atoms.text_contrast_medium.color} />
      </View>
      <View style={[a.flex_1, a.gap_xs]}>
        <View style={[reading.row, a.gap_sm]}>
          <View style={a.flex_1}>{head}</View>
          <Text style={[a.text_sm, a.tabular, a.leading_snug, atoms.text_contrast_medium]}>
            {time}
          </Text>
        </View>
        {children}
      </View>
    </Pressable>
  )
}

/**
 * The glyph's column has a fixed width, so the text of all rows starts at the same place whatever
 * the icon.
 */
const styles = StyleSheet.create({
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
  glyph: {width: 24, paddingTop: 2},
})
