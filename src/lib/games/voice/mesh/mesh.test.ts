/*
 * Runs whole meshes against each other, or one mesh against hand-written messages, over a pretend
 * table and pretend connections. Fake time drives every timeout, so a test acts, waits some
 * milliseconds and then looks at what was sent, which connections are open and what the snapshot
 * says. Reading the sent messages with `told` also empties the record; many tests call it once
 * just to forget the opening messages. The list of connections is shared by all tests and has to
 * be emptied before each.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {VoiceWire} from '../wire'
import {HandPeer, HandTable} from './testing'

const A = 'did:web:a'
const B = 'did:web:b'
const C = 'did:web:c'
/**
 * A new object each time: `setMic` ignores the track it already has, and the tests compare tracks
 * by identity.
 */
const newMic = () => ({kind: 'audio'}) as MediaStreamTrack

let table: HandTable
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
/**
 * Closed connections stay in `HandPeer.all`, so they are left out here; the rest keep the order in
 * which they were made.
 */
const peers = () => HandPeer.all.filter(({connectionState}) => connectionState !== 'closed')
const offer = (sid: string | undefined, rev?: number): VoiceWire => ({
  k: 'offer',
  sdp: 'x',
  sid,
  rev,
})

beforeEach(() => {
  vi.useFakeTimers()
  HandPeer.all.length = 0
  table = new HandTable()
})
afterEach(() => {
  vi.useRealTimers()
})

test('two who dial at once get one line, offered by the lower DID', async () => {
  const a = table.join(A, [B])
  const b = table.join(B, [A])
  await wait(100)
  expect(table.told().filter(one => one.includes('offer'))).toEqual([`${A} offer ${B}`])
  // One connection at each end. B's hello must not make A begin a second negotiation beside its
  // own offer.
  expect(peers()).toHaveLength(2)
  expect(a.snapshot()).toEqual({connected: new Set([B]), heard: new Set([B]), talkers: [B]})
  expect(b.snapshot()).toEqual({connected: new Set([A]), heard: new Set([A]), talkers: [A]})
  // Nothing more is said while it stands.
  await wait(60_000)
  expect(table.told()).toEqual([])
})

test('an offer is answered once; a higher one on the same connection, one of a new session on a new one', async () => {
  const b = table.join(B, [A])
  await wait(0)
  table.told()
  const answers = async (data: VoiceWire) => {
    b.take(A, data)
    await wait(0)
    return [table.sent.splice(0).map(one => one.data), peers().map(({id}) => id)]
  }
  // `by` is the number of the connection that answers. It stays 0 when only `rev` rises and
  // becomes 1 with the new session, which shows whether the connection was kept or replaced.
  const answer = (sid: string | undefined, rev: number | undefined, by: number) => {
    return {v: 2, k: 'answer', sdp: `${by} answers x`, ...(sid && {sid, rev})}
  }
  expect(await answers(offer('one', 1))).toEqual([[answer('one', 1, 0)], [0]])
  expect(await answers(offer('one', 1))).toEqual([[], [0]])
  expect(await answers(offer('one', 2))).toEqual([[answer('one', 2, 0)], [0]])
  expect(await answers(offer('two', 1))).toEqual([[answer('two', 1, 1)], [1]])
  // The first version of the app knows no sessions.
  expect(await answers(offer(undefined))).toEqual([[answer(undefined, undefined, 2)], [2]])
})

test('the same offer twice at once is answered once', async () => {
  const b = table.join(B, [A])
  await wait(0)
  table.told()
  b.take(A, offer('one', 1))
  b.take(A, offer('one', 1))
  await wait(0)
  expect(table.told()).toEqual([`${B} answer ${A}`])
})

