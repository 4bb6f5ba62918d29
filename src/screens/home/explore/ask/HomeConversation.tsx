/*
 * Lays the assistant's greeting over the explore page and turns into a conversation once the
 * thread has its first turn. The thread comes from useConversation, while the stage, shared with
 * the rest of the shell, says whether the assistant holds the page. Coming to the front takes the
 * stage for a conversation that has begun, and leaving gives it back but keeps the thread. Words
 * searched for meanwhile are added to the thread as turns of their own, and the flying word then
 * lands on the newest line.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {AskLine} from '@/components/assistant/lines/AskLine'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import {rectOf} from '@/components/media/rect-of'
import {atoms as a, useTheme} from '@/components/theme'
import {withChoice} from '@/lib/assistant/cards/questions'
import {AskThread} from '@/screens/assistant/ask/thread/AskThread'
import type {EntryActions} from '@/screens/assistant/ask/thread/EntryRow'
import {closeAskGreeting} from '@/state/assistant/ask/greeting/greeting'
import {askGreeting} from '@/state/assistant/ask/greeting/state'
import {useAssistantQuestionAnswers} from '@/state/assistant/cards/question'
import {type ThreadTurn, useConversation} from '@/state/assistant/conversations/useConversation'
import {useConversationFlow} from '@/state/assistant/conversations/useConversationFlow'
import {useHomeChatOpener} from '@/state/assistant/conversations/useHomeChatOpener'
import type {AskEntry} from '@/state/assistant/talk/entry'
import {keepSearchInTalk, setRiding} from '@/state/home/explore/ask'
import {flyBack, isLandingInTalk, setFlightLanding} from '@/state/home/explore/word-flight'
import {closeField, setSpineSearch, useWordsOfPage} from '@/state/search/search'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useBackButton} from '@/state/shell/layers'
import {navigate} from '@/state/shell/navigation/ref'
import {
  bindStageActions,
  getStage,
  setConversingStage,
  setStage,
  stageBack,
  useStage,
} from '@/state/shell/spine/stage'

interface Props {
  active: boolean
  /** What Home's head covers. */
  top: number
}

/** A new line has found its place by then. */
const LAID_OUT_MS = 16

/**
 * The answer being written gets the key of the place it will take. With two turns in the thread,
 * they are turn-0 and turn-1 and the answer is turn-2, which is also its key once it is added as
 * the third turn.
 */
const keyAt = (at: number) => `turn-${at}`

/** A turn is drawn as on the Ask screen. Its place in the thread is what tells it from others. */
const entryOf = ({role, text, cards, failed}: ThreadTurn, at: number): AskEntry => ({
  key: keyAt(at),
  role: role === 'assistant' ? 'assistant' : 'user',
  text,
  cards,
  // Later, there is nothing to press here.
  ...(failed === 'again' && {doors: failed}),
})

