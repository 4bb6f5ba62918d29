import {cardRefs} from '@/lib/assistant/cards/buyer'
import {cardsToKeep} from '@/lib/assistant/cards/read'
import {missingAnswer} from '../conversations/missing'
import type {AssistantQuestion, AssistantTurn} from '../engine/question'
import {
  changeRoom,
  type ExchangeKind,
  failVornReply,
  getAssistantRoom,
  isRoomBusy,
  keepInRoom,
  pushVornExchange,
  type RoomMessage,
  resolveVornReply,
} from './rooms'

interface RoomTurn extends Pick<AssistantQuestion, 'hiddenContext' | 'document'> {
  room: string
  /** The user's words. */
  text: string
  intent: ExchangeKind
  /** What the reply says when none can be had. */
  failText: string
  images?: string[]
}

/** The last turn of each room, for another try. */
const turns = new WeakMap<object, {turn: RoomTurn; reply: string}>()

/** A room's conversation as the next question recalls it. What failed was no answer. */
const historyOf = (messages: readonly RoomMessage[]): AssistantTurn[] =>
  messages.flatMap(({role, text, cards, made, failed, pendingKind}) => {
    if (failed || pendingKind) return []
    const refs = role === 'vorn' ? [...cardRefs(cards), ...cardRefs(made)] : []
    if (!text && !refs.length) return []
    return [{role: role === 'user' ? 'user' : 'assistant', text, ...(refs.length && {refs})}]
  })

const keepQuestion = ({room, text, images}: RoomTurn) =>
  keepInRoom(room, 'user', text, images?.length ? [{type: 'user-images', images}] : [])

/** Asks in a room. The words stand there at once, and the answer in the place that waits for it. */
export async function runVornTurn(turn: RoomTurn) {
  const {room, text, intent, images} = turn
  if (isRoomBusy(room)) return
  const reply = pushVornExchange(room, text, intent, images)
  keepQuestion(turn)
  await answerIn(turn, reply)
}

/** Asks the room's last question anew, in the place of the answer that did not come. */
export async function retryAssistantTurn(room: string) {
  const {answer, number} = getAssistantRoom(room)
  const last = turns.get(answer)
  if (!last || isRoomBusy(room)) return
  const {turn, reply} = last
  getAssistantRoom(room).kept?.keepUnkept()
  changeRoom(room, number, ({messages}) => ({
    messages: messages.map(one =>
      one.id === reply ? {id: reply, role: 'vorn', text: '', pendingKind: turn.intent} : one,
    ),
  }))
  await answerIn(turn, reply)
}

async function answerIn(turn: RoomTurn, reply: string) {
  const {room, text, failText, hiddenContext, images, document} = turn
  const {number, answer, messages} = getAssistantRoom(room)
  turns.set(answer, {turn, reply})
  changeRoom(room, number, () => ({sending: true, awaited: reply}))
  const at = messages.findIndex(({id}) => id === reply)
  // Its own question goes beside the history.
  const history = historyOf(messages.slice(0, Math.max(0, at - 1)))
  await answer.send(text, history, {hiddenContext, images, document})
  const {state} = answer.store.get()
  // Without an answer it was stopped, and whoever stopped it has tidied up.
  if (getAssistantRoom(room).number !== number || !state.done) return
  if (state.text || state.cards.length) {
    resolveVornReply(room, reply, state)
    keepInRoom(room, 'assistant', state.text, cardsToKeep(state.cards))
  } else {
    const missing = missingAnswer(state, failText)
    failVornReply(room, reply, missing.text, missing.failed)
  }
  answer.reset()
  changeRoom(room, number, () => ({sending: false}))
}

/** Ends the answer that is coming. What was said so far stays. */
export function stopAssistantTurn(room: string) {
  const {number, answer, sending, awaited: reply} = getAssistantRoom(room)
  if (!sending || !reply) return
  const text = answer.words.get().trim()
  answer.abort()
  answer.reset()
  if (text) {
    resolveVornReply(room, reply, {text})
    keepInRoom(room, 'assistant', text)
  }
  changeRoom(room, number, ({messages}) => ({
    sending: false,
    messages: text ? messages : messages.filter(({id}) => id !== reply),
  }))
}
