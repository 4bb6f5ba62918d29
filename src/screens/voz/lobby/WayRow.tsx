/*
 * Draws one way to play as a pressable row with its sign, its title and, unless it is bare, a
 * description. A way can also have a second act on a long hold, which is offered to screen readers
 * as an action of its own.
 */
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {QUICK_HOLD_MS} from '@/lib/voz/screen/lobby'
import type {LobbyInk} from './ink'
import {WayIcon, type WaySign} from './WayIcon'

/** One way to play. */
export interface LobbyWay {
  sign: WaySign
  title: string
  /** The longer description. */
  line: string
  /**
   * Without it the hint falls back to `line`, so a bare row still lets the description be heard.
   */
  hint?: string
  onPress: () => void
  /**
   * Give `holdSaid` along with this: the words decide whether the action is offered, and this is
   * what it runs.
   */
  onLongPress?: () => void
  /** What the hold does, for who hears the screen. */
  holdSaid?: string
}

interface Props {
  way: LobbyWay
  ink: LobbyInk
  testID: string
  /**
   * Fills the row with the accent colour, so sign, title and line all change to `accentInk` to
   * stay readable on it.
   */
  lead?: boolean
  /** Its title alone. */
  bare: boolean
  /** On a low window. */
  compact: boolean
}

export function WayRow({way, ink, testID, lead = false, bare, compact}: Props) {
  const {sign, title, line, hint = line, onPress, onLongPress, holdSaid} = way
  const {row, textStart} = useReading()
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={title}
      accessibilityHint={hint}
      onPress={onPress}
      onLongPress={onLongPress}
      delayLongPress={onLongPress && QUICK_HOLD_MS}
      accessibilityActions={holdSaid ? [{name: 'longpress', label: holdSaid}] : undefined}
      onAccessibilityAction={({nativeEvent}) => {
        // A screen reader sends the action by name and not as a hold, so it is led to the same
        // callback here.
        if (nativeEvent.actionName === 'longpress') onLongPress?.()
      }}
      style={[
        styles.way,
        row,
        !bare && styles.tall,
        compact && styles.compact,
        lead
          ? {backgroundColor: ink.accent, borderColor: ink.accent}
          : {backgroundColor: S.chipQuiet, borderColor: ink.glassLine},
      ]}
    >
      <WayIcon sign={sign} color={lead ? ink.accentInk : ink.accentBright} />
      <View style={styles.words}>
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.6}
          style={[styles.title, textStart, lead && {color: ink.accentInk}]}
        >
          {title}
        </Text>
        {!bare && (
          <Text
            numberOfLines={2}
            maxFontSizeMultiplier={1.6}
            style={[styles.line, textStart, lead && {color: ink.accentInk, opacity: 0.78}]}
          >
            {line}
          </Text>
        )}
      </View>
    </Press>
  )
}

/**
 * Later styles win, so `compact` must come after `tall`: a row with a description is at least 60
 * high, but 44 on a low window. These are least heights, which lets larger text make the row grow.
 */
const styles = StyleSheet.create({
  way: {
    minHeight: 48,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: SRADIUS.surface,
    borderCurve: 'continuous',
    borderWidth: StyleSheet.hairlineWidth,
  },
  tall: {minHeight: 60},
  compact: {minHeight: 44, paddingVertical: 6},
  words: {flex: 1, gap: 1},
  title: {color: S.text, fontSize: SFONT.lead, lineHeight: 22, fontWeight: '700'},
  line: {color: S.textSoft, fontSize: SFONT.body, lineHeight: 17},
})
