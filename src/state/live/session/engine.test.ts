/*
 * Drives the live engine through hosting, resuming, watching and talking along against a sandbox
 * server, with the phone's camera, microphone, call audio and media client replaced by fakes. What
 * a test did to the phone is read from the shared `phone` record, what the server holds from
 * `sandbox`, and what the engine believes from its store. Modules that talk to the server are
 * imported only after the sandbox has started and its settings are in place. Tests share one
 * server and one account state, so each begins with `sits()`, and the hook after it ends what
 * still runs. Server effects are mostly polled for, because the engine doesn't wait for them.
 */
import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {takeMicrophone} from '@/state/microphone'
import {backendToken} from '../../../../sandbox/http/backend'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'

/**
 * Hoisted because the `vi.mock` factories below run before ordinary constants exist. `open` holds
 * the tracks and media clients that are not yet stopped or closed, so a size of 0 proves that
 * nothing was left running.
 */
const phone = vi.hoisted(() => ({
  open: new Set<object>(),
  calls: 0,
  callAudio: false,
  isRefused: false,
  produces: vi.fn(async (_local?: unknown) => {}),
  renegotiates: vi.fn(async (_local?: unknown) => {}),
  quiets: vi.fn(),
}))

class Track {
  enabled = true
  constructor(readonly kind: string) {
    phone.open.add(this)
  }
  stop = () => phone.open.delete(this)
}
vi.mock('@/platform/webrtc', () => ({
  preloadMediaDevice() {},
  // The wait of 10 ms leaves room for a test to end the live between asking for the microphone and
  // getting it. A refusal comes after the same wait.
  async capture({camera}: {camera?: string}) {
    await new Promise(done => setTimeout(done, 10))
    if (phone.isRefused) throw new Error('Permission denied.')
    const sound = [new Track('audio')]
    const picture = camera ? [new Track('video')] : []
    return {
      // The getters hand out the same arrays that `addTrack` and `removeTrack` change, so the
      // engine sees its own changes on its next call. Only `getTracks` builds a new list.
      getAudioTracks: () => sound,
      getVideoTracks: () => picture,
      getTracks: () => [...sound, ...picture],
      addTrack: (track: Track) => picture.push(track),
      removeTrack: (track: Track) => picture.splice(picture.indexOf(track), 1),
    }
  },
  async captureCamera() {
    await new Promise(done => setTimeout(done, 10))
    return new Track('video')
  },
}))
vi.mock('@/platform/audio', () => ({setAudioMode: async () => {}}))
vi.mock('@/platform/call-audio', () => ({
  forceLoudspeaker() {},
  freeLoudspeaker() {},
  onAudioDeviceChanged: () => () => {},
  readAudioRoute: async () => ({devices: [], selected: 'SPEAKER_PHONE'}),
  stopProximitySensor() {},
  turnOnLoudspeaker() {},
  startCallAudio: () => Object.assign(phone, {callAudio: true}),
  stopCallAudio: () => Object.assign(phone, {callAudio: false}),
}))
vi.mock('@/lib/live/streaming/MediasoupClient', () => ({
  MediasoupClient: class {
    constructor() {
      phone.open.add(this)
    }
    isResting = false
    /**
     * The engine compares this flag with whether it is away before it calls `rest`, so the fake
     * has to keep it. Tracks have no such key, which is how the pocket test tells the two apart in
     * `phone.open`.
     */
    rest = (isResting: boolean) => Object.assign(this, {isResting})
    setQuiet = phone.quiets
    loadDevice = async () => {}
    /**
     * Both ways of sending share one mock. A rejection queued before `start()` therefore hits the
     * whole stream, and one queued after it hits the single track of `openCamera()`.
     */
    produceStream = phone.produces
    produce = phone.produces
    renegotiateTransports = phone.renegotiates
    stopProducing = () => {}
    /**
     * One taken stream is enough for the engine to stop looking; an empty list would cost a viewer
     * three pauses of 2 s.
     */
    consumeAll = async () => [{}]
    getRemoteStreams = () => []
    setOnRemoteStreamsChanged() {}
    setOnTransportLost() {}
    close = () => phone.open.delete(this)
  },
}))

