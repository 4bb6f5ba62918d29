import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {cardsToKeep} from '@/lib/assistant/cards/read'
import {greetingLine, isAskGreetingOpen} from '@/state/assistant/ask/greeting/state'
import {businessIntentOf} from '@/state/business/business-intent/guess'
import {noteBusinessIntent} from '@/state/business/business-intent/intent'
import {getAction} from '@/state/home/explore/action'
import {getSpineSearch, setSpineSearch, useSpineSearch} from '@/state/search/search'
import {businessOwnsBar} from '@/state/shell/spine/claims'
import {missingAnswer} from './missing'
import {talkToAction} from './talk-to-action'
import type {Conversation, ThreadTurn} from './useConversation'

/** Sentences that search by themselves what is typed to them. */
const SEARCHING = ['stay', 'do', 'topic']

type Props = Pick<
  Conversation,
  'thread' | 'setThread' | 'setTalking' | 'chat' | 'keep' | 'kept'
> & {
  /** The conversation is showing. */
  riding: boolean
}

/** Words that are sent in the bar become turns of the conversation while it shows. */
export function useConversationFlow(props: Props) {
  const {riding, thread, setThread, setTalking, chat, keep, kept} = props
  const {t} = useLingui()
  const submitted = useSpineSearch(search => search.submitted)
  const {done} = chat.state

  const ask = (words: string, before: readonly ThreadTurn[]) => {
    // What was searched for was not said, nor what only tells that no answer came.
    const history = before.flatMap(({role, text, failed}) =>
      role === 'search' || failed ? [] : [{role, text}],
    )
    setTalking(true)
    void chat.send(words, history)
  }
  const talk = (words: string) => {
    const intent = businessIntentOf(words)
    if (intent) noteBusinessIntent('vorn', intent.kind)
    const user: ThreadTurn = {role: 'user', text: words}
    if (getAction()) {
      const text = talkToAction(words, t`I did not catch that. Say it another way?`)
      if (text) setThread(before => [...before, user, {role: 'assistant', text}])
      return
    }
    const isFirst = !thread.length && isAskGreetingOpen() && greetingLine()
    const greeting: ThreadTurn[] = isFirst ? [{role: 'assistant', text: isFirst}] : []
    // The next question ends an answer that still comes. What was read of it stays.
    const read = chat.store.get().streaming && chat.words.get().trim()
    const begun: ThreadTurn[] = read ? [{role: 'assistant', text: read}] : []
    if (read) void keep(read, 'assistant', read)
    setThread(before => [...before, ...begun, ...greeting, user])
    void keep(words, 'user', words)
    ask(words, [...thread, ...begun])
  }
  const take = useEffectEvent(() => {
    const action = getAction()
    if (!riding && !action?.inTab) return
    if (businessOwnsBar() || (action?.inTab && SEARCHING.includes(action.key))) return
    const words = getSpineSearch().submitted.trim()
    setSpineSearch({query: '', submitted: ''})
    if (words) talk(words)
  })
  /** Asks the last question anew, in the place of the answer that did not come. */
  const again = () => {
    const at = thread.findLastIndex(({role}) => role === 'user')
    if (at < 0 || chat.streaming) return
    const {text} = thread[at]!
    setThread(thread.slice(0, at + 1))
    kept.current?.keepUnkept()
    ask(text, thread.slice(0, at))
  }

  const land = useEffectEvent(() => {
    const {text, cards} = chat.state
    if (text || cards.length) {
      const turn: ThreadTurn = {role: 'assistant', text, ...(cards.length && {cards})}
      setThread(before => [...before, turn])
      void keep(text, 'assistant', text, cardsToKeep(cards))
    } else {
      const missing = missingAnswer(chat.state)
      setThread(before => [...before, {role: 'assistant', ...missing}])
    }
  })

  /** Nobody waits for the answer any more. What was read of it stays, and can be asked for again. */
  const leave = useEffectEvent(() => {
    const {streaming, state} = chat.store.get()
    if (!streaming) return
    const missing = missingAnswer({...state, error: true, begun: chat.words.get().trim()})
    chat.abort()
    setThread(before => [...before, {role: 'assistant', ...missing}])
  })

  useEffect(() => {
    if (submitted) take()
  }, [submitted, riding])
  useEffect(() => {
    if (done) land()
  }, [done])
  // Its row stands until the turn has taken its place: without it the page would jump.
  const {reset} = chat
  useEffect(() => {
    if (done && thread.at(-1)?.role === 'assistant') reset()
  }, [done, thread, reset])
  useEffect(() => {
    if (!riding) leave()
  }, [riding])
  return {again}
}
