/*
 * Lays out one setting: title and optional note on one side, its control on the other. It holds no
 * state; whoever places it passes the control as children and handles its changes.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {SFONT} from '@/lib/voz/look/look'

interface Props {
  title: string
  /**
   * An empty note counts as none: the double negation turns '' into false, so no empty line is
   * drawn.
   */
  note?: string
  /** What it is set with. Where it has no room beside the title, it goes below. */
  children: ReactNode
}

/** One thing that is set for a table. */
export function SetupLine({title, note, children}: Props) {
  const {row, textStart} = useReading()
  const {ink, quiet} = useSheetInk()
  return (
    <View style={[styles.line, row]}>
      <View style={styles.words}>
        <Text style={[styles.title, textStart, {color: ink}]}>{title}</Text>
        {!!note && <Text style={[styles.note, textStart, {color: quiet}]}>{note}</Text>}
      </View>
      {children}
    </View>
  )
}

/**
 * The words ask for 130 points first. If those, the gap of 12 and the control do not fit the
 * width, the control wraps below.
 */
const styles = StyleSheet.create({
  line: {
    minHeight: 54,
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    rowGap: 6,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 7,
  },
  words: {flexGrow: 1, flexShrink: 1, flexBasis: 130},
  title: {fontSize: SFONT.strong, lineHeight: 21, fontWeight: '600'},
  note: {fontSize: SFONT.body, lineHeight: 17},
})