// The document's own events mean nothing to Node's sockets.
vi.stubGlobal(
  'WebSocket',
  class extends WebSocket {
    constructor(url: string) {
      super(url)
      // Node throws an 'error' event that has no listener, and a line that is cut on purpose would
      // then bring the test run down.
      this.on('error', () => {})
    }
  },
)
i18n.loadAndActivate({locale: 'en', messages: {}})
/**
 * Port 0 lets the system choose a free one. Static imports would be evaluated before the settings
 * are assigned, hence the dynamic ones that follow.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {resetAccountData} = await import('@/base/account-scope')
const {AUDIO_OWNER_LIBRARY, registerAudioOwner, requestAudioFocus} = await import(
  '@/state/audio-focus'
)
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createScheduledStream, getUpcomingSchedules} = await import(
  '@/lib/live/api/streaming/schedule'
)
const {SignalingClient} = await import('@/lib/live/streaming/SignalingClient')
const {preview} = await import('@/platform/preview')
const {shareSheetOpens, whileUnderSheet} = await import('@/state/under-sheet')
const {currentAccount} = await import('@/state/session/current-account')
const {resumeHosting, startHosting} = await import('@/state/talks/ActiveSpace')
const {ledTalk} = await import('@/state/talks/led')
const {activeSpace} = await import('@/state/talks/space')
const {activeLive, isOnAir} = await import('../active')
const {tellLiveStatus} = await import('../status')
const {live, quitLive} = await import('./own')
const {LiveEngine} = await import('./engine')

const {amina, youssef} = sandbox.accounts
const engines: InstanceType<typeof LiveEngine>[] = []

/**
 * Signs the account in and builds a fresh engine for it. Called twice for the host, it gives two
 * engines of one account, as after a restart of the app: the second knows nothing of the first but
 * what was stored or what the server tells. `status` collects what the network is told, true for
 * live and false for over.
 */
function sits(role: 'host' | 'viewer', {did} = role === 'host' ? amina : youssef) {
  getMirvakApiClient().setAuth(did, backendToken(did))
  currentAccount.set({did} as never)
  const status: boolean[] = []
  const setLiveStatus = async (isOn: boolean) => status.push(isOn)
  // The setter filled in last is the one that is told, so after a second `sits()` the news of
  // either engine lands in the newer list.
  tellLiveStatus.fill(setLiveStatus)
  const engine = new LiveEngine()
  engines.push(engine)
  const until = (phase: string) =>
    expect.poll(() => engine.store.get().phase, {timeout: 5000}).toBe(phase)
  return {engine, status, until, now: () => engine.store.get()}
}

/**
 * The server's view of the live, which can lag behind the engine's own phase.
 */
const ofAmina = () => sandbox.shows.activeOf(amina.did)
const VIDEO = {title: 'Bread', media: 'video'} as const

beforeEach(() => {
  // Call counts start at zero for each test, while the default behaviour of the mocks stays.
  vi.clearAllMocks()
  phone.isRefused = false
})
afterEach(async () => {
  preview.appState.set('active')
  // Faults go first, or the ends sent below could fail on one that a test had left unused.
  sandbox.faults.clear()
  // `splice(0)` empties the list while handing it over, so the next test doesn't end these engines
  // again. `end()` stops a live on air, and `leave()` brings the engine back to idle.
  for (const engine of engines.splice(0)) {
    await engine.end()
    engine.leave()
  }
  for (const show of sandbox.shows.running()) if (!show.isTaped) sandbox.shows.end(show)
  // `end()` resolves before the server has heard of it, so the next test has to wait here until
  // the host has no live.
  await expect.poll(ofAmina).toBeUndefined()
})
afterAll(() => sandbox.close())

