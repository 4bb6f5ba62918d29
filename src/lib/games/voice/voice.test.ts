/*
 * Pins down the parts that voice chat leans on: reading messages from other phones, scrubbing
 * addresses out of errors, caching ice servers, choosing who connects to whom, and reading
 * connection statistics. Most tests run a table of inputs against plain functions, so a new case
 * is usually one more row. The ice cache is the exception: it keeps state between calls, and its
 * test walks one clock forward, so the order of those steps matters.
 */
import {expect, test, vi} from 'vitest'
import {scrubError} from '@/lib/errors/scrub'
import {ICE_FRESH_MS, makeIceCache, STUN_ONLY} from './ice'
import {meshOf} from './mesh/who'
import {captureProgress, captureRan, selectedPair} from './stats'
import {readWire} from './wire'

/**
 * With `sdpMLineIndex` null, only `sdpMid` ties this candidate to a media line. One of the two is
 * enough for `readCandidate`; with both null it drops the candidate.
 */
const way = {candidate: 'way', sdpMid: '0', sdpMLineIndex: null}

// Each row holds what was sent and what `readWire` makes of it, `undefined` meaning dropped. A bad
// `sid` or `rev` costs only that field, while a bad `sdp` costs the whole message. A restart
// without a `sid` is dropped too.
test.each([
  [{k: 'hello', sdp: 'more'}, {k: 'hello'}],
  [{k: 'offer', sdp: ''}, undefined],
  [{k: 'offer', sdp: 'x'.repeat(24_577)}, undefined],
  [
    {k: 'answer', sdp: 'x', sid: 's', rev: 0},
    {k: 'answer', sdp: 'x', sid: 's', rev: 0},
  ],
  [
    {k: 'offer', sdp: 'x', sid: 's'.repeat(65), rev: 1.5},
    {k: 'offer', sdp: 'x'},
  ],
  [
    {k: 'offer', sdp: 'x', sid: '', rev: -1},
    {k: 'offer', sdp: 'x'},
  ],
  [
    {k: 'ice', candidate: {...way, more: 1}},
    {k: 'ice', cands: [way]},
  ],
  [
    {k: 'ice', cands: [{candidate: 'nowhere'}, null, way], sid: 's'},
    {k: 'ice', cands: [way], sid: 's'},
  ],
  [{k: 'ice', cands: [{...way, candidate: 'x'.repeat(1025)}]}, undefined],
  [
    {k: 'ice', cands: Array(45).fill(way)},
    {k: 'ice', cands: Array(40).fill(way)},
  ],
  [{k: 'restart'}, undefined],
  [
    {k: 'restart', sid: 's'},
    {k: 'restart', sid: 's'},
  ],
  [{k: 'shout'}, undefined],
  [null, undefined],
  ['hello', undefined],
])('what another phone sends is read or dropped (%#)', (sent, read) => {
  // `toEqual` passes over keys whose value is undefined, so `{k, sdp, sid: undefined, rev:
  // undefined}` matches a row that names only `k` and `sdp`.
  expect(readWire(sent)).toEqual(read)
})

// The limit itself still passes; the table above shows that one character more, 24,577, is
// dropped.
test('the longest description is read', () => {
  expect(readWire({k: 'offer', sdp: 'x'.repeat(24_576)})).toBeDefined()
})

test('no error tells where somebody’s phone is', () => {
  // Raw text stands on the left, the scrubbed text on the right. A candidate swallows the rest of
  // its line but stops at a closing quote, so JSON around it survives. A time such as 12:34:56 is
  // also taken for an address, while the three-part 1.2.3 is left alone.
  const cases = {
    'bad line a=candidate:1 1 udp 2113 10.0.0.7 5000 typ host\r\nnext':
      'bad line [candidate]\r\nnext',
    '{"c":"CANDIDATE:1 udp 10.0.0.7"} refused': '{"c":"[candidate]"} refused',
    'no way to 192.168.1.20:3478': 'no way to [ip]:3478',
    'from fe80::1c2b:3aff or 2001:db8:0:1:1:1:1:1, at ::1': 'from [ip] or [ip], at [ip]',
    'host 3f2a9c1e-77aa-4b1c-9d2e-0011aabbccdd.local': 'host [host]',
    'at 12:34:56': 'at [ip]',
    'InvalidStateError: wrong state: stable, version 1.2.3':
      'InvalidStateError: wrong state: stable, version 1.2.3',
  }
  for (const [text, scrubbed] of Object.entries(cases)) expect(scrubError(text)).toBe(scrubbed)
})

