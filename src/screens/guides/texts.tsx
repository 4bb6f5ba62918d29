import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {useRTL} from '@/state/language/direction'

/** The title of a page, and what it is about. */
export function Opening({title, lead}: {title: string; lead: string}) {
  const {ink, quiet} = useSheetInk()
  const {textStart} = useReading()
  return (
    <View style={styles.opening}>
      <Text accessibilityRole="header" style={[styles.title, textStart, {color: ink}]}>
        {title}
      </Text>
      <Text style={[styles.lead, textStart, {color: quiet}]}>{lead}</Text>
    </View>
  )
}

export function SectionHead({children}: {children: string}) {
  const {quiet} = useSheetInk()
  const {textStart} = useReading()
  // Arabic letters are joined.
  const spacing = useRTL() ? undefined : styles.spaced
  return (
    <Text accessibilityRole="header" style={[styles.section, spacing, textStart, {color: quiet}]}>
      {children}
    </Text>
  )
}

export function NoteText({children, isStrong = false}: {children: ReactNode; isStrong?: boolean}) {
  const {ink, quiet} = useSheetInk()
  const {textStart} = useReading()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[styles.note, textStart, {color: isStrong ? ink : quiet}]}
    >
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  opening: {paddingHorizontal: SHEET.SIDE, gap: 6},
  title: {fontSize: 22, lineHeight: 28, fontWeight: '700'},
  lead: {fontSize: 16, lineHeight: 22},
  section: {
    paddingHorizontal: SHEET.SIDE,
    paddingTop: 8,
    fontSize: 13,
    fontWeight: '600',
    textTransform: 'uppercase',
  },
  spaced: {letterSpacing: 0.4},
  note: {paddingHorizontal: SHEET.SIDE, fontSize: 13, lineHeight: 18},
})
