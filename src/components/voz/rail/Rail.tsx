/*
 * Sets the buttons of a table in a column along the side where reading begins, and supplies the
 * round button itself. The names go to railStack, which answers with a height for each, and the
 * buttons are then found again by name. RAIL_W lets a stage keep that much of its side free.
 */
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {RAIL_BTN, RAIL_PAD, railColumn, railStack} from '@/lib/voz/table/rail'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** What the column of buttons takes of the table's side. */
export const RAIL_W = RAIL_BTN + RAIL_PAD

interface RailProps {
  /** By name, from the top down. "leave" is the way out, and stands apart. */
  items: {name: string; button: ReactNode}[]
}

/** The buttons of a table, where reading begins. */
export function Rail({items}: RailProps) {
  const {height} = useWindowDimensions()
  const {top, bottom, left, right} = useSafeAreaInsets()
  // `either` picks the inset of the side where reading begins, so a notch there pushes the buttons
  // inward.
  const {atStart, either} = useReading()
  // Names must be unique: the Map keeps only the last button of a name, and the name is also the
  // React key.
  const buttons = new Map(items.map(({name, button}) => [name, button]))
  // "leave" is not passed on, so its button shows only if railStack returns that name by itself.
  const names = items.flatMap(({name}) => (name === 'leave' ? [] : [name]))
  return (
    <View style={styles.column}>
      {railStack(railColumn(height, top, bottom), names).map(({name, y}) => (
        <View key={name} style={[styles.place, {top: y}, atStart(either(left, right) + RAIL_PAD)]}>
          {buttons.get(name)}
        </View>
      ))}
    </View>
  )
}

interface ButtonProps {
  testID: string
  label: string
  hint?: string
  /** A glyph, or a drawn icon. */
  icon: string | ReactNode
  onPress: () => void
}

/**
 * A string is drawn as text that ignores the system's font scale, as the circle around it has a
 * fixed size; a node is drawn as it is.
 */
export function RailButton({testID, label, hint = '', icon, onPress}: ButtonProps) {
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={4}
      onPress={onPress}
      style={styles.button}
    >
      {typeof icon === 'string' ? (
        <Text allowFontScaling={false} style={styles.glyph}>
          {icon}
        </Text>
      ) : (
        icon
      )}
    </Press>
  )
}

const styles = StyleSheet.create({
  column: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  place: {position: 'absolute', width: RAIL_BTN, height: RAIL_BTN},
  button: {
    width: RAIL_BTN,
    height: RAIL_BTN,
    borderRadius: scap(RAIL_BTN),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: S.glassLine,
    backgroundColor: S.glassDeep,
  },
  glyph: {color: S.text, fontSize: SFONT.title, lineHeight: 24},
})