test('leaving at any step of the start leaves nothing on air', async () => {
  // Waits of 0, 25, 50 and so on up to 325 ms. With two requests slowed by 60 ms each, they fall
  // before, within and after the making of the stream.
  const steps = Array.from({length: 14}, (_, step) => step * 25)
  const reached = new Set<boolean>()
  for (const wait of steps) {
    sandbox.faults.next('/api/v1/streams*', {delayMs: 60, times: 2})
    const {engine, status} = sits('host')
    const starting = engine.start(VIDEO)
    await new Promise(done => setTimeout(done, wait))
    reached.add(!!ofAmina())
    await engine.end()
    expect(phone.callAudio).toBe(false)
    // The interrupted start has to settle by itself, without throwing and without turning 'ended'
    // into an error. A microphone that opened after the end must have been stopped by then, too.
    await starting
    expect(phone.open.size).toBe(0)
    await expect.poll(ofAmina, {timeout: 5000}).toBeUndefined()
    expect(engine.store.get().phase).toBe('ended')
    // What was begun is taken back, in this order.
    expect(status).toEqual(status.length ? [true, false] : [])
    sandbox.faults.clear()
  }
  // Both false and true were seen, so the waits really covered moments before and after the server
  // had the live. Without this the loop could pass while testing only one side.
  expect(reached.size).toBe(2)
})

test('an old live makes way for the new one', async () => {
  const first = sits('host')
  await first.engine.start(VIDEO)
  const old = ofAmina()!
  // This engine's store knows of no live on air, so its start doesn't try to resume but creates a
  // stream, and the running one of the same account has to end for it.
  const second = sits('host')
  await second.engine.start({...VIDEO, title: 'Soup'})
  expect(second.now()).toMatchObject({phase: 'live', title: 'Soup', hostDid: amina.did})
  expect(old.status).toBe('ended')
  expect(ofAmina()?.title).toBe('Soup')
})

test('a camera that opens late stays off where the next game has begun meanwhile', async () => {
  const {engine} = sits('host')
  await engine.start({...VIDEO, media: 'audio'})
  const opening = engine.openCamera()
  // `openCamera()` has run up to its wait for the camera when this cancels the wish for a picture.
  // The track that arrives 10 ms later is stopped instead of added.
  engine.closeCamera()
  await opening
  const open = [...phone.open].filter(one => one instanceof Track).map(({kind}) => kind)
  expect(open).toEqual(['audio'])
})

test('a picture that does not go out is taken back, and can be opened again', async () => {
  const {engine, now} = sits('host')
  await engine.start({...VIDEO, media: 'audio'})
  // Queued after the start, so that it hits the picture alone. The engine must remove the track
  // again: while one is left in the local stream, a second `openCamera()` returns without doing
  // anything.
  phone.produces.mockRejectedValueOnce(new Error('Disconnected'))
  await expect(engine.openCamera()).rejects.toThrow('Disconnected')
  expect(now().media).toBe('audio')
  await engine.openCamera()
  expect(now().media).toBe('video')
})

test('without the camera there is no stream, and what fails later takes its stream along', async () => {
  phone.isRefused = true
  // Forgets the requests of earlier tests, which would be counted below. The camera is asked for
  // before the stream is created, so a refusal must leave no POST behind.
  sandbox.requests.length = 0
  const {engine, now} = sits('host')
  await engine.start(VIDEO)
  expect(now()).toMatchObject({phase: 'error', error: 'Permission denied.'})
  expect(
    sandbox.requests.some(({method, path}) => method === 'POST' && path.endsWith('/streams')),
  ).toBe(false)

  phone.isRefused = false
  // Now the stream exists when sending fails. It was not yet on air, so the end of the run deletes
  // it.
  phone.produces.mockRejectedValueOnce(new Error('No way'))
  await engine.start(VIDEO)
  expect(now()).toMatchObject({phase: 'error', error: 'No way'})
  expect(phone.open.size).toBe(0)
  await expect.poll(ofAmina).toBeUndefined()
})

test('the end is told again when it fails, and once', async () => {
  const {engine, status} = sits('host')
  await engine.start(VIDEO)
  expect(preview.talkNotice).toMatchObject({title: 'Bread', hasMicrophone: true})
  sandbox.faults.next('/api/v1/streams/*/stop', {status: 500})
  // `end()` runs through without waiting, so the first call has cleared what is on air before the
  // second begins. Only the first tells the server, and only one false reaches `status`.
  await Promise.all([engine.end(), engine.end()])
  expect(preview.talkNotice).toBeUndefined()
  // The first stop was answered with 500, so the server still has the live although the engine is
  // done with it. The poll below sees the repeated stop get through.
  expect(ofAmina()).toBeDefined()
  // Were the app closed now, its next start would know.
  expect(ledTalk()?.isOver).toBe(true)
  await expect.poll(ofAmina, {timeout: 5000}).toBeUndefined()
  expect(status).toEqual([true, false])
})