test('answers that belong to nothing are dropped, and the line waits on', async () => {
  const a = table.join(A, [B])
  await wait(0)
  const {sid} = table.sent[0]!.data as {sid: string}
  const answer = {k: 'answer', sdp: '0 answers 0 offers 1'}
  // One answer has a strange session, the other the right session but revision 0, while the open
  // offer is revision 1. Both parts have to match.
  for (const wrong of [
    {...answer, sid: 'old', rev: 1},
    {...answer, sid, rev: 0},
  ]) {
    a.take(B, wrong)
    await wait(0)
    expect(peers()[0]!.remoteDescription).toBe(null)
  }
  a.take(B, {...answer, sid, rev: 1})
  await wait(0)
  expect(a.snapshot().connected).toEqual(new Set([B]))
  // The same again: nobody waits for it.
  a.take(B, {...answer, sid, rev: 1})
  await wait(0)
  // Two wrong answers and the repeated right one make three.
  expect(table.notes.filter(note => note === 'an answer was dropped')).toHaveLength(3)
})

test('candidates wait for the description, 60 at most, and come after it in order', async () => {
  // A connection is opened with the list of servers, which takes 100 ms here, so all candidates
  // arrive before there is anything to add them to.
  const b = table.join(B, [A], undefined, {
    iceServers: () => new Promise(done => setTimeout(() => done([]), 100)),
  })
  b.take(A, offer('one', 1))
  const names = Array.from({length: 70}, (_, at) => `way ${at}`)
  for (const candidate of names) {
    b.take(A, {k: 'ice', sid: 'one', cands: [{candidate, sdpMid: '0'}]})
  }
  b.take(A, {k: 'ice', sid: 'other', cands: [{candidate: 'strange', sdpMid: '0'}]})
  await wait(200)
  expect(peers()[0]!.added.map(({candidate}) => candidate)).toEqual(names.slice(0, 60))
})

test('own candidates go out together, 40 in a message, and those that wait are joined by later ones', async () => {
  const a = table.join(A, [B])
  await wait(0)
  const [peer] = peers()
  const batch = (from: number, to: number) =>
    peer!.find(...Array.from({length: to - from}, (_, at) => `way ${from + at}`))
  a.setLineUp(false)
  table.told()
  batch(0, 30)
  await wait(200)
  batch(30, 45)
  await wait(200)
  expect(table.told()).toEqual([])
  a.setLineUp(true)
  // The 30 and 15 candidates found while the line was down are 45 in all, sent as 40 and 5.
  const sizes = table.sent.map(({data}) => 'cands' in data && data.cands.length)
  expect(sizes).toEqual([40, 5])
})

test('while the table’s line is down all waits; then little goes out at once, and nothing stale', async () => {
  // These sort after A, so A is the caller on each line and sends offers, not hellos.
  const others = Array.from({length: 7}, (_, at) => `did:web:z${at}`)
  const a = table.join(A, others)
  a.setLineUp(false)
  await wait(0)
  table.told()
  // Long enough for every line to be given up.
  await wait(60_000)
  expect(table.told()).toEqual([])
  for (const peer of peers()) peer.find('way')
  a.setLineUp(true)
  await wait(999)
  const first = table.sent.splice(0)
  expect(first.length).toBeLessThanOrEqual(8)
  await wait(3000)
  const all = [...first, ...table.sent]
  // One offer for each, all of them still good.
  expect(all.map(({to, data}) => `${data.k} ${to}`)).toEqual(others.map(did => `offer ${did}`))
  // Each line was dialled again under a session of its own. An offer kept from before would carry
  // a `sid` that its line no longer has, and `isFresh` refuses it.
  expect(new Set(all.map(({data}) => 'sid' in data && data.sid)).size).toBe(7)
})

test('a clock that is set back holds up nothing', async () => {
  const a = table.join(A, [])
  const others = Array.from({length: 8}, (_, at) => `did:web:z${at}`)
  for (const did of others) a.take(did, {k: 'hello'})
  expect(table.sent).toHaveLength(8)
  // The eight byes just sent now lie an hour in the future. A limit that merely waited for them to
  // grow old would hold back the answer to B for that hour.
  vi.setSystemTime(Date.now() - 3_600_000)
  a.take(B, {k: 'hello'})
  await wait(1000)
  expect(table.sent.at(-1)).toMatchObject({to: B, data: {k: 'bye'}})
})

