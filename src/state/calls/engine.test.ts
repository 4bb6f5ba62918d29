/*
 * Drives the call engine through whole calls without a network or a real connection. A fake socket
 * plays the backend's events and records what the engine sends, and a fake connection records the
 * descriptions and candidates it is given. Tests act through the engine's methods or
 * `socket.hear`, let promises finish with `settle`, and read the store, the recordings and the
 * preview's sound. Time is faked, so each wait is stepped through exactly. The engine and its
 * fakes are made anew for each test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {getMirvakApiClient, type MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import type {MirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {isCallFinished, resetFinishedCalls} from '@/lib/calls/finished'
import {preview} from '@/platform/preview'
import {isMicrophoneTaken, onMicrophoneTaken} from '@/state/microphone'
import {CallEngine} from './engine'
import type {IncomingCall} from './types'

/**
 * Hoisted, as the factory of `vi.mock` runs before the rest of the file. By default each request
 * succeeds, and no call is active.
 */
const backend = vi.hoisted(() => ({
  placeCall: vi.fn(async (_input: object) => 'call-1'),
  answerCall: vi.fn(async (_id: string) => undefined),
  endCall: vi.fn(async (_id: string, _client?: MirvakApiClient) => undefined),
  rejectCall: vi.fn(async (_id: string, _reason?: string) => undefined),
  getActiveCall: vi.fn(async () => ({success: true, data: {}}) as object),
  getIceServers: vi.fn(async () => []),
}))
vi.mock('@/lib/calls/api/calls', () => backend)

/** As much of a connection as descriptions and candidates need. */
class Connection {
  /**
   * The engine builds its connections itself, so this list is how the tests get hold of them.
   */
  static made: Connection[] = []
  remoteDescription: RTCSessionDescriptionInit | null = null
  signalingState = 'stable'
  iceConnectionState = 'new'
  oniceconnectionstatechange = () => {}
  ontrack = (_event: object) => {}
  /**
   * Remote descriptions and candidates in the order they were applied, in one list, so that the
   * order between the two kinds can be checked.
   */
  readonly did: string[] = []
  private offers = 0

  constructor() {
    Connection.made.push(this)
  }
  addTrack() {}
  getTransceivers = () => []
  close() {}
  createOffer = async () => ({type: 'offer', sdp: `own offer ${++this.offers}`})
  /**
   * Names the description it replies to, so a test can see which of several offers was answered.
   */
  createAnswer = async () => ({type: 'answer', sdp: `answer to ${this.remoteDescription?.sdp}`})
  async setLocalDescription({type}: {type: string}) {
    // Whatever is not an offer leads back to "stable", a rollback as well as an answer.
    this.signalingState = type === 'offer' ? 'have-local-offer' : 'stable'
  }
  /**
   * Accepts a description in any signaling state. One applied at the wrong moment shows up in
   * `did` and does not throw.
   */
  async setRemoteDescription(description: RTCSessionDescriptionInit) {
    this.remoteDescription = description
    this.signalingState = description.type === 'offer' ? 'have-remote-offer' : 'stable'
    this.did.push(description.sdp!)
  }
  async addIceCandidate({candidate}: RTCIceCandidateInit) {
    this.did.push(candidate!)
  }
  moveTo(state: string) {
    // The state is set first, because the handler gets no event and can only read it from the
    // connection.
    this.iceConnectionState = state
    this.oniceconnectionstatechange()
  }
}

const track = (kind: string) => ({kind, enabled: true, readyState: 'live', stop: vi.fn()})
const streamOf = (...tracks: ReturnType<typeof track>[]) => ({
  getTracks: () => tracks,
  getAudioTracks: () => tracks.filter(({kind}) => kind === 'audio'),
  getVideoTracks: () => tracks.filter(({kind}) => kind === 'video'),
})

function createSocket() {
  const handlers = new Map<string, ((event: object) => void)[]>()
  const sent: [string, ...unknown[]][] = []
  // Records the name and then the arguments as they came. An offer is thus [name, call id, did,
  // description], with the description at index 3.
  const send =
    (name: string) =>
    (...args: unknown[]) =>
      void sent.push([name, ...args])
  return {
    sent,
    ofKind: (name: string) => sent.filter(([kind]) => kind === name),
    // Handlers run at once and in the order they were added, but what they begin may need `settle`
    // to finish. An event that nobody listens for is passed over.
    hear: (name: string, event: object) => {
      for (const handle of handlers.get(name) ?? []) handle(event)
    },
    isConnected: () => true,
    on(name: string, handle: (event: object) => void) {
      // Makes a new list instead of adding to the old one, so a handler added during an event is
      // not called for that same event.
      handlers.set(name, [...(handlers.get(name) ?? []), handle])
      return () => handlers.delete(name)
    },
    onReconnect: () => () => {},
    sendCallOffer: send('offer'),
    sendCallAnswerSdp: send('answer'),
    sendIceCandidate: send('candidate'),
    sendCallMediaToggle: send('toggle'),
  }
}

