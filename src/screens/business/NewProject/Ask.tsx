import {type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetNoteText, useSheetInk} from '@/components/MirvakSheet'
import {PageBody} from '@/components/MirvakSheet/PageBody'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {BareQuestion} from './bare'

interface Props {
  question: string
  note?: string
  /** The page ends above the button that stands over it. */
  footRoom?: boolean
  /** What appears under a field while it is typed in stays above the keyboard, too. */
  typingRoom?: number
  children?: ReactNode
}

/** One question of the wizard, with whatever answers it. */
export function Ask({question, note, footRoom = true, typingRoom = 16, children}: Props) {
  const {ink, quiet} = useSheetInk()
  const {textStart} = useReading()
  const {bottom} = useSafeAreaInsets()
  const isBare = useContext(BareQuestion)
  useAnnounced(!isBare && question)
  if (isBare) {
    return (
      <View>
        {!!note && <SheetNoteText>{note}</SheetNoteText>}
        {children}
      </View>
    )
  }
  const below = Math.max(bottom, 16)
  const foot = SHEET.BUTTON_H + 44
  return (
    <PageBody
      keyboardDismissMode="on-drag"
      bottomOffset={(footRoom ? foot : 0) + typingRoom}
      contentContainerStyle={{
        paddingTop: SHEET.HEAD_H,
        paddingBottom: below + (footRoom ? foot : 16),
      }}
    >
      <View style={styles.head}>
        <Text accessibilityRole="header" style={[styles.question, textStart, {color: ink}]}>
          {question}
        </Text>
        {!!note && (
          <Text style={[a.text_md, a.leading_snug, textStart, {color: quiet}]}>{note}</Text>
        )}
      </View>
      {children}
    </PageBody>
  )
}

const styles = StyleSheet.create({
  head: {paddingHorizontal: SHEET.SIDE, paddingTop: 4, paddingBottom: 16, gap: 6},
  question: {fontSize: 24, lineHeight: 30, fontWeight: '700'},
})
