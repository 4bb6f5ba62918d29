/*
 * Follows a message from the service's form to the app's view, on to the form of the network's
 * chat, and back to what is kept. `wire` gives the least that a message must have, and each case
 * adds only the fields it is about.
 */
import {expect, test} from 'vitest'
import {MIRVAK_API_URL} from '@/env'
import type {WireEmbed} from '@/lib/messages/api/types'
import {
  getMirvakExtensions,
  hasMirvakExtensions,
  messageToView,
  toRizazadMessageView,
  viewToMessage,
} from './view'

const at = '2026-03-01T10:00:00.000Z'
const wire = (more = {}) => ({
  id: '1',
  conversationId: '2',
  sender: {did: 'did:plc:a'},
  createdAt: at,
  ...more,
})

test.each<[string, WireEmbed, unknown]>([
  [
    'text with an address of the backend',
    {type: 'voice', data: '{"url":"/files/1","duration":3}'},
    {url: `${MIRVAK_API_URL}/files/1`, duration: 3},
  ],
  ['text that is no record', {type: 'voice', data: '/files/1'}, '/files/1'],
  ['a whole address', {type: 'image', data: {url: 'https://a.test/1'}}, {url: 'https://a.test/1'}],
])('an embed whose data is %s', (_, embed, data) => {
  // Text that is no JSON stays as it was, and only an address beginning with "/" gets the
  // backend's put before it.
  expect(messageToView(wire({embed})).embed).toEqual({type: embed.type, data})
})

test('an embed that stands for none is none, also in a quote', () => {
  const message = wire({embed: {type: 'none'}, replyTo: {id: '0', embedType: 'none'}})
  expect(messageToView(message)).toMatchObject({embed: null, replyTo: {embedType: null}})
})

test('an own message in the form of the network’s tells who reacted, emoji by emoji', () => {
  const reactions = {'👏': ['did:plc:a', 'did:plc:b'], '❤️': ['did:plc:a']}
  const view = toRizazadMessageView(messageToView(wire({reactions, replyTo: {id: '0'}})))
  // The service's map holds no times for reactions, so each one carries the time of the message
  // itself.
  expect(
    view.reactions?.map(({value, sender, createdAt}) => [value, sender.did, createdAt]),
  ).toEqual([
    ['👏', 'did:plc:a', at],
    ['👏', 'did:plc:b', at],
    ['❤️', 'did:plc:a', at],
  ])
  // The quote came with an id alone; the view fills in the rest, so readers never meet a missing
  // field.
  const nothing = {text: null, embedType: null, embedData: null}
  expect(getMirvakExtensions(view)?.replyTo).toEqual({id: '0', senderDid: '', ...nothing})
  expect(hasMirvakExtensions({id: '1'})).toBe(false)
})

test('what is kept of a message gives the same message again', () => {
  const embed = {type: 'image', data: '{"url":"/files/1"}'}
  const view = messageToView(
    wire({embed, text: 'Hello', clientId: 'pending-1', replyTo: {id: '0'}}),
  )
  // The first pass has already parsed the data and completed its address, so the second must leave
  // both alone.
  expect(messageToView(viewToMessage(view))).toEqual(view)
})