test('a planned live is announced until it has been, and no longer', async () => {
  const {engine} = sits('host')
  const startsAt = new Date(Date.now() + 60_000).toISOString()
  await createScheduledStream({title: 'Bread', startsAt})
  const find = async () => (await getUpcomingSchedules({hostDid: amina.did})).schedules[0]
  const wish = {...VIDEO, planId: (await find()).id}
  // A start that is refused was never on air, so ending it must leave the plan alone. Only the end
  // of a live that was on air takes the plan away.
  phone.isRefused = true
  await engine.start(wish)
  await engine.end()
  phone.isRefused = false
  await engine.start(wish)
  expect(await find()).toBeDefined()

  // The app is closed, and goes on with it after its next start.
  engine.leave()
  // The new engine wasn't given the plan's id. It finds it in what was remembered on the phone,
  // provided that the stored live is the one that the server reports as running.
  const {engine: later} = sits('host')
  await later.resume()
  expect(await find()).toBeDefined()
  await later.end()
  await expect.poll(find).toBeUndefined()
})

test('whoever leaves the account while live tells it at once, and everybody', async () => {
  const {status} = sits('host')
  await live.start(VIDEO)
  // The account changes before the live is ended. The stop still has to be sent as the host, which
  // works because the engine took that account's client when the run began.
  currentAccount.set(youssef as never)
  resetAccountData()
  // No wait comes before these three: on the phone everything is settled within the reset. Only
  // the server is polled.
  expect(ledTalk()).toBeUndefined()
  expect(status).toEqual([true, false])
  expect(activeLive.get().phase).toBe('idle')
  await expect.poll(ofAmina, {timeout: 5000}).toBeUndefined()
})

test('a live that failed goes on with those who watch it, or ends with its room', async () => {
  const {engine, now, until} = sits('host')
  await engine.start(VIDEO)
  const show = ofAmina()!
  const {nth} = now()
  engine.setMuted(true)
  // The cut line is opened anew, but sending on it fails, which ends the run in 'error'. The
  // stream stays on air in the store, and that makes the next `start()` try to resume it.
  phone.renegotiates.mockRejectedValueOnce(new Error('Nothing comes'))
  sandbox.shows.lines.cut(amina.did)
  await until('error')
  // Still in the tunnel.
  sandbox.faults.next('/api/v1/streams/active', {drop: true})
  await engine.start(VIDEO)
  // An attempt that couldn't reach the server must not create a second live, as the first may
  // still have its viewers.
  expect(now().phase).toBe('error')
  await engine.start(VIDEO)
  expect(now()).toMatchObject({phase: 'live', streamId: show.id, muted: true, nth})
  expect(now().local!.getAudioTracks()).toMatchObject([{enabled: false}])

  phone.renegotiates.mockRejectedValueOnce(new Error('Nothing comes'))
  sandbox.shows.lines.cut(amina.did)
  await until('error')
  // Ending works from 'error' as well, since the engine still knows which stream is on air.
  await engine.end()
  await expect.poll(() => show.status).toBe('ended')
})

test('whoever is muted stays so in the live that takes the place of one that ended meanwhile', async () => {
  const {engine, now, until} = sits('host')
  await engine.start(VIDEO)
  const show = ofAmina()!
  engine.setMuted(true)
  phone.renegotiates.mockRejectedValueOnce(new Error('Nothing comes'))
  sandbox.shows.lines.cut(amina.did)
  await until('error')
  // Changed on the server alone, without word to the engine. The next start tries to resume, finds
  // nothing running and creates a new stream, yet keeps the wish to be silent because a live was
  // on air until then.
  show.status = 'ended'
  await engine.start(VIDEO)
  expect(now()).toMatchObject({phase: 'live', muted: true})
  expect(now().streamId).not.toBe(show.id)
  await engine.end()
  const {nth} = now()
  await engine.start(VIDEO)
  // After a proper end nothing is on air, so a start resets the wish to be heard.
  expect(now().muted).toBe(false)
  // Its room is another one, too.
  expect(now().nth).toBeGreaterThan(nth)
})

