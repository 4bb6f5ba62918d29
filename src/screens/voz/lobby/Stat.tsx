/*
 * Draws a small tile with a value over its label, and joins the two into one element for a screen
 * reader when there is a sentence to say.
 */
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import type {LobbyInk} from './ink'

interface Props {
  ink: LobbyInk
  /**
   * Already formatted by the caller, which may also pass a dash for a number not yet known.
   */
  value: string
  label: string
  /** What a screen reader says of it; nothing without it. */
  said?: string
  testID?: string
  compact?: boolean
}

/** A number of the player's own. */
export const Stat = ({ink, value, label, said, testID, compact = false}: Props) => (
  <View
    testID={testID}
    accessible={!!said}
    accessibilityLabel={said}
    accessibilityHint={said && ''}
    style={[
      styles.tile,
      compact && styles.compact,
      {backgroundColor: ink.glass, borderColor: ink.glassLine},
    ]}
  >
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.3}
      style={[styles.value, {color: ink.accentBright}]}
    >
      {value}
    </Text>
    <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.label}>
      {label}
    </Text>
  </View>
)

/**
 * `compact` takes the padding from 9 to 5 above and below, so the tile gets 8 lower. The value's
 * digits are equally wide, so it keeps its width when one digit replaces another.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingVertical: 9,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    borderWidth: 1,
  },
  compact: {paddingVertical: 5},
  value: {fontSize: SFONT.lead, lineHeight: 21, fontWeight: '800', fontVariant: ['tabular-nums']},
  label: {color: S.textSoft, fontSize: SFONT.small, lineHeight: 15, textAlign: 'center'},
})