/** The assistant's greeting over the explore page, and the conversation that comes of it. */
export function HomeConversation({active, top}: Props) {
  const {atoms} = useTheme()
  const bottom = useBottomBarOffset(24)
  const isHeld = useStage(({hold, conversing}) => hold === 'ask' || conversing)
  const {open, text} = askGreeting.useValue()
  const talk = useConversation()
  const {thread, chat} = talk
  const hasBegun = thread.length > 0
  const isAsking = isHeld || hasBegun
  // An answer that is done still counts as being given until the thread ends with an assistant
  // turn. Without the second half there would be a moment between the two states when neither
  // shows it as current.
  const isAnswering = chat.streaming || (chat.state.done && thread.at(-1)?.role !== 'assistant')
  const isHere = useIsFocused() && active
  // A conversation can be going on while another page is in front. It then stays drawn but still,
  // and the effects and actions that depend on this flag are let go.
  const isShown = isHere && isAsking
  const {again} = useConversationFlow({...talk, riding: isShown})
  useHomeChatOpener({asking: isAsking})
  useAssistantQuestionAnswers(label => {
    // A choice is ignored while an answer streams, and also when withChoice finds nothing in the
    // thread to put it in.
    const answered = chat.streaming ? undefined : withChoice(thread, label)
    if (!answered) return
    talk.setThread(answered)
    setSpineSearch({submitted: label})
  }, isShown)

  // The first question takes the greeting's place.
  useEffect(() => {
    if (!hasBegun) return
    // The greeting closes but the hold on the stage stays, since the conversation goes on in the
    // same place.
    closeAskGreeting({keepHold: true})
    setConversingStage(true)
  }, [hasBegun])

  useWordsOfPage(hasBegun, isHere)
  // The stage belongs to the page in front. A conversation takes it again when one comes back.
  const arrive = useEffectEvent(() => {
    // As an effect event this reads the latest hasBegun without being a reason for the effect
    // below to run again. If hasBegun were a dependency there, the first question would run the
    // cleanup and give up the stage in the middle of the talk.
    if (hasBegun) setStage({conversing: true, hold: 'ask'})
  })
  useEffect(() => {
    if (!isHere) return
    arrive()
    return () => {
      // Half an answer to the greeting has nobody to go to.
      if (askGreeting.get().open) closeField()
      closeAskGreeting()
      const {hold} = getStage()
      // Only a hold of the assistant's own is released. If something else has taken the stage by
      // now, its hold is passed through unchanged.
      setStage({conversing: false, hold: hold === 'ask' ? 'none' : hold})
    }
  }, [isHere])

  const lastWords = useRef<HostInstance>(null)
  const {setThread} = talk
  useEffect(() => {
    if (!isShown) return
    return keepSearchInTalk.fill(text => {
      // This comes before the thread changes, because the effect that follows the new line asks
      // isLandingInTalk and does nothing if the landing is not set.
      setFlightLanding('bubble')
      setThread(before => [...before, {role: 'search', text}])
    })
  }, [isShown, setThread])
  const last = thread.at(-1)
  const searched = last?.role === 'search' ? last.text : undefined
  useEffect(() => {
    // A line that was there before stays as it is.
    if (searched === undefined || !isLandingInTalk()) return
    const timer = setTimeout(async () => {
      flyBack(searched, await rectOf(lastWords))
    }, LAID_OUT_MS)
    // The length is a dependency so that the same word searched twice in a row flies twice: the
    // text stays equal, but the thread has grown by one.
    return () => clearTimeout(timer)
  }, [searched, thread.length])

  const {clear} = talk
  // Emptying the thread makes hasBegun false, and letting go of the stage makes isHeld false. Both
  // are needed for the view to go, as either one keeps it on the page.
  const closeTalk = useEffectEvent(() => {
    clear()
    closeAskGreeting()
    setSpineSearch({open: false, focused: false, query: '', submitted: ''})
    setConversingStage(false)
    setRiding(false)
  })
  useEffect(
    () =>
      isShown
        ? bindStageActions({leaveAsk: () => closeAskGreeting(), closeTalk: () => closeTalk()})
        : undefined,
    [isShown],
  )
  useBackButton(stageBack, isShown)

  const actions: EntryActions = {
    again,
    openListing: productId => navigate('EditProduct', {productId}),
    confirm: useCardConfirm(),
  }
  // This stands after all the hooks, which have to run in the same order on each render whether or
  // not anything is drawn.
  if (!isAsking) return null
  return (
    <Animated.View
      testID="homeConversation"
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(160)}
      style={[StyleSheet.absoluteFill, atoms.bg, styles.over, {paddingTop: top}]}
    >
      {hasBegun ? (
        <View style={[a.flex_1, {paddingBottom: bottom}]}>
          <AskThread
            state={{
              thread: thread.map(entryOf),
              work: null,
              isInSetup: false,
              answerKey: keyAt(thread.length),
            }}
            words={chat.words}
            isAnswering={isAnswering}
            isStill={!isShown}
            actions={actions}
            wordsRef={lastWords}
          />
        </View>
      ) : (
        open && <Greeting text={text} />
      )}
    </Animated.View>
  )
}

/** A press on it begins the answer. */
function Greeting({text}: {text: string}) {
  const {t} = useLingui()
  return (
    <View style={[a.px_lg, a.pt_2xl]}>
      <AskLine
        live
        text={text}
        label={text || t`Ask`}
        hint={t`Answers the assistant`}
        onPress={() => setSpineSearch({open: true, focused: true, inline: true})}
      />
    </View>
  )
}

const styles = StyleSheet.create({over: {zIndex: 2}})
