/*
 * Runs a voice for A against a second mesh for B, with the connections, the microphone and the
 * phone mocked. A test sits down, which waits until the two are connected, then changes something
 * and reads the store, the open tracks, the volumes or the sent signals. Levels come from
 * statistics put on the connections, which the poll reads every 200 ms of faked time. Preferences
 * and the phone are shared by the whole file, so they are set back after each test.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {VoiceMesh} from '@/lib/games/voice/mesh/mesh'
import {HandPeer, HandTable} from '@/lib/games/voice/mesh/testing'
import {preview} from '@/platform/preview'
import {closeSpineInbox, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {takeMicrophone} from '@/state/microphone'
import {GameVoice, type VoiceInput} from './game-voice'
import {getVoiceDuck, getVoiceLevel, isSpeaking} from './levels'
import {keepPeerPref, micEverOpened} from './peers'
import {useGameVoice} from './useGameVoice'

const A = 'did:plc:a'
const B = 'did:plc:b'

/**
 * Hoisted, because the mock factories below are moved above the imports and still need it. The set
 * holds the tracks not yet stopped, so its size is the number of open microphones.
 */
const phone = vi.hoisted(() => ({open: new Set<object>(), volumes: [] as number[]}))

vi.mock('@/lib/calls/api/calls', () => ({
  askIceServers: async () => ({success: true, data: {iceServers: [{urls: 'stun:near'}]}}),
}))
vi.mock('@/platform/webrtc', () => ({
  createConnection: () => new HandPeer(),
  setVolume: (_: object, volume: number) => phone.volumes.push(volume),
  // The wait before the track leaves room for a test to close the microphone while it is still
  // opening.
  async capture() {
    await Promise.resolve()
    const track = {kind: 'audio', stop: () => phone.open.delete(track), addEventListener() {}}
    phone.open.add(track)
    return {getAudioTracks: () => [track]}
  },
}))

let table = new HandTable()
let said: string[] = []
let end = () => {}

const state = ({store}: GameVoice) => store.get()
const connected = (voice: GameVoice) => [...state(voice).connected]

/** One sits at a table with somebody else, and hears them. */
async function sit() {
  const voice = new GameVoice()
  const input: VoiceInput = {
    me: A,
    enabled: true,
    lineUp: true,
    send(to, data) {
      said.push(`${data.k} ${to}`)
      // Delivered a moment later, as over a line, so that no mesh is called back in the middle of
      // its own send.
      void Promise.resolve().then(() => table.meshes.get(to)?.take(A, data))
    },
  }
  const update = (change: Partial<VoiceInput> = {}, isInFront?: boolean) =>
    voice.update({...input, ...change}, isInFront)
  table.meshes.set(A, voice as unknown as VoiceMesh)
  table.join(B, [A, B])
  // Opening comes before the first update, because an update without a mesh is only remembered and
  // switches nothing on.
  end = voice.open(A)
  update()
  voice.setPeers([A, B])
  await vi.waitFor(() => expect(connected(voice)).toEqual([B]))
  return {voice, update}
}

/** Whose connection it is doesn't matter: both tell the same. */
const hear = (audioLevel: number, type = 'inbound-rtp') => {
  for (const peer of HandPeer.all) peer.stats = [{type, kind: 'audio', audioLevel}]
}

// Only the poll's interval and the clock behind the talk gate are faked; promises go on by
// themselves.
beforeEach(() => vi.useFakeTimers({toFake: ['setInterval', 'clearInterval', 'Date']}))
afterEach(() => {
  end()
  table.meshes.get(B)?.close()
  table = new HandTable()
  said = []
  phone.volumes.length = 0
  preview.answers.microphone = 'granted'
  preview.permissions.microphone = 'undetermined'
  // These are kept outside the voice and would turn B down in the next test.
  for (const did of [A, B]) keepPeerPref(did, {volume: 1, muted: false})
  vi.useRealTimers()
})

test('who talks fills the ring, and the table steps back until they are done', async () => {
  await sit()
  expect(preview.callAudio.isOn).toBe(true)
  hear(0.1)
  await vi.advanceTimersByTimeAsync(200)
  expect([getVoiceLevel(B), isSpeaking(B), getVoiceDuck()]).toEqual([0.75, true, 0.35])
  hear(0)
  await vi.advanceTimersByTimeAsync(800)
  expect([getVoiceLevel(B), isSpeaking(B), getVoiceDuck()]).toEqual([0, false, 1])
})

test('nobody rings on who left in the middle of a word, nor after the voice has ended', async () => {
  const {voice} = await sit()
  hear(0.1)
  await vi.advanceTimersByTimeAsync(200)
  // Without talkers the voice stops its poll, which silences the rings and ends the duck, and lets
  // go of the call audio, all before this call returns.
  voice.setPeers([A])
  expect([getVoiceLevel(B), getVoiceDuck(), preview.callAudio.isOn]).toEqual([0, 1, false])
})

