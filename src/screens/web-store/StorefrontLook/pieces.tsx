/*
 * Holds the building blocks of the look form: a bordered card, a heading, and a row that is a
 * button only when it is given something to do. The border colour comes from the caller, for cards
 * and rows alike, so that edges and dividers can match. A row keeps no state: whether it is open
 * or chosen is told from outside.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** A group of the form. */
export const Card = ({border, children}: {border: string; children: ReactNode}) => (
  <View style={[styles.card, useTheme().atoms.bg, {borderColor: border}]}>{children}</View>
)

export const SectionTitle = ({children}: {children: ReactNode}) => (
  <Text
    accessibilityRole="header"
    style={[styles.title, useTheme().atoms.text_contrast_medium, a.px_xs, a.pb_sm]}
  >
    {children}
  </Text>
)

interface RowProps {
  label: string
  /**
   * Empty text counts as none and takes no room.
   */
  value?: string
  /** Shown before the value. */
  mark?: ReactNode
  border: string
  chevron?: boolean
  isLast?: boolean
  /**
   * Without it the row is a plain view, with no button role and no open or chosen state for screen
   * readers.
   */
  onPress?: () => void
  /** Whether what the row leads to stands under it. */
  isOpen?: boolean
  /** For one choice among others. */
  isChosen?: boolean
  testID?: string
  /** What stands under the line. */
  children?: ReactNode
}

export function Row({
  label,
  value,
  mark,
  border,
  chevron,
  isLast,
  onPress,
  isOpen,
  isChosen,
  testID,
  children,
}: RowProps) {
  const {atoms} = useTheme()
  const {listed, row, mirror} = useReading()
  // Built once, for the button and the plain view alike. Closed, the chevron takes `mirror` from
  // the reading hook; open, it is turned by 90 degrees instead.
  const line = (
    <>
      <Text style={[a.flex_1, styles.text]}>{label}</Text>
      {mark}
      {!!value && (
        <Text numberOfLines={1} style={[styles.text, styles.value, atoms.text_contrast_medium]}>
          {value}
        </Text>
      )}
      {chevron && (
        <View style={isOpen ? styles.down : mirror}>
          <Chevron size="xs" fill={atoms.text_contrast_low.color} />
        </View>
      )}
    </>
  )
  const style = [row, styles.line]
  // The children stand outside the button, so a press on them is not a press on the row.
  return (
    <View style={!isLast && {borderBottomWidth: 1, borderBottomColor: border}}>
      {onPress ? (
        <Pressable
          testID={testID}
          role="button"
          accessibilityLabel={listed([label, value])}
          aria-expanded={isOpen}
          aria-selected={isChosen}
          onPress={onPress}
          style={({pressed}) => [style, pressed && {opacity: 0.85}]}
        >
          {line}
        </Pressable>
      ) : (
        <View testID={testID} style={style}>
          {line}
        </View>
      )}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 12, borderCurve: 'continuous', borderWidth: 1, overflow: 'hidden'},
  title: {fontSize: 11, fontWeight: '700', letterSpacing: 0.6, textTransform: 'uppercase'},
  line: {minHeight: 50, paddingHorizontal: 16, gap: 10, alignItems: 'center'},
  text: {fontSize: 14},
  value: {maxWidth: 180},
  down: {transform: [{rotate: '90deg'}]},
})
