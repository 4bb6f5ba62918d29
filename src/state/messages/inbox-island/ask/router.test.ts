import type {MessageDescriptor} from '@lingui/core'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {changeRoom, getAssistantRoom} from '@/state/assistant/rooms/rooms'
import {noteToolStep} from '@/state/assistant/tool-session'
import {changeFood} from '@/state/food/food-page'
import {beginAction} from '@/state/home/explore/begin'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {INBOX, isSpineInboxOpen, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {
  beginSentence,
  fill,
  getSentence,
  type SentenceWord,
  setCaret,
  setSentence,
  takeHandover,
} from '@/state/messages/inbox-island/sentence'
import {getInboxIsland, inboxIsland} from '@/state/messages/inbox-island/view-state'
import {write} from '@/state/persisted'
import {setLiveJob} from '@/state/rides/live-job'
import {setPageComposer} from '@/state/shell/hub/composer'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'
import {registerIslandHost} from '@/state/shell/islands/open-from-island'
import {createRouter} from './router'

const {turn} = vi.hoisted(() => ({turn: vi.fn()}))
vi.mock('@/state/assistant/rooms/run-turn', () => ({runVornTurn: turn}))

const haptic = vi.fn()
const expand = vi.fn()
const leave = vi.fn()
const begin = vi.fn()
const translate = (message: MessageDescriptor) => message.message ?? message.id
const router = createRouter({haptic, expand, failText: 'No answer', translate})
const type = (text: string) => inboxIsland.setQuery(text)
const field = () => getInboxIsland().query
const top = () => hubEntries().at(-1)?.route.name

function say(action: SentenceWord, ...words: string[]) {
  let sentence = beginSentence(action, translate)
  words.forEach((word, at) => {
    sentence = fill(sentence, at, word).sentence
  })
  setSentence(sentence)
  type(sentence.text)
}

beforeEach(async () => {
  await resetAccountData()
  vi.clearAllMocks()
  beginAction.fill(null)
  registerIslandHost(INBOX, leave)
  openSpineInbox()
})

test('who wants to work for the service is led there, couriers first', () => {
  type('I want to become a courier')
  router.askMirvak()
  expect([leave.mock.calls.length, haptic.mock.calls.length, top()]).toEqual([1, 0, 'home'])
  type('I want to become a driver')
  router.askMirvak()
  expect([top(), field()]).toEqual(['drive', ''])
  expect(turn).not.toHaveBeenCalled()
})

test('who sells asks of the own deliveries', async () => {
  await write('sellerOnboarding', {role: 'seller', deferred: false, permanentlyDeferred: false})
  type('How do I deliver with my own van?')
  router.askMirvak()
  expect([leave.mock.calls.length, turn.mock.calls.length]).toEqual([0, 1])
  await write('sellerOnboarding', undefined)
})

test('what nobody carries out yet is asked', () => {
  type('I need a place to stay near Rabat for 2 nights')
  router.askMirvak()
  expect(turn).toHaveBeenCalledOnce()
  say('ride', 'Fès', 'Rabat')
  router.askHere()
  expect(turn).toHaveBeenLastCalledWith(expect.objectContaining({text: 'A ride from Fès to Rabat'}))
  expect(isSpineInboxOpen()).toBe(true)
})

test('a stay, and a complete sentence, begin their action in place of the island', () => {
  beginAction.fill(begin)
  type('I need a place to stay for 2 people')
  router.askMirvak()
  expect(begin).toHaveBeenLastCalledWith('stay', {guests: {value: 2, weak: false}})
  expect(isSpineInboxOpen()).toBe(false)
  type('I need a place to stay in Essaouira for 3 people')
  router.askMirvak()
  expect(begin).toHaveBeenLastCalledWith('stay', {
    where: {value: {name: 'Essaouira', said: 'Essaouira'}, weak: false},
    guests: {value: 3, weak: false},
  })

  say('eat', 'couscous', 'Rabat')
  router.askHere()
  expect(begin).toHaveBeenLastCalledWith('eat', {what: {value: 'couscous', weak: false}})
  expect(takeHandover('eat')?.places).toMatchObject([{text: 'Rabat'}])

  // Written out by hand it says the same.
  type(' a ride from home to the station ')
  router.askHere()
  expect(begin).toHaveBeenLastCalledWith('ride', {
    where: {value: {name: 'home', said: 'home'}, weak: false},
  })
  expect(takeHandover('ride')?.places).toMatchObject([{text: 'home'}, {text: 'the station'}])

  // Who tells only where they are is asked where they go.
  type('A ride from home to 8pm')
  router.askHere()
  expect(begin).toHaveBeenLastCalledWith('ride', {
    where: undefined,
    at: {value: {iso: expect.any(String)}, weak: false},
  })
  expect(Object.keys(begin.mock.lastCall?.[1])).toContain('where')
  expect(turn).not.toHaveBeenCalled()
})

test('the page of a ride takes what asks for one, unless one is under way or a question lies over it', () => {
  beginAction.fill(begin)
  const ask = (text: string) => {
    openSpineInbox()
    pushHubPage({name: 'ride'})
    type(text)
    router.askHere()
    return [begin.mock.calls.length, turn.mock.calls.length]
  }
  expect(ask('Taxi to gare agdal')).toEqual([1, 0])
  expect(begin).toHaveBeenLastCalledWith('ride', {
    where: {value: {name: 'gare agdal', said: 'gare agdal'}, weak: false},
  })
  expect(isSpineInboxOpen()).toBe(false)
  setLiveJob({kind: 'ride', line: 'Coming', stage: 'coming'})
  expect(ask('To the airport')).toEqual([1, 1])
  setLiveJob(null)
  expect(ask('To the airport')).toEqual([1, 2])
  shownChat.set(null)
  expect(ask('To the airport')).toEqual([2, 2])
})

test('the page of meals takes a wish for one, and the assistant what is said beside an order', () => {
  beginAction.fill(begin)
  const ask = () => {
    openSpineInbox()
    pushHubPage({name: 'eat'})
    type('je voudrais une pizza')
    router.askHere()
    return [begin.mock.calls.length, turn.mock.calls.length]
  }
  expect(ask()).toEqual([1, 0])
  changeFood({step: {name: 'checkout'}})
  expect(ask()).toEqual([1, 1])
})

test('the first question opens a conversation, the next goes on with it', () => {
  type(' What is open? ')
  router.askHere()
  expect(shownChat.get()).toMatchObject({id: null, title: null})
  expect(turn).toHaveBeenLastCalledWith(
    expect.objectContaining({room: 'ask', text: 'What is open?'}),
  )
  const {number} = getAssistantRoom('ask')
  changeRoom('ask', number, () => ({sending: true}))
  type('And now?')
  router.askHere()
  expect([turn.mock.calls.length, field()]).toEqual([1, 'And now?'])
  changeRoom('ask', number, () => ({sending: false}))
  router.askHere()
  expect([turn.mock.calls.length, getAssistantRoom('ask').number, field()]).toEqual([2, number, ''])
  expect(expand).toHaveBeenCalledOnce()
})

test('the page in front has a say in what is sent', () => {
  pushHubPage({name: 'team'})
  type('Who works today?')
  router.askHere()
  expect(turn.mock.lastCall?.[0].hiddenContext).toBe(
    'The seller is on the "team" page of their shop in Mirvak\'s island, and asks about it.',
  )
  const onSend = vi.fn()
  setPageComposer({onSend})
  router.askHere()
  expect(onSend).not.toHaveBeenCalled()
  type(' Closed on Friday ')
  router.askHere()
  expect(onSend).toHaveBeenCalledExactlyOnceWith('Closed on Friday')
  expect(turn).toHaveBeenCalledOnce()
})

test('whoever asks over a ride need not say which', () => {
  say('ride')
  setCaret(getSentence()!.slots[1]!.start)
  router.fillSlot({key: 'map', label: 'Map', opens: 'map'})
  const {route} = hubEntries().at(-1)!
  noteToolStep((route as {session: string}).session, 'user', 'From Fès to Rabat')
  type('Is it far?')
  router.askMirvak()
  expect(turn.mock.lastCall?.[0].hiddenContext).toContain('The person: From Fès to Rabat')
})

test('a pick fills the slot at the caret, and nothing without one', () => {
  router.fillSlot({key: 'x', label: 'Rabat'})
  expect(haptic).not.toHaveBeenCalled()
  say('ride')
  setCaret(getSentence()!.slots[1]!.start)
  router.fillSlot({key: 'x', label: ' Rabat '})
  expect(field()).toBe('A ride from … to Rabat')
  router.fillSlot({key: 'map', label: 'Map', opens: 'map'})
  expect([top(), field()]).toEqual(['ride', 'A ride from … to Rabat'])
})
