/*
 * Holds a short exchange of questions and answers in a store, and hands it on to the full
 * conversation. `send` adds the user's turn, asks the backend, and then either adds the answer or
 * takes the turn back into `failed`. One question runs at a time, and after `close` nothing is
 * written to the store until `open` is called. `expanded` turns the state of that store into a
 * request that carries the turns along as hidden text.
 */
import {createStore} from '@/base/store'
import {ask} from '@/state/assistant/engine/ask'
import type {AssistantAnswer} from '@/state/assistant/engine/question'
import {followTurn} from '@/state/assistant/turn-steps'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import type {AssistantRequest} from '@/state/studio/open-assistant'

export interface QuickTurn {
  id: string
  role: 'user' | 'assistant'
  text: string
  /** The answer had cards, which the full conversation shows. */
  rich?: boolean
}

/** `hidden` is what the user does not see of it. */
export interface QuickQuestion {
  text: string
  hidden?: string
}

/** What is being read. */
export interface QuickAbout {
  documentTitle?: string
  documentAuthor?: string
  hiddenContext?: string
}

interface Exchange {
  turns: QuickTurn[]
  isSending: boolean
  /** What is being done for the answer. */
  step: string | null
  /** A question that has to be sent again, with what stopped it. */
  failed: (QuickQuestion & {reason: string}) | null
}

const NOTHING: Exchange = {turns: [], isSending: false, step: null, failed: null}
const RECALLED = 10
const LONGEST_TRANSCRIPT = 6000

const newTurnId = () => `t${Date.now()}${Math.random().toString(36).slice(2, 8)}`

/** A few questions in passing. They always go to the backend. */
export function createExchange({documentTitle, documentAuthor}: QuickAbout) {
  const store = createStore(NOTHING)
  let isClosed = false
  let isBusy = false
  // Every write of `send` goes through here, so the one flag is enough to drop an answer that
  // comes after closing.
  const change = (next: Partial<Exchange>) => {
    if (!isClosed) store.set(now => ({...now, ...next}))
  }
  const add = (turn: QuickTurn) => change({turns: [...store.get().turns, turn]})

  const send = async (typed: string, {hidden}: {hidden?: string} = {}) => {
    const text = typed.trim()
    if (!text || isBusy || isClosed) return
    isBusy = true
    // Has to be taken before the question is added, or the question would be sent twice: as
    // `words` and as the last turn of its own history.
    const history = store.get().turns.slice(-RECALLED)
    const id = `u${Date.now()}`
    change({isSending: true, failed: null})
    add({id, role: 'user', text})
    const turnId = newTurnId()
    const unfollow = followTurn(turnId, steps => {
      // Only the newest step is shown. One without a label leaves the label before it standing.
      const step = steps.at(-1)?.label
      if (step) change({step})
    })
    const document = {title: documentTitle, author: documentAuthor}
    const answer = await ask({
      words: text,
      source: 'library',
      cloud: true,
      lang: resolveAppLanguageCode(),
      turnId,
      history: history.map(turn => ({role: turn.role, text: turn.text})),
      ...(hidden && {hiddenContext: hidden}),
      ...((documentTitle || documentAuthor) && {document}),
    })
    // Ends the following before the outcome is written, so that no late step sets `step` again
    // after it has been cleared.
    unfollow()
    isBusy = false
    if (isAnswer(answer)) {
      const rich = answer.cards.length > 0
      add({id: `a${Date.now()}`, role: 'assistant', text: answer.text, rich})
    } else {
      // Found by its id, not by its place or words, as the same words may have been asked before.
      const turns = store.get().turns.filter(turn => turn.id !== id)
      // `hidden` is kept beside the text, because it stands in no turn and would be lost with the
      // question.
      change({turns, failed: {text, hidden, reason: answer.reason}})
    }
    change({isSending: false, step: null})
  }

  return {
    store,
    send,
    open() {
      isClosed = false
    },
    /** What comes from here on is dropped. */
    close() {
      isClosed = true
    },
  }
}

/**
 * Cards without any text are an answer, too; the turn then has an empty text and is `rich`.
 */
const isAnswer = ({text, cards}: AssistantAnswer) => !!text || cards.length > 0

/** What the full conversation begins with, so that it goes on from here. */
export function expanded({turns, isSending}: Exchange, about: QuickAbout): AssistantRequest {
  const {documentTitle, documentAuthor, hiddenContext} = about
  const transcript = turns
    .map(({role, text}) => `${role === 'user' ? 'User' : 'Vorn'}: ${text}`)
    .join('\n\n')
    .slice(0, LONGEST_TRANSCRIPT)
  const soFar =
    transcript &&
    `Conversation so far (from the quick answer sheet) — continue naturally from here:\n${transcript}`
  const hidden = [hiddenContext, soFar].filter(Boolean).join('\n\n')
  // While an answer is awaited, the last turn is the open question. It becomes the prefill, so
  // that it can be asked in the full conversation.
  const last = turns.at(-1)
  return {
    ...(isSending && last?.role === 'user' && {prefill: last.text}),
    context: {
      source: 'library',
      ...(documentTitle && {documentTitle}),
      ...(documentAuthor && {documentAuthor}),
      ...(hidden && {hiddenContext: hidden}),
    },
  }
}