test('the room hears nothing of a call, and its host again after it', async () => {
  const {engine, now, until} = sits('host')
  await engine.start(VIDEO)
  // What the store shows, then whether the track lets sound through. The two must be opposites:
  // `[true, false]` is silent, `[false, true]` is heard.
  const heard = () => [now().muted, now().local!.getAudioTracks()[0]!.enabled]
  const call = () => {
    const handBack = takeMicrophone()
    const during = heard()
    // The call begins its own, wherever it is to be heard.
    expect(phone.callAudio).toBe(false)
    handBack()
    expect(phone.callAudio).toBe(true)
    return during
  }
  expect([call(), heard()]).toEqual([
    [true, false],
    [false, true],
  ])
  engine.setMuted(true)
  // The call silences the microphone without touching the host's own wish, so giving it back must
  // not undo a mute that the host chose.
  call()
  expect(heard()).toEqual([true, false])
  engine.setMuted(false)

  // It had begun before the live, and ends before the live that failed is picked up again.
  await engine.end()
  const handBack = takeMicrophone()
  await engine.start(VIDEO)
  expect([...heard(), phone.callAudio]).toEqual([true, false, false])
  // Set by hand in place of the call's own audio. The live that fails next must not switch it off,
  // since it belongs to the call.
  phone.callAudio = true
  phone.renegotiates.mockRejectedValueOnce(new Error('Nothing comes'))
  sandbox.shows.lines.cut(amina.did)
  await until('error')
  expect(phone.callAudio).toBe(true)
  phone.callAudio = false
  handBack()
  await engine.start(VIDEO)
  expect(heard()).toEqual([false, true])
})

test('a host who was cut off sends again what they sent', async () => {
  const {engine, now} = sits('host')
  await engine.start(VIDEO)
  const {local} = now()
  sandbox.shows.lines.cut(amina.did)
  // Waiting for true first matters: the flag is false until the cut is noticed, and the next poll
  // would pass too early.
  await expect.poll(() => now().isReconnecting).toBe(true)
  await expect.poll(() => now().isReconnecting, {timeout: 5000}).toBe(false)
  expect(phone.renegotiates).toHaveBeenCalledWith(local)
})

test('what fails on a line that has died is tried again on the next', async () => {
  const {engine, now} = sits('host')
  await engine.start(VIDEO)
  phone.renegotiates.mockRejectedValueOnce(new Error('Timeout'))
  // The failure is the same one that ends in 'error' elsewhere. Here the line is said not to stand
  // any more, so the live waits for another line.
  const stands = vi.spyOn(SignalingClient.prototype, 'stands').mockResolvedValueOnce(false)
  sandbox.shows.lines.cut(amina.did)
  // The second cut may come only once the first failure has been dealt with, or both would fall
  // together.
  await expect.poll(() => stands.mock.calls.length, {timeout: 5000}).toBe(1)
  sandbox.shows.lines.cut(amina.did)
  await expect.poll(() => phone.renegotiates.mock.calls.length, {timeout: 5000}).toBe(2)
  await expect.poll(now).toMatchObject({phase: 'live', isReconnecting: false})
})

test('only a live of one’s own that runs is picked up', async () => {
  const {engine, now} = sits('host')
  expect(await engine.resume()).toBe(false)
  expect(now().phase).toBe('idle')
  const first = sits('host')
  await first.engine.start({...VIDEO, media: 'audio'})
  expect(first.status).toEqual([true])
  const onAir: string[] = []
  const stop = engine.store.subscribe(state => isOnAir(state) && onAir.push(state.phase))
  expect(await engine.resume()).toBe(true)
  // The live counts as on air as soon as the server's answer names it, before microphone and room
  // are ready again.
  stop()
  // Others see it all the while: its host is asked before it ends.
  expect(onAir[0]).toBe('starting')
  // The second true comes from the engine that resumed: its setter was replaced when `first` sat
  // down.
  expect(first.status).toEqual([true, true])
  expect(now()).toMatchObject({phase: 'live', media: 'audio', title: 'Bread'})
  expect(now().local?.getVideoTracks()).toEqual([])
})

