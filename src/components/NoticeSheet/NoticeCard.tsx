/*
 * Draws one notice as an alert dialog: its words in a scroller, its buttons below. A press only
 * hands the button's key and the notice's id to `answerNotice`. The card moves when `open` changes
 * and stays drawn while it leaves, so whoever renders it must keep it mounted until then.
 */
import {useEffect, useRef} from 'react'
import {type HostInstance, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {SHEET, SheetButton, SheetNoteText, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {focusReader} from '@/platform/accessibility'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {answerNotice, type Notice} from '@/state/shell/notices'
import {timingOf} from './motion'

/**
 * A missing body gives an empty list, a single string a list of one. Blank paragraphs are dropped:
 * `['Why', ' ', 'How']` draws two.
 */
const paragraphs = (body: Notice['body']) =>
  [body ?? []].flat().filter(paragraph => paragraph.trim() !== '')

/** The question, in a card that floats over the foot of the screen. */
export function NoticeCard({notice, open}: {notice: Notice; open: boolean}) {
  const {ink, ground} = useSheetInk()
  const insets = useSafeAreaInsets()
  // Starts at 0 even when `open` is already true, so that the first effect has a way to go.
  const shown = useSharedValue(0)
  useEffect(() => {
    shown.set(withTiming(open ? 1 : 0, timingOf(open)))
  }, [open, shown])

  const card = useRef<HostInstance>(null)
  useEffect(() => {
    dismissKeyboard()
    // The card takes 260 ms to come, so at 300 ms the reader is led to one that stands still. The
    // cleanup keeps focus from going to a card that has left.
    const timer = setTimeout(() => focusReader(card), 300)
    return () => clearTimeout(timer)
  }, [])

  // At 0.5 the card is 28 lower, at 0.98 of its size and 0.8 opaque. It is fully opaque from 0.625
  // on.
  const risen = useAnimatedStyle(() => ({
    opacity: Math.min(1, shown.get() * 1.6),
    transform: [{translateY: (1 - shown.get()) * 56}, {scale: 0.96 + 0.04 * shown.get()}],
  }))
  const answer = (key: string | null) => () => answerNotice(notice.id, key)

  return (
    <Animated.View
      ref={card as never}
      role="alertdialog"
      tabIndex={-1}
      accessibilityViewIsModal
      accessibilityLabel={notice.title}
      testID="noticeCard"
      style={[
        styles.card,
        {backgroundColor: ground, marginTop: insets.top + 12},
        {marginBottom: Math.max(insets.bottom, 12)},
        risen,
      ]}
    >
      <ScrollView style={styles.words} alwaysBounceVertical={false}>
        <Text accessibilityRole="header" style={[styles.title, {color: ink}]}>
          {notice.title}
        </Text>
        {paragraphs(notice.body).map((paragraph, index) => (
          <SheetNoteText key={index}>{paragraph}</SheetNoteText>
        ))}
      </ScrollView>
      <View style={styles.actions}>
        {notice.actions.map(({key, label, tone, hint}) => (
          <SheetButton key={key} label={label} hint={hint} tone={tone} onPress={answer(key)} />
        ))}
      </View>
    </Animated.View>
  )
}

/**
 * `card` and `words` may shrink while `actions` does not: a long text scrolls and its buttons stay
 * in view.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    alignSelf: 'center',
    width: '94%',
    maxWidth: 440,
    paddingTop: 22,
    paddingBottom: SHEET.SIDE,
    borderRadius: 30,
    borderCurve: 'continuous',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  words: {flexGrow: 0, flexShrink: 1},
  title: {
    paddingHorizontal: SHEET.SIDE,
    paddingBottom: 4,
    fontSize: 20,
    fontWeight: '700',
  },
  actions: {gap: 10, paddingTop: 14},
})
