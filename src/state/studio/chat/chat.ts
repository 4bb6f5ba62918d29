import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {conversationTitle, readMessages} from '@/lib/assistant/api/conversations'
import {cardRefs} from '@/lib/assistant/cards/buyer'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {isOpenQuestion, withChoice} from '@/lib/assistant/cards/questions'
import {cleanError} from '@/lib/errors/texts'
import {randomUUID} from '@/platform/random'
import {createAnswer} from '@/state/assistant/conversations/answer'
import {type KeptConversation, keptConversation} from '@/state/assistant/conversations/keep'
import {missingAnswer} from '@/state/assistant/conversations/missing'
import type {AssistantTurn} from '@/state/assistant/engine/question'
import {followTurn} from '@/state/assistant/turn-steps'
import * as Toast from '@/state/shell/toasts'
import {studioModel} from '@/state/studio/assistant-model'
import {type ChatMessage, stepsOf, type TurnStep} from './message'
import {restoredMessages} from './restore'

/** What the conversation is about, as whoever opened it says. */
export interface StudioContext {
  documentTitle?: string
  documentAuthor?: string
  hiddenContext?: string
}

interface StudioChat {
  msgs: ChatMessage[]
  title: string
  /** Of the conversation that the backend keeps. */
  conversation: string | null
  context: StudioContext | null
  liveSteps: TurnStep[]
  busy: boolean
  /** The kept conversation that is on its way. */
  isLoading: boolean
  /** A question that came with the last answer, as long as it stands in front. */
  question: AnswerCard | null
  /** What is typed, and the photos that go with it. */
  draft: string
  images: string[]
  /** Rises with every conversation: what an older one still waits for is dropped. */
  number: number
}

const NOTHING: StudioChat = {
  msgs: [],
  title: '',
  conversation: null,
  context: null,
  liveSteps: [],
  busy: false,
  isLoading: false,
  question: null,
  draft: '',
  images: [],
  number: 0,
}
const KEPT_CARDS = ['exchange', 'product', 'service', 'vorn-question', 'storefront-preview']

const historyOf = (msgs: readonly ChatMessage[]): AssistantTurn[] =>
  msgs.flatMap(({role, text = '', cards, failed}) => {
    const refs = role === 'user' ? [] : cardRefs(cards)
    if (failed || (!text && !refs.length)) return []
    return [{role: role === 'user' ? 'user' : 'assistant', text, ...(refs.length && {refs})}]
  })