const incoming: IncomingCall = {
  callSessionId: 'call-1',
  conversationId: 'c',
  callerDid: 'did:her',
  callerName: 'Amina',
  callType: 'audio',
  scope: 'direct',
}
const request = {
  recipientDid: 'did:him',
  remoteDid: 'did:him',
  remoteName: 'Youssef',
  callType: 'audio' as const,
}
const byHer = {callSessionId: 'call-1', fromDid: 'did:her'}
const byHim = {callSessionId: 'call-1', fromDid: 'did:him'}
/**
 * The marks, such as `isRestart`, travel inside the description and not beside it.
 */
const offer = (sdp: string, marks = {}) => ({...byHer, sdp: {type: 'offer', sdp, ...marks}})

let socket: ReturnType<typeof createSocket>
let engine: CallEngine
const state = () => engine.store.get()
/** What was begun is done, without any time passing. */
const settle = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => {
  // The clock is faked before the engine exists, so its timers obey the tests from the beginning.
  vi.useFakeTimers()
  // Most tests use the id "call-1". One finished in an earlier test would otherwise never ring
  // again.
  resetFinishedCalls()
  Connection.made = []
  vi.stubGlobal('RTCPeerConnection', Connection)
  // A plain function and no arrow, because it is called with `new`. The object it returns takes
  // the place of the new instance.
  vi.stubGlobal('MediaStream', function join(tracks: ReturnType<typeof track>[]) {
    return streamOf(...tracks)
  })
  const getUserMedia = async ({video}: MediaStreamConstraints) =>
    streamOf(track('audio'), ...(video ? [track('video')] : []))
  // Has to be configurable, or defining it again for the next test would throw.
  Object.defineProperty(navigator, 'mediaDevices', {configurable: true, value: {getUserMedia}})
  socket = createSocket()
  engine = new CallEngine({
    did: 'did:me',
    onTrouble() {},
    socket: socket as unknown as MirvakWebSocketClient,
  })
})
afterEach(() => {
  // Closed while the fakes still stand: closing may end a call at the backend, and clearing the
  // mocks afterwards forgets that request.
  engine.close()
  vi.clearAllMocks()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

async function answer() {
  socket.hear('call:incoming', incoming)
  await engine.acceptCall()
  await settle()
  return Connection.made[0]
}

/**
 * Brings a call that the user places as far as both descriptions and the other side's sound. The
 * state of the connection is left to the test.
 */
async function place() {
  await engine.initiateCall(request)
  socket.hear('call:answered', {callSessionId: 'call-1'})
  socket.hear('call:answer-sdp', {...byHim, sdp: {type: 'answer', sdp: 'his answer'}})
  await settle()
  const [connection] = Connection.made
  connection.ontrack({streams: [streamOf(track('audio'))]})
  return connection
}

test.each(['call:ended', 'call:missed', 'call:handled_elsewhere'])(
  'a ring that comes after "%s" is not heard',
  name => {
    // The end overtakes the ring and spells the id in capitals. It has to be remembered for a call
    // nobody has heard of yet, and found whatever the case.
    socket.hear(name, {callSessionId: 'CALL-1', action: 'answered'})
    socket.hear('call:incoming', incoming)
    expect(state().incomingCall).toBeNull()
    expect(preview.callAudio.rings).toBe(false)
  },
)

test('it rings once however often it is announced, and others who call hear that it is busy', () => {
  socket.hear('call:incoming', incoming)
  // Forgets the shake with which the ring began, so that only later ones are counted.
  preview.haptics.length = 0
  // The same id brings a better name for the call that rings, while another id is a second caller,
  // who is told "busy".
  socket.hear('call:incoming', {...incoming, callerName: 'Amina B.'})
  socket.hear('call:incoming', {...incoming, callSessionId: 'call-2'})
  expect(backend.rejectCall.mock.calls).toEqual([['call-2', 'busy']])
  expect(state().incomingCall?.callerName).toBe('Amina B.')
  vi.advanceTimersByTime(2400)
  // One shake in 2,400 ms shows that a single ring is running. A second one, begun by the repeated
  // announcement, would have added its own.
  expect(preview.haptics).toEqual(['Shake 0 800 400 800'])
  socket.hear('call:missed', {callSessionId: 'call-1'})
  expect([state().incomingCall, preview.callAudio.rings]).toEqual([null, false])
})

test('of two offers before the answer the later counts, and early candidates follow it in order', async () => {
  const candidate = (text: string, from = byHer) => ({...from, candidate: {candidate: text}})
  socket.hear('call:ice-candidate', candidate('before the ring'))
  // Right call but wrong sender: it must never reach the connection, just as the stranger's offer
  // below.
  socket.hear('call:ice-candidate', candidate('of a stranger', {...byHer, fromDid: 'did:other'}))
  socket.hear('call:incoming', incoming)
  socket.hear('call:ice-candidate', candidate('while it rings'))
  socket.hear('call:offer', offer('first'))
  socket.hear('call:offer', offer('second'))
  socket.hear('call:offer', {...offer('false'), fromDid: 'did:other'})
  await engine.acceptCall()
  const {did} = Connection.made[0]
  // The description comes first, since a real connection refuses candidates before it has a remote
  // description. The candidates keep the order in which they arrived, from before and during the
  // ring.
  expect(did).toEqual(['second', 'before the ring', 'while it rings'])
  expect(socket.ofKind('answer')).toEqual([
    ['answer', 'call-1', 'did:her', {type: 'answer', sdp: 'answer to second'}],
  ])

  // A copy of it is nothing new, a marked one is.
  socket.hear('call:offer', offer('copy'))
  socket.hear('call:offer', offer('restart', {isRestart: true}))
  await settle()
  // The first three entries are those checked above. "copy" is missing among the later ones, as an
  // unmarked offer after the answer is a repetition.
  expect(did.slice(3)).toEqual(['restart'])
})

test('the caller’s offer goes out until it is answered, and only one answer counts', async () => {
  await engine.initiateCall(request)
  // While it only rings at the other side, there is nobody to take an offer.
  expect(socket.ofKind('offer')).toEqual([])
  socket.hear('call:answered', {callSessionId: 'call-1'})
  vi.advanceTimersByTime(3000)
  expect(socket.ofKind('offer')).toHaveLength(3)
  // The second answer belongs to an offer sent again. The connection is settled by then, so it
  // must not be applied.
  for (const sdp of ['first', 'again']) {
    socket.hear('call:answer-sdp', {...byHim, sdp: {type: 'answer', sdp}})
    await settle()
  }
  vi.advanceTimersByTime(3000)
  // Still 3 after three more seconds: the answer has stopped the repetition.
  expect(socket.ofKind('offer')).toHaveLength(3)
  expect(Connection.made[0].did).toEqual(['first'])
})

test('a break is mended by the caller; who was called waits five seconds for it', async () => {
  const called = await answer()
  socket.hear('call:offer', offer('hers'))
  await settle()
  called.moveTo('connected')
  called.moveTo('failed')
  // At 4.9 seconds the called side is still waiting for the caller, and at 5.1 it has sent an
  // offer of its own.
  await vi.advanceTimersByTimeAsync(4900)
  expect(socket.ofKind('offer')).toEqual([])
  await vi.advanceTimersByTimeAsync(200)
  expect(socket.ofKind('offer')).toHaveLength(1)

  // Her own comes after all: the one that was called takes its offer back.
  socket.hear('call:offer', offer('hers, again', {isRestart: true}))
  await settle()
  expect(called.did.at(-1)).toBe('hers, again')
  // One answer for her first offer and one for the restart, although an own offer was open when
  // the restart came.
  expect(socket.ofKind('answer')).toHaveLength(2)
})

test('the caller’s own restart stands against one that meets it, and five in vain end the call', async () => {
  const caller = await place()
  caller.moveTo('connected')
  caller.moveTo('failed')
  await settle()
  // Both sides offer a restart at the same time. One has to give way, and that is whoever was
  // called: here the engine placed the call, so it leaves his unanswered.
  const his = {...byHim, sdp: {type: 'offer', sdp: 'his', isRestart: true}}
  socket.hear('call:offer', his)
  await settle()
  expect(socket.ofKind('answer')).toEqual([])
  expect(socket.ofKind('offer').at(-1)?.[3]).toMatchObject({type: 'offer', isRestart: true})
  // Five tries of 8 seconds each. The connection broke in the same moment in which it stood, so
  // the call has lasted 40 seconds when it is given up.
  await vi.advanceTimersByTimeAsync(5 * 8000)
  expect(state().endedCall).toMatchObject({reason: 'failed', durationSec: 40})
  expect(backend.endCall.mock.lastCall?.[0]).toBe('call-1')
})

test('the phone that changes its network mends the call before it breaks', async () => {
  // Set before the call, so that "cellular" later is a change and not the first thing known.
  preview.network.set('wifi')
  const caller = await place()
  caller.moveTo('connected')
  await settle()
  preview.network.set('cellular')
  await settle()
  // The connection never left "connected": the change of network alone causes the restart.
  expect(socket.ofKind('offer').at(-1)?.[3]).toMatchObject({isRestart: true})
  // On a train it changes more often than a broken connection is tried.
  for (const type of ['wifi', 'cellular', 'wifi', 'cellular', 'wifi', 'cellular', 'wifi']) {
    await vi.advanceTimersByTimeAsync(10_000)
    preview.network.set(type)
  }
  // Seven more changes would exceed the five tries a broken connection has. They must not count
  // towards that limit while the connection stands.
  expect(state().callState).toBe('connected')
})

test('a picture is offered once, and again only where nobody has replied', async () => {
  const caller = await place()
  caller.moveTo('connected')
  // Picks out the offers that add a picture, by the mark in their description.
  const pictures = () => socket.sent.filter(([, , , sdp]) => (sdp as {isUpgrade?: true}).isUpgrade)
  await engine.toggleVideo()
  expect(pictures()).toHaveLength(1)
  // Nobody has replied within five seconds, so the offer goes out a second time. After the answer,
  // 20 seconds bring no third.
  await vi.advanceTimersByTimeAsync(5000)
  expect(pictures()).toHaveLength(2)
  socket.hear('call:answer-sdp', {...byHim, sdp: {type: 'answer', sdp: 'with a picture'}})
  await vi.advanceTimersByTimeAsync(20_000)
  expect(pictures()).toHaveLength(2)
})

test('it rings on while the backend can’t tell, but not for ever', async () => {
  socket.hear('call:incoming', incoming)
  // A request that failed does not mean that no call is active, so the ring must not be stopped
  // for it.
  backend.getActiveCall.mockResolvedValueOnce({success: false})
  await engine.catchUp()
  expect(state().incomingCall).not.toBeNull()
  // What ends the ring without any word from the backend is its own limit of a minute.
  vi.advanceTimersByTime(60_000)
  expect([state().incomingCall, preview.callAudio.rings]).toEqual([null, false])
})

test('whoever hangs up before the call is placed has called nobody', async () => {
  let placed = (_id: string) => {}
  // Keeps the request open until the test calls `placed`, so hanging up falls into the time when
  // the call has no id yet.
  backend.placeCall.mockReturnValueOnce(
    new Promise(resolve => {
      placed = resolve
    }),
  )
  const calling = engine.initiateCall(request)
  await settle()
  expect(state().callState).toBe('ringing-out')
  // The tone sets the phone's sound as for a call: it has to be given back.
  expect(preview.callAudio).toMatchObject({isOn: true, ringsBack: true})
  engine.hangUp()
  placed('call-1')
  await calling
  // There was no id to end when the user hung up. Once it arrives, the call is ended at the
  // backend instead of being set up.
  expect(backend.endCall.mock.lastCall?.[0]).toBe('call-1')
  expect(Connection.made).toEqual([])
  expect(preview.callAudio).toMatchObject({isOn: false, ringsBack: false})
})

test('the other side hears the end also from whoever has just left the account', async () => {
  const main = getMirvakApiClient()
  main.setAuth('did:me', 'my token')
  await place()
  // The shared client already speaks for the next account when the engine closes.
  main.setAuth('did:next', 'another token')
  engine.close()
  const [id, speaker] = backend.endCall.mock.lastCall ?? []
  // The end is sent with a client that still holds the earlier token, since the next account has
  // no part in this call.
  expect([id, speaker?.getJwtToken()]).toEqual(['call-1', 'my token'])
  // The client is shared by the whole module, so the token would stay for later tests.
  main.clearAuth()
})

test('a refusal that is faster than the backend’s answer ends the call', async () => {
  backend.placeCall.mockImplementationOnce(async () => {
    // Arrives while the engine is still waiting for the id that the event names, so it must be
    // kept until the two can be matched.
    socket.hear('call:busy', {callSessionId: 'call-1'})
    return 'call-1'
  })
  await engine.initiateCall(request)
  // The request is kept with the ended call, so it is still known whom the user wanted to reach.
  expect(state().endedCall).toMatchObject({reason: 'busy', request})
  // An ended call stays on the screen for a moment and then makes way by itself.
  vi.advanceTimersByTime(3200)
  expect(state().callState).toBe('idle')
})

test('who calls back while the last call still shows is heard', async () => {
  await engine.initiateCall(request)
  socket.hear('call:busy', {callSessionId: 'call-1'})
  expect(state().callState).toBe('ended')
  socket.hear('call:incoming', {...incoming, callSessionId: 'call-2'})
  // The ended call clears the screen early for the new ring. If it still counted as a call, the
  // caller would be refused as busy.
  expect(state()).toMatchObject({callState: 'idle', incomingCall: {callSessionId: 'call-2'}})
  expect(backend.rejectCall).not.toHaveBeenCalled()
})

test('a call with pictures leaves its sound to a headset, until the loudspeaker is wished', async () => {
  preview.audioDevices.set(['WIRED_HEADSET', 'EARPIECE'])
  socket.hear('call:incoming', {...incoming, callType: 'video'})
  await engine.acceptCall()
  expect(preview.callAudio).toMatchObject({isOn: true, isLoud: false})
  await vi.waitFor(() => expect(state().activeCall?.isLoud).toBe(false))
  // An explicit wish goes before the headset, which otherwise keeps a video call quiet.
  engine.toggleSpeaker()
  await vi.waitFor(() => expect(preview.callAudio.isLoud).toBe(true))
})

test.each([
  [['WIRED_HEADSET', 'EARPIECE'], false],
  [['EARPIECE'], true],
])('with %j the camera makes a call loud: %s', async (devices, isLoud) => {
  // Set before the call, so the engine finds these devices when the camera is turned on. With a
  // headset the sound stays there; with the earpiece alone it moves to the loudspeaker.
  preview.audioDevices.set(devices)
  await answer()
  await engine.toggleVideo()
  await vi.waitFor(() => expect(state().activeCall?.isLoud).toBe(isLoud))
  expect(preview.callAudio.isLoud).toBe(isLoud)
})

test('an answer that comes after another phone’s leaves that one talking', async () => {
  backend.answerCall.mockRejectedValueOnce(new MirvakApiError('This call is over', 409))
  await answer()
  expect([state().callState, preview.callAudio.rings]).toEqual(['ended', false])
  // The call goes on at the other phone. Ending it at the backend would cut that one off.
  expect(backend.endCall).not.toHaveBeenCalled()
})

test('the end frees microphone and sound, whoever ends it', async () => {
  await answer()
  const [microphone] = state().localStream!.getTracks()
  expect(preview.callAudio.isOn).toBe(true)
  // The end of another call must leave this one alone.
  socket.hear('call:ended', {callSessionId: 'call-2'})
  expect(state().callState).toBe('connecting')
  socket.hear('call:ended', {callSessionId: 'call-1'})
  expect(microphone.stop).toHaveBeenCalled()
  expect(preview.callAudio).toMatchObject({isOn: false, rings: false})
  expect(isCallFinished('call-1')).toBe(true)
})

test('the voices at a table end before the call has the phone’s sound, and begin after it', async () => {
  const table = {isHeard: true}
  // As a table does: its end takes the phone out of the call, and the ringback along.
  const stop = onMicrophoneTaken(() => {
    table.isHeard = !isMicrophoneTaken()
    Object.assign(preview.callAudio, {isOn: table.isHeard, ringsBack: false})
  })
  await engine.initiateCall(request)
  // In the opposite order the listener would have silenced the ringback, and the second value
  // would be false.
  expect([table.isHeard, preview.callAudio.ringsBack]).toEqual([false, true])
  engine.hangUp()
  // At the end the order is reversed: the call gives back the sound before the table hears that
  // the microphone is free. Otherwise the engine would turn off what the table has just turned on.
  expect([table.isHeard, preview.callAudio.isOn]).toEqual([true, true])
  // The second call has the same id as the first, which counts as finished by now.
  resetFinishedCalls()
  // Lets the ended call leave the screen before the next one rings.
  await vi.runAllTimersAsync()
  await answer()
  expect([table.isHeard, preview.callAudio.isOn]).toEqual([false, true])
  socket.hear('call:ended', {callSessionId: 'call-1'})
  expect([table.isHeard, preview.callAudio.isOn]).toEqual([true, true])
  stop()
})

test('whoever talks in a live has their sound back after a ring, which ended it', () => {
  const told: boolean[] = []
  // Notes two values each time it is told: whether the microphone is taken, and whether it rings
  // at that moment.
  const stop = onMicrophoneTaken(() => told.push(isMicrophoneTaken(), preview.callAudio.rings))
  socket.hear('call:incoming', incoming)
  // A ring alone takes no microphone, so there is nothing to tell yet.
  expect(told).toEqual([])
  engine.declineCall()
  // The last pair says free and silent. The ring has to stop before the others are told, or their
  // sound would come back into it.
  expect(told.slice(-2)).toEqual([false, false])
  stop()
})

test('so they have where the call was accepted in vain', async () => {
  const told: boolean[] = []
  const stop = onMicrophoneTaken(() => told.push(isMicrophoneTaken()))
  backend.answerCall.mockRejectedValueOnce(new MirvakApiError('This call is over', 409))
  await answer()
  // Taken when the user accepted, and free again after the backend refused. Without the second
  // word the others would stay silent.
  expect(told).toEqual([true, false])
  stop()
})

test('in front again, the app finds what rings, unless it is known or one’s own', async () => {
  // The backend's own field names, with a type that the app does not know. It is taken for an
  // audio call below.
  const ringing = {id: 'call-1', status: 'ringing', caller_did: 'did:her', call_type: 'x'}
  // Each answer holds for one question only, so every `find` has to bring its own.
  const find = async (activeCall: object) => {
    backend.getActiveCall.mockResolvedValueOnce({success: true, data: {activeCall}})
    await engine.catchUp()
    return state().incomingCall
  }
  expect(await find({...ringing, caller_did: 'did:me'})).toBeNull()
  expect(await find({...ringing, status: 'answered'})).toBeNull()
  expect(await find({...ringing, callerHandle: 'amina.test'})).toMatchObject({
    callerName: 'amina.test',
    callType: 'audio',
    scope: 'direct',
  })
  // It has stopped while nothing was heard of it.
  expect(await find({...ringing, status: 'over'})).toBeNull()
  // The backend says "ringing" again, but a call that was found to be over stays finished under
  // its id.
  expect(await find(ringing)).toBeNull()
})

test('only who one talks to can mute themselves, but anybody in a group', async () => {
  await answer()
  const toggle = {callSessionId: 'call-1', mediaType: 'audio', enabled: false}
  // The right call but not the person in it. In a direct call only the other side's own word is
  // taken.
  socket.hear('call:media-toggled', {...toggle, userDid: 'did:other'})
  expect(state().activeCall?.remoteIsMuted).toBe(false)
  socket.hear('call:media-toggled', {...toggle, userDid: 'did:her'})
  expect(state().activeCall?.remoteIsMuted).toBe(true)
  engine.hangUp()
  // Lets the ended call go, so the group call starts from an idle engine.
  vi.advanceTimersByTime(3200)

  socket.hear('call:incoming', {...incoming, callSessionId: 'call-2', scope: 'group'})
  await engine.acceptCall()
  socket.hear('call:media-toggled', {...toggle, callSessionId: 'call-2', userDid: 'did:other'})
  expect(state().activeCall?.remoteIsMuted).toBe(true)
  // Nobody has to be heard there within a time.
  await vi.advanceTimersByTimeAsync(30_000)
  expect(state().callState).toBe('connecting')
})

test('what the phone’s own screen was told first holds once the call is known', async () => {
  // The phone's own screen can be quicker than the socket. The answer is kept under its id, in
  // whatever case, and carried out as soon as the call is announced.
  engine.answerFromSystem('CALL-1')
  socket.hear('call:incoming', incoming)
  await settle()
  expect(state().callState).toBe('connecting')
  // The screen may speak of a call that is not the current one, which then has to go on.
  engine.endFromSystem('call-9')
  expect(state().callState).toBe('connecting')
  engine.endFromSystem('Call-1')
  expect(state().callState).toBe('ended')
  vi.advanceTimersByTime(3200)

  engine.endFromSystem('CALL-3')
  // Refused at once although it has never rung here, and with the id in small letters, as the
  // backend's events have it.
  expect(backend.rejectCall).toHaveBeenCalledWith('call-3')
  socket.hear('call:incoming', {...incoming, callSessionId: 'call-3'})
  // The refusal also marks the call as finished, so its late announcement stays silent.
  expect(state().incomingCall).toBeNull()
})
