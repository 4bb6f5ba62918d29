/*
 * Runs the studio's conversation with the assistant: it sends questions, follows the answers, has
 * both kept by the backend and reopens older conversations. What is shown lives in one store that
 * `next` changes by events, while this code does what takes time. A question goes into the store
 * first, then to be kept, then to the assistant; its answer lands in the row that has waited for
 * it. Every new beginning makes the work of the one before it outdated, so late results can't end
 * up in the wrong conversation.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {conversationTitle, readMessages} from '@/lib/assistant/api/conversations'
import {cardRefs} from '@/lib/assistant/cards/buyer'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {withChoice} from '@/lib/assistant/cards/questions'
import {cleanError} from '@/lib/errors/texts'
import {randomUUID} from '@/platform/random'
import {type AnswerState, createAnswer} from '@/state/assistant/conversations/answer'
import {type KeptConversation, keptConversation} from '@/state/assistant/conversations/keep'
import type {AssistantTurn} from '@/state/assistant/engine/question'
import {followTurn} from '@/state/assistant/turn-steps'
import * as Toast from '@/state/shell/toasts'
import {studioModel} from '@/state/studio/assistant-model'
import {type ChatMessage, stepsOf} from './message'
import {type ChatEvent, NOTHING, next, type StudioChat, type StudioContext} from './next'
import {restoredMessages} from './restore'

/**
 * Other cards are shown with an answer but not kept with it.
 */
const KEPT_CARDS = ['exchange', 'product', 'service', 'vorn-question', 'storefront-preview']

/**
 * The earlier turns as the assistant gets them. Failed answers are left out, and so are turns
 * without text or references; an answer of cards alone stays in through its references.
 */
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
  // Apart from `latest`, because asking for an older conversation must not yet end the present
  // one.
  const openings = createLatest()
  let isCurrent = latest.start()
  // Made with the first message that is kept, so a conversation in which nothing was said is never
  // handed over.
  let kept: KeptConversation | undefined
  const change = (part: Partial<StudioChat>) => store.set(now => ({...now, ...part}))
  const tell = (event: ChatEvent) => store.set(next(store.get(), event))

  const begin = (as?: Partial<StudioChat>) => {
    answer.abort()
    answer.reset()
    // Comes before the store changes: from here on, whatever holds the earlier `isCurrent` is
    // outdated.
    isCurrent = latest.start()
    kept = undefined
    tell({is: 'begins', as})
  }

  const keep = (role: 'user' | 'assistant', text: string, cards: AnswerCard[] = []) => {
    // Taken now, not when the backend replies. By then another conversation may have begun, and it
    // must not get this one's id.
    const mine = isCurrent
    kept ??= keptConversation({
      id: store.get().conversation ?? undefined,
      onCreated: conversation => {
        if (mine()) change({conversation})
      },
    })
    void kept.keep(store.get().title, role, text, cards)
  }

  const keepQuestion = ({text = '', images}: ChatMessage) =>
    keep('user', text, images ? [{type: 'user-images', images}] : [])

  const run = async (asked: ChatMessage, key: string) => {
    const mine = isCurrent
    const {msgs, context} = store.get()
    // Only what came before the question: of [q1, a1, q2, waiting row], q2 leaves [q1, a1]. It is
    // found by identity, so `asked` has to be the very object in the store.
    const before = msgs.slice(0, msgs.indexOf(asked))
    const {documentTitle: title, documentAuthor: author, hiddenContext} = context ?? {}
    const {images} = asked
    const document = title || author ? {title, author} : undefined
    // What can't stream tells its steps.
    const turnId = images || hiddenContext || document ? randomUUID() : undefined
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
    // After a new beginning the row is no longer there, and an answer that isn't done has nothing
    // to land.
    if (!mine() || !state.done) return
    land(key, state)
    answer.reset()
  }

  const land = (key: string, state: AnswerState) => {
    tell({is: 'answered', key, answer: state, at: Date.now()})
    const {text, cards} = state
    // The row shows all cards, but only the lasting ones are kept. An answer with none of those is
    // kept all the same, with its text as it is.
    const lasting = cards.filter(({type}) => KEPT_CARDS.includes(String(type)))
    if (text || cards.length) keep('assistant', text, lasting)
  }

  const send = (typed: string, images: string[] = []) => {
    const text = typed.trim()
    const {busy, isLoading, context} = store.get()
    // False says that nothing was sent. Photos alone are enough; they get a question in words
    // below.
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
    // This has to come first: keeping reads the title that it sets, and `run` looks the question
    // up among the messages.
    tell({is: 'asked', asked, key, title: conversationTitle(words)})
    keepQuestion(asked)
    void run(asked, key)
    return true
  }

  /** Asks the last question anew, in the place of the answer that did not come. */
  const again = () => {
    const {msgs, busy} = store.get()
    // The question and its failed answer have to be the last two rows. The row's key is used
    // again, so the new answer takes the same place.
    const [asked, failed] = msgs.slice(-2)
    if (busy || !asked || !failed?.failed || !failed.key) return
    tell({is: 'asked again', key: failed.key})
    kept?.keepUnkept()
    // The question isn't handed to `keep` again, as `send` has done that already.
    void run(asked, failed.key)
  }

  /** Ends the answer. What was said so far stays. */
  const stop = () => {
    const {busy, msgs} = store.get()
    if (!busy || !msgs.at(-1)?.key) return
    // Read before the answer is reset, so that the words said so far can go into the row and be
    // kept.
    const text = answer.words.get().trim()
    answer.abort()
    answer.reset()
    tell({is: 'stopped', text})
    if (text) keep('assistant', text)
  }

  /** Sends a choice on to the question that offers it. */
  const answerQuestion = (label: string) => {
    const {msgs, busy} = store.get()
    // The outcome is only a test here; the event makes the change in the store.
    if (busy || !withChoice(msgs, label)) return
    tell({is: 'chosen', label})
    send(label)
  }

  /** Reopens a kept conversation. Until it is there, and when it does not come, this one stays. */
  const restoreVornConversation = async (id: string, title = '') => {
    const {number} = store.get()
    const isWanted = openings.start()
    // Dropped when another one is asked for later, or when a conversation has begun since: with
    // number 3 at the start, a new chat makes it 4.
    const isStill = () => isWanted() && store.get().number === number
    change({isLoading: true})
    try {
      const msgs = restoredMessages(await readMessages(id))
      // Beginning anew also ends isLoading, since it starts from NOTHING.
      if (isStill()) begin({msgs, title, conversation: id})
    } catch (error) {
      // A failure that nobody waits for any more shows no toast and leaves the loading state to
      // the later request.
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
    // The draft isn't named here, so what is typed survives a new chat; `clear` names it in order
    // to empty it.
    startChat: (context: StudioContext | null = null) => begin({context}),
    later: () => change({question: null}),
    /** The account goes. What was typed waits for its writer. */
    clear: () => begin({draft: '', images: []}),
  }
}

export const studioChat = createStudioChat()
registerTyped(() => {
  // Read at the call, so the function that comes back holds the text and photos of that moment,
  // even after the store is cleared.
  const {draft, images} = studioChat.store.get()
  return () => studioChat.change({draft, images})
})
registerAccountReset('studio chat', studioChat.clear)
