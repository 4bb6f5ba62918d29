/*
 * Shows the title of an assistant conversation, centred in the header's top row, and fades it in
 * and out. The hook behind it gives the title only while the stage is conversing, and an empty
 * string otherwise. The header asks the same hook when it hides its tabs, so title and tabs change
 * on the same condition.
 */
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHomeChatTitle} from '@/state/assistant/ask/home-chat-title'
import {useStage} from '@/state/shell/spine/stage'
import {TOP_DOOR} from '@/state/stories/stories-flight/tray-metrics'

/**
 * Keeps a long title clear of the doors at both ends, with 8 points to spare.
 */
const SIDE = TOP_DOOR + 8

/** Whether a conversation with the assistant has the header's top row. */
export function useTitledChat(): string {
  // Read before the stage is asked, so that both hooks run on every render.
  const title = useHomeChatTitle()
  return useStage(({conversing}) => conversing) ? title : ''
}

/** What the conversation with the assistant is about, in place of Home's rooms. */
export function HomeChatTitle() {
  const {atoms} = useTheme()
  const title = useTitledChat()
  if (!title) return null
  return (
    <Animated.View
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(120)}
      style={styles.seat}
    >
      <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.text_center, atoms.text]}>
        {title}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  seat: {
    position: 'absolute',
    top: 0,
    left: SIDE,
    right: SIDE,
    height: TOP_DOOR,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
})