/** The studio's conversation with the assistant: one at a time, and it stays when the studio is left. */
function createStudioChat() {
  const store = createStore(NOTHING)
  const answer = createAnswer()
  const latest = createLatest()
  const openings = createLatest()
  let isCurrent = latest.start()
  let kept: KeptConversation | undefined
  const change = (next: Partial<StudioChat>) => store.set(now => ({...now, ...next}))

  const begin = (next: Partial<StudioChat> = {}) => {
    answer.abort()
    answer.reset()
    isCurrent = latest.start()
    kept = undefined
    const {draft, images, number} = store.get()
    store.set({...NOTHING, draft, images, number: number + 1, ...next})
  }

  const keep = (role: 'user' | 'assistant', text: string, cards: AnswerCard[] = []) => {
    const mine = isCurrent
    kept ??= keptConversation({
      id: store.get().conversation ?? undefined,
      onCreated: conversation => {
        if (mine()) change({conversation})
      },
    })
    void kept.keep(store.get().title, role, text, cards)
  }

  const changeMessage = (key: string, next: Partial<ChatMessage>) =>
    store.set(now => ({
      ...now,
      msgs: now.msgs.map(one => (one.key === key ? {...one, ...next} : one)),
    }))

  const run = async (asked: ChatMessage, key: string) => {
    const mine = isCurrent
    const {msgs, context} = store.get()
    const before = msgs.slice(0, msgs.indexOf(asked))
    const {documentTitle: title, documentAuthor: author, hiddenContext} = context ?? {}
    const {images} = asked
    const document = title || author ? {title, author} : undefined
    // What can't stream tells its steps.
    const turnId = images || hiddenContext || document ? randomUUID() : undefined
    change({busy: true, liveSteps: [], question: null})
    const unfollow =
      turnId && followTurn(turnId, steps => change({liveSteps: stepsOf(steps, false)}))
    await answer.send(asked.text ?? '', historyOf(before), {
      source: 'studio',
      images,
      hiddenContext,
      document,
      turnId,
      model: studioModel(),
    })
    if (unfollow) unfollow()
    const {state} = answer.store.get()
    if (!mine() || !state.done) return
    land(key)
    answer.reset()
    change({busy: false, liveSteps: []})
  }

  const land = (key: string) => {
    const {state} = answer.store.get()
    const {text, cards} = state
    const {liveSteps} = store.get()
    const steps = liveSteps.map(step => ({...step, status: 'done'}))
    const over = {id: `a${key}`, ts: Date.now(), ...(steps.length && {steps})}
    if (text || cards.length) {
      changeMessage(key, {...over, text, ...(cards.length && {cards})})
      change({question: cards.find(isOpenQuestion) ?? null})
      return keep(
        'assistant',
        text,
        cards.filter(({type}) => KEPT_CARDS.includes(String(type))),
      )
    }
    changeMessage(key, {...over, ...missingAnswer(state)})
  }

  const send = (typed: string, images: string[] = []) => {
    const text = typed.trim()
    const {busy, isLoading, title, context} = store.get()
    if ((!text && !images.length) || busy || isLoading) return false
    const words = text || i18n._(msg`What do you make of this?`)
    const asked: ChatMessage = {
      id: `u${randomUUID()}`,
      role: 'user',
      text: words,
      ts: Date.now(),
      ...(images.length && {images}),
      ...(context?.hiddenContext && {hiddenContext: context.hiddenContext}),
    }
    const key = randomUUID()
    if (!title) change({title: conversationTitle(words)})
    store.set(now => ({
      ...now,
      msgs: [...now.msgs, asked, {id: `s${key}`, key, role: 'assistant'}],
    }))
    keep('user', words, images.length ? [{type: 'user-images', images}] : [])
    void run(asked, key)
    return true
  }

  /** Asks the last question anew, in the place of the answer that did not come. */
  const again = () => {
    const {msgs, busy} = store.get()
    const [asked, failed] = msgs.slice(-2)
    if (busy || !asked || !failed?.failed || !failed.key) return
    const {key} = failed
    change({msgs: [...msgs.slice(0, -1), {id: `s${key}`, key, role: 'assistant'}]})
    void run(asked, key)
  }

  /** Ends the answer. What was said so far stays. */
  const stop = () => {
    const {busy, msgs} = store.get()
    const last = msgs.at(-1)
    if (!busy || !last?.key) return
    const text = answer.words.get().trim()
    answer.abort()
    answer.reset()
    if (text) {
      changeMessage(last.key, {id: `a${last.key}`, text})
      keep('assistant', text)
    } else change({msgs: msgs.slice(0, -1)})
    change({busy: false, liveSteps: []})
  }

  /** Sends a choice on to the question that offers it. */
  const answerQuestion = (label: string) => {
    const {msgs, busy} = store.get()
    if (busy) return
    const answered = withChoice(msgs, label)
    if (!answered) return
    change({msgs: answered})
    send(label)
  }

  /** Reopens a kept conversation. Until it is there, and when it does not come, this one stays. */
  const restoreVornConversation = async (id: string, title = '') => {
    const {number} = store.get()
    const isWanted = openings.start()
    const isStill = () => isWanted() && store.get().number === number
    change({isLoading: true})
    try {
      const msgs = restoredMessages(await readMessages(id))
      if (isStill()) begin({msgs, title, conversation: id})
    } catch (error) {
      if (!isStill()) return
      change({isLoading: false})
      Toast.show(cleanError(error), {type: 'error'})
    }
  }
  return {
    store,
    words: answer.words,
    change,
    send,
    again,
    stop,
    answerQuestion,
    restoreVornConversation,
    startChat: (context: StudioContext | null = null) => begin({context}),
    later: () => change({question: null}),
    /** The account goes. What was typed waits for its writer. */
    clear: () => begin({draft: '', images: []}),
  }
}

export const studioChat = createStudioChat()
registerTyped(() => {
  const {draft, images} = studioChat.store.get()
  return () => studioChat.change({draft, images})
})
registerAccountReset('studio chat', studioChat.clear)