test('ice servers are asked for once, kept while they are good, and used while they last', async () => {
  // The cache reads this variable through `now`, so adding to it is all it takes to let time pass.
  let time = 1_000_000
  const warn = vi.fn()
  const server = {urls: 'turn:relay.test', credential: 'secret'}
  // Two of the three entries are malformed and must be left out of what callers get. `ttl` counts
  // seconds, whereas the clock counts milliseconds.
  const answer = (ttl: number) => ({
    success: true,
    data: {iceServers: [server, {urls: 5}, null], ttl},
  })
  const request = vi.fn(async (): Promise<object> => answer(86_400))
  const iceServers = makeIceCache(request, {now: () => time, warn})

  // The second call comes while the first is still waiting, and both must share one request.
  const [first, second] = await Promise.all([iceServers(), iceServers()])
  expect(first).toEqual([server])
  expect(request).toHaveBeenCalledTimes(1)
  // Whoever opens a connection changes what it got.
  delete (first as {urls?: string}[])[0]!.urls
  expect(second).toEqual([server])
  time += ICE_FRESH_MS - 1
  expect(await iceServers()).toEqual([server])
  expect(request).toHaveBeenCalledTimes(1)

  // Exactly `ICE_FRESH_MS` after the answer the cache asks again. That request fails, yet the old
  // servers are still handed out because their life isn't over.
  time += 1
  request.mockRejectedValue(new Error('no route to 10.1.2.3'))
  expect(await iceServers()).toEqual([server])
  expect(request).toHaveBeenCalledTimes(2)
  expect(warn.mock.lastCall![1]).toEqual({error: 'no route to [ip]'})
  // This brings the time since the answer to 86,340,000 ms, a minute short of the 86,400 seconds
  // promised. From here on the old servers no longer count.
  time += 86_340_000 - ICE_FRESH_MS
  expect(await iceServers()).toEqual(STUN_ONLY)

  // A short life is stretched to a minute.
  request.mockResolvedValue(answer(30))
  await iceServers()
  // This reply carries good servers but says `success: false`. It must not renew anything, or the
  // last step would get the relay in place of `STUN_ONLY`.
  request.mockResolvedValue({...answer(30), success: false})
  time += 59_999
  expect(await iceServers()).toEqual([server])
  time += 1
  expect(await iceServers()).toEqual(STUN_ONLY)
  expect(JSON.stringify(warn.mock.calls)).not.toContain('secret')
})

test('eight people at most share their voices, and only those who may talk', () => {
  const many = Array.from({length: 9}, (_, at) => `p${at}`)
  // Each row gives the own name, those who asked, those who may talk, and the expected mesh.
  // Oneself and duplicates fall out, and seven others are the most. `p8` stands ninth in the list
  // and gets nobody. An empty second list leaves all other talkers in.
  const cases = [
    ['me', ['a', 'me', 'b', 'a'], undefined, ['a', 'b']],
    ['me', many, undefined, many.slice(0, 7)],
    ['p8', many, undefined, []],
    ['me', ['a', 'b'], ['c', 'b', 'me', 'b'], ['b']],
    ['me', [], ['c', 'me'], ['c']],
    ['me', ['a'], ['a'], []],
    ['p8', many, many, []],
  ] as const
  for (const [me, asked, talkers, mesh] of cases) expect(meshOf(me, asked, talkers)).toEqual(mesh)
})

test('statistics tell how two phones found each other, and whether the microphone gives sound', () => {
  // `P1` looks chosen, being nominated and succeeded, but the transport names `P2`, and that one
  // must win. The video source is there to be ignored.
  const report = new Map(
    [
      {id: 'T', type: 'transport', selectedCandidatePairId: 'P2'},
      {id: 'P1', type: 'candidate-pair', nominated: true, state: 'succeeded'},
      {id: 'P2', type: 'candidate-pair', localCandidateId: 'L', remoteCandidateId: 'R'},
      {id: 'L', type: 'local-candidate', candidateType: 'host', protocol: 'udp'},
      {id: 'R', type: 'remote-candidate', candidateType: 'relay'},
      {id: 'M', type: 'media-source', kind: 'audio', totalSamplesDuration: 2},
      {id: 'V', type: 'media-source', kind: 'video', totalSamplesDuration: 9},
      {id: 'O', type: 'outbound-rtp', mediaType: 'audio', packetsSent: 7},
    ].map(entry => [entry.id, entry]),
  )
  expect(selectedPair(report)).toEqual({local: 'host', remote: 'relay', protocol: 'udp'})
  expect(captureProgress(report)).toEqual({samples: 2, packets: 7})
  // The packet count rose from 0 to 90, but the sample duration stood still at 2, so the
  // microphone gave nothing.
  expect(captureRan({samples: 2, packets: 0}, {samples: 2, packets: 90})).toBe(false)
  expect(captureRan({packets: 0}, {samples: 1, packets: 5})).toBe(true)
  // The two readings have no measure in common, so the answer is unknown and not false.
  expect(captureRan({samples: 1}, {packets: 5})).toBe(undefined)
})