test('whoever closes says goodbye, and nothing else, at once', async () => {
  const others = Array.from({length: 6}, (_, at) => `did:web:z${at}`)
  // With six others and a budget of 3, the goodbyes exceed what may normally go out at once, yet
  // all of them must leave during `close`.
  const a = table.join(A, others, {budget: 3})
  const heard = vi.fn()
  await wait(0)
  a.subscribe(heard)
  table.told()
  a.close()
  expect(table.told().sort()).toEqual(others.map(did => `${A} bye ${did}`))
  expect(peers()).toEqual([])
  // After `close` these calls have to do nothing: each one first looks whether the lines are still
  // alive.
  a.take('did:web:z1', {k: 'hello'})
  a.setRequested([B])
  a.close()
  await wait(60_000)
  expect(table.told()).toEqual([])
})

test('a hello that was lost is said again, ever more rarely, until there is an offer or a no', async () => {
  table.loses = () => true
  table.join(B, [A])
  await wait(9500)
  // Messages that were lost are listed as well, so both hellos show up although A never got them.
  expect(table.told()).toEqual([`${B} hello ${A}`, `${B} hello ${A}`])
  table.loses = () => false
  const a = table.join(A, [])
  await wait(14_000)
  // She doesn't want to talk: he asks no more than now and then.
  expect(table.told()).toEqual([`${B} hello ${A}`, `${A} bye ${B}`])
  // A is the caller and offers as soon as it wants B. B's line is resting after the bye, but an
  // offer is taken in that phase too, so nobody waits for the next hello.
  a.setRequested([B])
  await wait(100)
  expect(a.snapshot().connected).toEqual(new Set([B]))
})

test('a short gap heals by itself, a longer one by a new way, and what fails again begins anew', async () => {
  const a = table.join(A, [B])
  table.join(B, [A])
  await wait(100)
  table.told()
  const [one, other] = peers()
  one!.become('disconnected')
  expect(a.snapshot().connected.size).toBe(0)
  // Shorter than the grace time: the return to `connected` cancels the watchdog before it looks
  // for a new way.
  await wait(2000)
  one!.become('connected')
  await wait(20_000)
  expect(table.told()).toEqual([])

  // The side that answers asks for it.
  other!.become('failed')
  await wait(100)
  // B may not offer, as its DID is the higher one, so it sends `restart` and A makes the offer, on
  // the connections that both already have.
  expect(table.told()).toEqual([`${B} restart ${A}`, `${A} offer ${B}`, `${B} answer ${A}`])
  expect(peers()).toEqual([one, other])
  expect(a.snapshot().connected.size).toBe(1)

  table.loses = () => true
  // The first failure looks for a new way and sets `restarted`, which `connecting` doesn't clear.
  // The second failure therefore gives the connection up, and the line is dialled anew after a
  // rest.
  for (const state of ['failed', 'connecting', 'failed']) one!.become(state)
  table.loses = () => false
  await wait(2000)
  expect(a.snapshot().connected.size).toBe(1)
  expect(peers()).toHaveLength(2)
  expect(peers()).not.toContain(one)
})

test('a step that is never answered holds up nobody once its connection is gone', async () => {
  const a = table.join(A, [B], undefined, {
    // The new peer is in the list before its length is read, so only the first one is stuck.
    createPeer: () => Object.assign(new HandPeer(), {isStuck: HandPeer.all.length === 1}) as never,
  })
  await wait(100)
  expect(table.told()).toEqual([])
  // Halting resets the line, and that releases the step that hangs. Steps are queued by DID, so
  // without the release those of the new line to B would wait behind it forever.
  a.setHalted(true)
  a.setHalted(false)
  table.join(B, [A])
  await wait(100)
  expect(a.snapshot().connected.size).toBe(1)
})

test('lines are kept with who is wanted; the others are told, and whoever asks unasked, too', async () => {
  const a = table.join(A, [B, C])
  await wait(0)
  table.told()
  a.setTalkers([C, A])
  a.take(B, {k: 'hello'})
  // The first bye goes out because B is no longer among the talkers, the second answers its hello.
  expect(table.told()).toEqual([`${A} bye ${B}`, `${A} bye ${B}`])
  a.setHalted(true)
  expect(table.told()).toEqual([`${A} bye ${C}`])
  expect(a.snapshot().talkers).toEqual([])
  a.take('someone', {k: 'hello'})
  a.take(A, {k: 'hello'})
  // Neither gets a bye: `someone` is not a DID, and A is this phone itself.
  expect(table.told()).toEqual([])
  // Nobody can fill the line for the others.
  for (let times = 0; times < 100; times++) a.take(C, {k: 'hello'})
  await wait(60_000)
  // Each of the 100 hellos asks for a bye, but fewer than ten may go out in a whole minute.
  expect(table.told().length).toBeLessThan(10)
})

