import {didOf} from '../../world/identities'
import type {Conversation, Message} from './conversations'
import type {ChatService} from './service'

const LOOKS_AFTER_MS = 700
const TYPES_FOR_MS = 2000

const ANSWERS = [
  'Of course. The door sticks, so push.',
  'Yes, and bring somebody hungry.',
  'I’m at the stove. Give me ten minutes and a witness.',
  'Deal. The mint is on me, quite literally.',
]
const ARABIC = ['أكيد. الباب عنيد، ادفعيه.', 'نعم، وأحضري معك شخصًا جائعًا.', 'اتفقنا، والنعناع عليّ.']

/** Somebody who reads, types and answers, unless they are signed in themselves. */
export function answerFor(chat: ChatService, name: string) {
  const did = didOf(name)
  const waiting = new Map<string, NodeJS.Timeout>()
  let count = 0
  chat.alwaysHere.add(did)

  const isHimself = () => chat.realtime.isOnline(did)
  const after = ({id}: Conversation, ms: number, act: () => void) => {
    clearTimeout(waiting.get(id))
    waiting.set(id, setTimeout(() => isHimself() || act(), ms).unref())
  }
  const type = ({id}: Conversation, isTyping: boolean) =>
    chat.realtime.emitToConversation(id, 'typing', {conversationId: id, did, isTyping})

  chat.onMessage((conversation: Conversation, message: Message) => {
    const isForHim = conversation.type === 'direct' && conversation.seats.has(did)
    if (!isForHim || message.did === did || isHimself()) return
    after(conversation, LOOKS_AFTER_MS, () => {
      chat.read(conversation, did)
      type(conversation, true)
      after(conversation, TYPES_FOR_MS, () => {
        type(conversation, false)
        const texts = /\p{Script=Arabic}/u.test(message.text) ? ARABIC : ANSWERS
        chat.post(conversation, did, {text: texts[count++ % texts.length]})
      })
    })
  })
}