test('a host who was silent is silent when they continue with their live after a restart', async () => {
  const before = sits('host')
  await before.engine.start(VIDEO)
  before.engine.setMuted(true)
  // `leave()` frees the phone but sends no stop, which resembles an app that was closed. The mute
  // had been stored with the stream's id, and the next engine reads it from there.
  before.engine.leave()
  const {engine, now} = sits('host')
  expect(await engine.resume()).toBe(true)
  expect(now().muted).toBe(true)
  expect(now().local!.getAudioTracks()).toMatchObject([{enabled: false}])
})

test('a host who was silent is silent when the app goes on with their talk', async () => {
  // Only the account matters here. The talk runs on the app-wide `live`, which the hook after each
  // test doesn't know, so the test has to quit it itself.
  sits('host')
  await startHosting({title: 'Tea'})
  live.setMuted(true)
  // What is left of it after a restart.
  live.leave()
  await resumeHosting()
  expect(activeSpace.get()).toMatchObject({connectionState: 'hosting', isMuted: true})

  // The next one begins before the server has heard of the end.
  quitLive()
  await startHosting({title: 'More tea'})
  expect(activeSpace.get()).toMatchObject({connectionState: 'hosting', isMuted: false})
  quitLive()
})

test('a viewer is in the room of the stream, whichever a link names, and out of it', async () => {
  const show = sandbox.shows.get('stream-khadija')
  const {engine, now, until} = sits('viewer')
  // The room named here is wrong on purpose: the one that the server gives for the stream comes
  // first, and the caller's is used only where the server names none.
  await engine.watch({streamId: show.id, roomId: 'another'})
  expect(now()).toMatchObject({phase: 'live', roomId: show.roomId, hostDid: show.broadcasterDid})
  expect(show.viewers.has(youssef.did)).toBe(true)
  await engine.openMic()
  expect(now()).toMatchObject({onMic: true, muted: false})
  expect(phone.callAudio).toBe(true)
  engine.leave()
  await until('idle')
  expect(phone.callAudio).toBe(false)
  expect(phone.open.size).toBe(0)
  await expect.poll(() => show.viewers.has(youssef.did)).toBe(false)
})

test('whoever is let speak in a talk hears it in place of the book that was read aloud', async () => {
  const {engine} = sits('viewer')
  await engine.watch({streamId: 'stream-hugo', kind: 'space'})
  const pause = vi.fn()
  const letGo = registerAudioOwner(AUDIO_OWNER_LIBRARY, pause)
  // The talk falls quiet while another owner holds the sound and the viewer sends none. Opening
  // the microphone claims the sound for the talk, which pauses the book.
  requestAudioFocus(AUDIO_OWNER_LIBRARY)
  expect(phone.quiets).toHaveBeenLastCalledWith(true)
  await engine.openMic()
  expect(pause).toHaveBeenCalledOnce()
  expect(phone.quiets).toHaveBeenLastCalledWith(false)
  letGo()
})

test('whoever leaves by a press is heard no longer, and out of it though no frame comes any more', async () => {
  const show = sandbox.shows.get('stream-khadija')
  const {engine, now} = sits('viewer')
  await engine.watch({streamId: show.id})
  await engine.openMic()
  const [sound] = now().local!.getAudioTracks()
  // The frame that is asked for doesn't come. The microphone is closed directly and must be off at
  // once; the rest is let go when the app moves to the background.
  vi.spyOn(globalThis, 'requestAnimationFrame').mockReturnValueOnce(0)
  engine.leaveBehind()
  expect([phone.open.has(sound!), now().phase]).toEqual([false, 'idle'])
  preview.appState.set('background')
  await expect.poll(() => phone.open.size).toBe(0)
  expect(phone.callAudio).toBe(false)
  await expect.poll(() => show.viewers.has(youssef.did)).toBe(false)
})

test('whoever begins to talk along while in a call is not heard for a moment', async () => {
  const {engine, now} = sits('viewer')
  await engine.watch({streamId: 'stream-khadija'})
  const handBack = takeMicrophone()
  const sent: boolean[] = []
  // Notes whether the track was enabled at the moment of sending. The call then ends while
  // `openMic()` is still waiting, and that change must not be lost: afterwards the viewer is
  // heard.
  phone.produces.mockImplementationOnce(async local => {
    for (const {enabled} of (local as MediaStream).getAudioTracks()) sent.push(enabled)
    // It ends before the room has answered.
    handBack()
  })
  await engine.openMic()
  expect(sent).toEqual([false])
  expect([now().muted, phone.callAudio]).toEqual([false, true])
})

