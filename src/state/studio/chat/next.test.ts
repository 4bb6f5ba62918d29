/*
 * Plays short runs of events through `next` and compares how the conversation stands afterwards.
 * Each case names the events that follow one and the same question, and the part of the state that
 * matters.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {AnswerState} from '@/state/assistant/conversations/answer'
import {type ChatEvent, NOTHING, next, type StudioChat} from './next'

i18n.activate('en')

const ASKED = {id: 'u1', role: 'user', text: 'Which bowls sell?'}
/**
 * Done, but with an error and neither text nor cards, which counts as no answer.
 */
const ANSWER: AnswerState = {
  text: '',
  cards: [],
  navigate: null,
  usage: null,
  done: true,
  error: true,
}
/**
 * Each event gets the state that the one before it left, as in the store.
 */
const after = (...events: ChatEvent[]): StudioChat => events.reduce(next, NOTHING)
const asks: ChatEvent = {is: 'asked', asked: ASKED, key: 'k', title: 'Bowls'}
const missing: ChatEvent = {is: 'answered', key: 'k', answer: ANSWER, at: 1}

// The row's key stays "k" throughout, while its id tells its state: "sk" while it waits, "ak" once
// it is answered, failed or stopped with text.
test.each<[string, ChatEvent[], object]>([
  ['a question waits', [], {busy: true, title: 'Bowls', msgs: [ASKED, {id: 'sk', key: 'k'}]}],
  [
    'its answer takes its row',
    [{...missing, answer: {...ANSWER, text: 'Blue ones'}}],
    {busy: false, msgs: [ASKED, {id: 'ak', key: 'k', text: 'Blue ones'}]},
  ],
  ['no answer says so', [missing], {busy: false, msgs: [ASKED, {id: 'ak', failed: 'again'}]}],
  [
    'it is asked anew in the same row',
    [missing, {is: 'asked again', key: 'k'}],
    {busy: true, msgs: [ASKED, {id: 'sk', key: 'k'}]},
  ],
  [
    'one that is stopped keeps what was said',
    [{is: 'stopped', text: 'Blue'}],
    {busy: false, msgs: [ASKED, {id: 'ak', text: 'Blue'}]},
  ],
  [
    'one that had not begun leaves no row',
    [{is: 'stopped', text: ''}],
    {busy: false, msgs: [ASKED]},
  ],
  [
    'a new conversation keeps what is typed',
    [{is: 'begins'}],
    {busy: false, title: '', msgs: [], number: 1},
  ],
])('the studio’s conversation: %s', (_, events, then) => {
  const chat = after(asks, ...events)
  expect(chat).toMatchObject(then)
  // Holds for every case: a row that failed must have words to show, or it would look empty.
  expect(chat.msgs.every(({failed, text}) => !failed || text)).toBe(true)
})
