import type {AnswerCard} from '@/lib/assistant/cards/card'
import {isOpenQuestion, withChoice} from '@/lib/assistant/cards/questions'
import type {AnswerState} from '@/state/assistant/conversations/answer'
import {missingAnswer} from '@/state/assistant/conversations/missing'
import type {ChatMessage, TurnStep} from './message'

/** What the conversation is about, as whoever opened it says. */
export interface StudioContext {
  documentTitle?: string
  documentAuthor?: string
  hiddenContext?: string
}

export interface StudioChat {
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

export const NOTHING: StudioChat = {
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

/** `key` is that of the answer's row, from the question on. */
export type ChatEvent =
  | {is: 'begins'; as?: Partial<StudioChat>}
  | {is: 'asked'; asked: ChatMessage; key: string; title: string}
  | {is: 'asked again'; key: string}
  | {is: 'answered'; key: string; answer: AnswerState; at: number}
  /** `text` is what had been said by then. */
  | {is: 'stopped'; text: string}
  | {is: 'chosen'; label: string}

const coming = (key: string): ChatMessage => ({id: `s${key}`, key, role: 'assistant'})

/** The conversation waits for an answer in that row. */
const waiting = (chat: StudioChat, msgs: ChatMessage[], key: string): StudioChat => ({
  ...chat,
  msgs: [...msgs, coming(key)],
  busy: true,
  liveSteps: [],
  question: null,
})

const withMessage = (msgs: ChatMessage[], key: string, change: Partial<ChatMessage>) =>
  msgs.map(one => (one.key === key ? {...one, ...change} : one))

function answered(
  chat: StudioChat,
  {key, answer, at}: Extract<ChatEvent, {is: 'answered'}>,
): StudioChat {
  const {text, cards} = answer
  const steps = chat.liveSteps.map(step => ({...step, status: 'done'}))
  const said = text || cards.length ? {text, ...(cards.length && {cards})} : missingAnswer(answer)
  const change = {id: `a${key}`, ts: at, ...(steps.length && {steps}), ...said}
  return {
    ...chat,
    msgs: withMessage(chat.msgs, key, change),
    question: cards.find(isOpenQuestion) ?? null,
    busy: false,
    liveSteps: [],
  }
}

/** What was said so far stays; an answer that had not begun leaves no row. */
function stopped(chat: StudioChat, text: string): StudioChat {
  const key = chat.msgs.at(-1)?.key
  if (!chat.busy || !key) return chat
  const msgs = text ? withMessage(chat.msgs, key, {id: `a${key}`, text}) : chat.msgs.slice(0, -1)
  return {...chat, msgs, busy: false, liveSteps: []}
}

/** The rules of the studio's conversation: how it stands after what has happened. */
export function next(chat: StudioChat, event: ChatEvent): StudioChat {
  switch (event.is) {
    case 'begins': {
      const {draft, images, number} = chat
      return {...NOTHING, draft, images, number: number + 1, ...event.as}
    }
    case 'asked': {
      const {asked, key, title} = event
      return {...waiting(chat, [...chat.msgs, asked], key), title: chat.title || title}
    }
    case 'asked again':
      return waiting(chat, chat.msgs.slice(0, -1), event.key)
    case 'answered':
      return answered(chat, event)
    case 'stopped':
      return stopped(chat, event.text)
    case 'chosen':
      return {...chat, msgs: withChoice(chat.msgs, event.label) ?? chat.msgs}
  }
}
