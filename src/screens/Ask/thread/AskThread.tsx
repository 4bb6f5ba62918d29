/*
 * Shows the conversation as a list, with the mark and the steps of a setup below its last entry.
 * While an answer is on its way, an empty row is added for it, which takes its words live from
 * `talk` instead of from its entry. `useFollowing` gets the number of rows and the events of
 * scrolling and layout, and gives back how visible the list is, whether the button to the end is
 * shown, and the scrolling itself.
 */
import {useState} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedRef, useAnimatedStyle} from 'react-native-reanimated'
import {SetupSteps} from '@/components/assistant/thread/setup'
import {List, type ListRef} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {atoms as a} from '@/components/theme'
import type {SetupStep} from '@/lib/api/mirvak/ai/setup'
import {ToTheEnd} from '@/screens/Messages/list/ToTheEnd'
import {useFollowing} from '@/screens/Messages/list/useFollowing'
import type {AskEntry} from '../talk/entry'
import type {Talk} from '../talk/talk'
import {type EntryActions, EntryRow} from './EntryRow'

/**
 * Outside the component, so that the list gets the same function at each render.
 */
const keyOf = ({key}: AskEntry) => key

interface Props {
  talk: Talk
  thread: readonly AskEntry[]
  /** An answer is on its way. */
  isAnswering: boolean
  /**
   * Left out when nothing is being set up. An empty list counts as a setup that has begun: the
   * mark thinks, but no steps are drawn yet.
   */
  steps?: readonly SetupStep[]
  /**
   * Holds the mark still even while it is thinking.
   */
  isStill: boolean
  actions: EntryActions
}

/** The conversation. It stays at its end while one is there. */
export function AskThread({talk, thread, isAnswering, steps, isStill, actions}: Props) {
  const list = useAnimatedRef()
  const [hasScrolled, setHasScrolled] = useState(false)
  // Its text stays empty. The key is what `renderItem` compares to hand the live words to this row
  // and to no other.
  const coming: AskEntry = {key: talk.answerKey(), role: 'assistant', text: ''}
  // With four entries and an answer coming, the list and `useFollowing` both count five rows.
  const rows = isAnswering ? [...thread, coming] : thread
  // Taken from `thread`, not from `rows`: no entry is the last one while an answer is still
  // coming.
  const last = thread.at(-1)
  const follow = useFollowing({
    list: list as never,
    count: rows.length,
    isFetchingHistory: false,
    isComplete: true,
    hasScrolled,
    setHasScrolled,
    // The thread comes whole as a prop, so there is nothing older to fetch at the top.
    onNearTop: () => {},
  })
  // Reads a shared value, so the list can fade in without a render of this component.
  const revealed = useAnimatedStyle(() => ({opacity: follow.reveal.get()}))
  return (
    <View style={a.flex_1}>
      <ScrollProvider onScroll={follow.onScroll} onEndDrag={follow.onEndDrag}>
        <Animated.View
          style={[a.flex_1, revealed]}
          onLayout={event => follow.onLayoutHeight(event.nativeEvent.layout.height)}
        >
          <List
            ref={list as never as React.RefObject<ListRef<AskEntry>>}
            testID="askThread"
            data={rows}
            keyExtractor={keyOf}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="interactive"
            onContentSizeChange={follow.onContentSizeChange}
            renderItem={({item}) => (
              <EntryRow
                entry={item}
                live={isAnswering && item.key === coming.key ? talk.answer.words : undefined}
                isLast={!isAnswering && item === last}
                isInSetup={talk.isInSetup()}
                actions={actions}
              />
            )}
            ListFooterComponent={
              <View style={[a.px_lg, a.pt_lg, a.pb_xl, a.gap_md]}>
                {!!steps?.length && <SetupSteps steps={steps} />}
                <AskMirvakMark
                  size={28}
                  thinking={isAnswering || !!steps}
                  paused={isStill || !(isAnswering || steps)}
                />
              </View>
            }
          />
        </Animated.View>
      </ScrollProvider>
      <View pointerEvents="box-none" style={[a.absolute, a.left_0, a.right_0, a.bottom_0]}>
        <ToTheEnd isShown={follow.showScrollToBottom} hasNew={false} onPress={follow.scrollToEnd} />
      </View>
    </View>
  )
}