test('in a pocket a live rests, but for who pays, shares or talks along', async () => {
  const {engine} = sits('viewer')
  await engine.watch({streamId: 'stream-khadija'})
  const rests = () => [...phone.open].some(one => 'isResting' in one && one.isResting)
  const leave = async () => {
    preview.appState.set('background')
    const didRest = rests()
    preview.appState.set('active')
    expect(rests()).toBe(false)
    return didRest
  }
  sandbox.requests.length = 0
  expect(await leave()).toBe(true)
  // Exactly one heartbeat: going away makes the client rest and sends none, coming back wakes it
  // and sends one straight away.
  await expect.poll(() => sandbox.requests.map(({path}) => path)).toHaveLength(1)
  expect(sandbox.requests[0]!.path).toMatch(/heartbeat$/)

  expect(await whileUnderSheet(leave)).toBe(false)
  await engine.openMic()
  expect(preview.talkNotice).toMatchObject({hasMicrophone: true})
  expect(await leave()).toBe(false)
  preview.appState.set('background')
  // The microphone closes while the app is already in the background. No further change of state
  // would come, so closing it must itself put the client to rest.
  engine.closeMic()
  expect(preview.talkNotice).toBeUndefined()
  expect(rests()).toBe(true)
  preview.appState.set('active')
  shareSheetOpens()
  expect(await leave()).toBe(false)
})

// Both are found out from the stream's record before joining, so the server must not have counted
// a viewer. The second is watched without naming its kind, and therefore points elsewhere.
test.each([
  ['over', 'stream-tarik', {phase: 'ended'}],
  ['a talk', 'stream-hugo', {phase: 'idle', elsewhere: {what: 'space'}}],
])('a live that is %s is not joined', async (_, streamId, state) => {
  const {engine, now} = sits('viewer')
  await engine.watch({streamId})
  expect(now()).toMatchObject(state)
  expect(sandbox.requests.some(({path}) => path.endsWith(`${streamId}/join`))).toBe(false)
})

test('a viewer who leaves while the line is being opened stays out', async () => {
  const show = sandbox.shows.get('stream-salma')
  const {engine, now} = sits('viewer')
  sandbox.shows.lines.nextAuth = 'silence'
  const watching = engine.watch({streamId: show.id})
  // Being counted as a viewer shows that the join is done and only the silent line is still
  // awaited. Leaving must release that wait, or `watching` would hang.
  await expect.poll(() => show.viewers.has(youssef.did)).toBe(true)
  engine.leave()
  await watching
  expect(now()).toMatchObject({phase: 'idle', remote: []})
  expect(phone.open.size).toBe(0)
  await expect.poll(() => show.viewers.has(youssef.did)).toBe(false)
})

test('a refused line is told as such', async () => {
  const {engine, now} = sits('viewer')
  sandbox.shows.lines.nextAuth = 'refuse'
  await engine.watch({streamId: 'stream-salma'})
  expect(now()).toMatchObject({phase: 'error', error: 'Signalling refused'})
})

test('what was said last in the room is heard by who comes late, and silence, too', async () => {
  const {engine} = sits('host')
  await engine.start({...VIDEO, media: 'audio'})
  const sound = {id: 's', title: 'Gnawa', url: 'https://sounds.example/s.mp3'}
  engine.words.sendSound({sound, startedAt: 5})
  const heard = vi.fn()
  const stop = engine.words.onSound(heard)
  await expect.poll(() => heard.mock.lastCall?.[0]).toEqual({sound, startedAt: 5})
  stop()
  const late = vi.fn()
  engine.words.onSound(late)
  // Checked without a poll: whoever subscribes is told the last sound immediately.
  expect(late).toHaveBeenCalledWith({sound, startedAt: 5})
  engine.words.sendSound({sound: null, startedAt: 9})
  await expect.poll(() => late.mock.lastCall?.[0]).toMatchObject({sound: null})
})