test('a voice is turned off at its track, and made louder in steps that can be heard', async () => {
  const setVolume = vi.fn()
  const a = table.join(A, [B], undefined, {setVolume})
  // Set before there is a track: the gain is remembered by DID and applied once the voice arrives.
  a.setGain(B, 0)
  table.join(B, [A])
  await wait(100)
  const {track} = peers()[0]!
  expect(track.enabled).toBe(false)
  expect(a.linesUp()).toMatchObject([{did: B, gain: 0, slotFilled: false}])
  for (const gain of [0.5, 0.503, 0.506]) a.setGain(B, gain)
  // Steps are measured from the gain applied last: 0.503 is only 0.003 away from 0.5 and is
  // skipped, 0.506 is 0.006 away and counts. Gain 0 only disables the track and sets no volume.
  expect(setVolume.mock.calls.map(([, gain]) => gain)).toEqual([0.5, 0.506])
  expect(track.enabled).toBe(true)
})

test('the place of a microphone that is off is held, and opened with it', async () => {
  const a = table.join(A, [B])
  table.join(B, [A])
  await wait(100)
  const {sender} = peers()[0]!
  expect([sender.track, sender.encodings]).toEqual([null, [{active: false}]])
  const mic = newMic()
  a.setMic(mic)
  await wait(0)
  expect([sender.track, sender.encodings]).toEqual([mic, [{active: true}]])
  expect(table.notes).toContain('sending opened with the mic')
  expect(a.linesUp()[0]!.slotFilled).toBe(true)
  // Nobody has to agree on anything anew, neither then nor when it goes off.
  table.told()
  a.setMic(undefined)
  await wait(5000)
  expect(sender.track).toBe(null)
  expect(table.told()).toEqual([])
})

test('a microphone that doesn’t stay on a line is put there once more', async () => {
  const a = table.join(A, [B])
  table.join(B, [A])
  await wait(100)
  const {sender} = peers()[0]!
  // The sender loses the first track it is given, so the mesh has to look whether the microphone
  // stayed.
  sender.loses = 1
  const mic = newMic()
  a.setMic(mic)
  await wait(0)
  expect(sender.track).toBe(mic)
  expect(table.notes).toContain('the mic joined on a retry')
})

test('a microphone that no sound comes from is set up again once, and again when it is switched on anew', async () => {
  const a = table.join(A, [B])
  table.join(B, [A])
  await wait(100)
  const [peer] = peers()
  const {sender} = peer!
  // Kept so that the working method can be put back after the refusal below.
  const {setParameters} = sender
  // The phone refuses to open the sending.
  sender.setParameters = async () => {}
  a.setMic(newMic())
  await wait(0)
  expect(table.notes.at(-1)).toBe('sending not opened')
  sender.setParameters = setParameters
  a.setMic(undefined)
  await wait(0)
  // A duration that stays at 0 means that the microphone has delivered no samples.
  const silent = {type: 'media-source', kind: 'audio', totalSamplesDuration: 0}
  peer!.stats = [silent]
  table.notes.length = 0
  a.setMic(newMic())
  await wait(10_000)
  expect(table.notes).toEqual([
    'the mic joined a line',
    'sending opened with the mic',
    'capture set up again',
    'capture still',
    'capture set up again',
    'capture did not start',
  ])
  a.setMic(undefined)
  await wait(0)
  // `Date.now()` is fake too and moves on with `wait`, so the duration now grows between two
  // looks, as it does with a microphone that delivers sound.
  peer!.getStats = async () => [{...silent, totalSamplesDuration: Date.now() / 1000}]
  a.setMic(newMic())
  await wait(4000)
  expect(table.notes.at(-1)).toBe('capture runs')
})