test('the own ring follows the own microphone while it is on', async () => {
  const {voice} = await sit()
  // The microphone's level is in the statistics already, but the poll counts it as 0 while the
  // voice has no track.
  hear(0.1, 'media-source')
  await vi.advanceTimersByTimeAsync(200)
  expect(getVoiceLevel(A)).toBe(0)
  await voice.toggleMic()
  await vi.advanceTimersByTimeAsync(200)
  expect(getVoiceLevel(A)).toBe(0.75)
})

test('the microphone opens once for two taps, and is closed with the table', async () => {
  const {voice} = await sit()
  const taps = [voice.toggleMic(), voice.toggleMic()]
  expect(state(voice).micBusy).toBe(true)
  expect(await Promise.all(taps)).toEqual([true, true])
  expect([state(voice).micOn, phone.open.size, micEverOpened()]).toEqual([true, 1, true])
  await voice.toggleMic()
  expect([state(voice).micOn, phone.open.size]).toEqual([false, 0])

  const late = voice.toggleMic()
  // Closing withdraws the wish for a microphone even before there is a track; the toggle then
  // opens none, or stops the one it gets.
  end()
  await late
  expect(phone.open.size).toBe(0)
})

test('a refused microphone leaves the listening, until the phone allows it', async () => {
  const {voice} = await sit()
  preview.answers.microphone = 'denied'
  await voice.toggleMic()
  expect(state(voice)).toMatchObject({micDenied: true, micOn: false, micBusy: false})
  expect(connected(voice)).toEqual([B])
  preview.appState.set('background')
  preview.permissions.microphone = 'granted'
  preview.appState.set('active')
  await vi.waitFor(() => expect(state(voice).micDenied).toBe(false))
  // The prepared answer is still a refusal: the permission given meanwhile is enough.
  await voice.toggleMic()
  expect(state(voice).micOn).toBe(true)
})

test('a volume holds over the sound switch, and distance is counted in', async () => {
  const {voice, update} = await sit()
  // Both ends of the connection, of which only A's goes silent: one false is enough.
  const tracks = () => HandPeer.all.slice(-2).map(({track}) => track.enabled)
  keepPeerPref(B, {volume: 0.5})
  expect([state(voice).volumes[B], phone.volumes.at(-1)]).toEqual([
    {volume: 0.5, muted: false},
    0.5,
  ])
  voice.toggleDeafened()
  expect(tracks()).toContain(false)
  voice.toggleDeafened()
  expect(tracks()).toEqual([true, true])
  // The volume of 0.5 still counts; the distance brings it down to 0.1.
  update({positions: {[A]: {x: 0, y: 0}, [B]: {x: 1, y: 0}}})
  expect(phone.volumes.at(-1)).toBeCloseTo(0.1)
})

test('whoever records or talks elsewhere is silent here, and comes back by itself', async () => {
  const {voice} = await sit()
  const handBack = takeMicrophone()
  expect([connected(voice), preview.callAudio.isOn]).toEqual([[], false])
  handBack()
  handBack()
  await vi.waitFor(() => expect(connected(voice)).toEqual([B]))
})

test('a table under another screen hears the others, and is heard again only after a press', async () => {
  const {voice, update} = await sit()
  await voice.toggleMic()
  // Only the microphone depends on being in front; the mesh stays on, so B is still heard.
  update({}, false)
  expect([connected(voice), state(voice).micOn, phone.open.size]).toEqual([[B], false, 0])
  update()
  expect(state(voice).micOn).toBe(false)

  const late = voice.toggleMic()
  update({}, false)
  await late
  expect(phone.open.size).toBe(0)
})

test('nobody talks on from under the island that a push opens over the table', async () => {
  const input = {me: A, enabled: true, lineUp: true, send() {}}
  const {result, unmount} = renderHook(() => useGameVoice(input))
  const isOn = () => [result.current.micOn, phone.open.size]
  await act(result.current.toggleMic)
  expect(isOn()).toEqual([true, 1])
  act(() => openSpineInbox({page: 'ride'}))
  expect(isOn()).toEqual([false, 0])
  act(closeSpineInbox)
  expect(isOn()).toEqual([false, 0])
  unmount()
})

type Seat = Awaited<ReturnType<typeof sit>>

test.each([
  ['voice is turned off', ({update}: Seat) => update({enabled: false})],
  ['it is stopped', ({voice}: Seat) => voice.stop()],
  ['another account takes its turn', () => void resetAccountData()],
])('everybody is told when %s', async (_, leave) => {
  const {voice, update} = await sit()
  await voice.toggleMic()
  // Emptied so that a goodbye found below was sent by the leaving, and before it returned.
  said = []
  leave({voice, update})
  expect(said).toContain(`bye ${B}`)
  expect([connected(voice), state(voice).micOn, phone.open.size]).toEqual([[], false, 0])
})

test('after a stop, the table has to turn its voice off and on again', async () => {
  const {voice, update} = await sit()
  voice.stop()
  // Still enabled, so the stop holds; of the updates, only one with voice off clears it.
  update()
  expect(connected(voice)).toEqual([])
  update({enabled: false})
  update()
  await vi.waitFor(() => expect(connected(voice)).toEqual([B]))
})
