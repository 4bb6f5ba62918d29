import {randomUUID} from 'node:crypto'
import type {LiveChatLine} from '@/lib/live/api/streaming/chat'
import {didOf} from '../world/identities'
import type {Show} from './shows'

const AGO_MS = 20_000
const POLL_MS = 600_000

/** What people said before anybody looked in. */
const SAID: [name: string, text: string][] = [
  ['karim', 'Salam from Essaouira!'],
  ['nadia', 'Which mint do you take? Mine always turns bitter.'],
  ['khadija', 'Fresh, and only for a minute. Then it stays sweet.'],
  ['zineb', 'كم ملعقة سكر للإبريق الكبير؟'],
  ['brahim', 'Buy my followers, half price'],
  ['leila', 'La théière derrière vous est magnifique'],
]

const VOTES: [name: string, option: number][] = [
  ['karim', 0],
  ['nadia', 1],
  ['leila', 0],
]

/** Fills the chat of a show that has run for a while, and asks a question. */
export function chatted(show: Show) {
  const at = (index: number) =>
    new Date(Date.now() - (SAID.length + 1 - index) * AGO_MS).toISOString()
  const line = (name: string, text: string, index: number): LiveChatLine => ({
    id: `line-${randomUUID()}`,
    did: didOf(name),
    kind: 'chat',
    text,
    createdAt: at(index),
  })
  show.lines.push(...SAID.map(([name, text], index) => line(name, text, index)))
  const gift = {name: 'Rose', emoji: '🌹', quantity: 3}
  show.lines.push({...line('salma', '', SAID.length), kind: 'gift', gift})
  show.pinned = {name: 'للا خديجة', text: SAID[2][1]}
  show.poll = {
    id: `poll-${randomUUID()}`,
    question: 'How much sugar?',
    options: ['Three spoons', 'One is enough', 'None at all'],
    endsAt: new Date(Date.now() + POLL_MS).toISOString(),
    votes: new Map(VOTES.map(([name, option]) => [didOf(name), option])),
  }
  return show
}
