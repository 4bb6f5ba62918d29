import {expect, test, vi} from 'vitest'
import type {Direction, RemoteProducer, SignalingClient} from './SignalingClient'

type Told = (...told: unknown[]) => void

/** What the media client would open on a phone: each transport, with what goes over it. */
class Transport {
  readonly handlers = new Map<string, Told>()
  closed = false
  constructor(readonly direction: Direction) {
    transports.push(this)
  }
  on = (name: string, told: Told) => this.handlers.set(name, told)
  fail = () => this.handlers.get('connectionstatechange')!('failed')
  close() {
    this.closed = true
  }
  async produce({track}: {track: {kind: string}}) {
    if (this.closed) throw new Error('closed')
    const producer = {id: `own-${made++}`, kind: track.kind, track, closed: false, close() {}}
    const replaceTrack = async (by: {track: typeof track}) => Object.assign(producer, by)
    return Object.assign(producer, {replaceTrack})
  }
  async consume({id, producerId, kind}: {id: string; producerId: string; kind: string}) {
    if (this.closed) throw new Error('closed')
    const consumer = {id, producerId, kind, track: {kind}, closed: false, pause() {}, resume() {}}
    return Object.assign(consumer, {close: () => Object.assign(consumer, {closed: true})})
  }
}
let made = 0
const transports: Transport[] = []
const open = (direction: Direction) =>
  transports.filter(one => !one.closed && one.direction === direction)

vi.mock('@/platform/webrtc', () => ({
  createMediaDevice: async () => ({
    load: async () => {},
    createSendTransport: () => new Transport('send'),
    createRecvTransport: () => new Transport('recv'),
  }),
  joinTracks: (tracks: {kind: string}[]) => ({tracks}),
  addressOf: ({tracks}: {tracks: {kind: string}[]}) => tracks.map(({kind}) => kind).join('+'),
  forgetStream() {},
}))

const {MediasoupClient} = await import('./MediasoupClient')

const OWN = 'did:plc:amina'
const camera = {kind: 'video'} as MediaStreamTrack
const voice = {kind: 'audio'} as MediaStreamTrack
const local = {
  getAudioTracks: () => [voice],
  getVideoTracks: () => [camera],
} as unknown as MediaStream

async function enter(producers: (RemoteProducer & {kind: string})[] = []) {
  made = 0
  transports.length = 0
  const signaling = {
    getUserDid: () => OWN,
    getRouterCapabilities: async () => ({}),
    createTransport: vi.fn(async () => ({transport: {}, iceServers: []})),
    getProducers: vi.fn(async () => producers),
    consume: vi.fn(async (producerId: string) => ({
      consumerId: `c-${producerId}-${made++}`,
      producerId,
      rtpParameters: {},
      kind: producers.find(one => one.producerId === producerId)!.kind,
    })),
    resumeConsumer: vi.fn(async () => {}),
    stopProducing: vi.fn(async () => {}),
  }
  const client = new MediasoupClient({
    signalingClient: signaling as unknown as SignalingClient,
    roomId: 'room',
  })
  await client.loadDevice()
  const seen = () =>
    Object.fromEntries(client.getRemoteStreams().map(({peerId, streamURL}) => [peerId, streamURL]))
  return {client, signaling, producers, seen}
}

const khadija = [
  {producerId: 'k-voice', peerId: 'khadija', kind: 'audio'},
  {producerId: 'k-picture', peerId: 'khadija', kind: 'video'},
]

test('everybody is taken once, whoever asks at the same time, and oneself never', async () => {
  const own = {producerId: 'own', peerId: OWN, kind: 'video'}
  const {client, signaling, seen} = await enter([...khadija, own])
  await Promise.all([
    client.consumeAll(),
    client.consumeAll(),
    client.consumeNewProducer('k-picture', 'khadija'),
    client.consumeNewProducer('own', OWN),
  ])
  expect(signaling.consume).toHaveBeenCalledTimes(2)
  expect(seen()).toEqual({khadija: expect.stringMatching(/audio\+video|video\+audio/)})
  expect(open('recv')).toHaveLength(1)
})

test('a new picture takes the place of the old one, and who leaves is gone', async () => {
  const {client, producers, seen} = await enter([...khadija])
  await client.consumeAll()
  producers.push({producerId: 'k-second', peerId: 'khadija', kind: 'video'})
  await client.consumeNewProducer('k-second', 'khadija')
  expect(seen()).toEqual({khadija: 'audio+video'})
  client.dropProducer('k-second')
  expect(seen()).toEqual({khadija: 'audio'})
  client.dropProducer('k-voice')
  expect(seen()).toEqual({})
})

test('who left while they were being taken leaves no tile behind', async () => {
  const {client, signaling, seen} = await enter([khadija[1]!])
  signaling.resumeConsumer.mockImplementationOnce(async () => client.dropProducer('k-picture'))
  await client.consumeAll()
  expect(seen()).toEqual({})
})

test('what could not be begun is taken the next time', async () => {
  const {client, signaling, seen} = await enter([khadija[1]!])
  signaling.resumeConsumer.mockRejectedValueOnce(new Error('Timeout'))
  expect(await client.consumeAll()).toEqual([])
  expect(await client.consumeAll()).toHaveLength(1)
  expect(seen()).toEqual({khadija: 'video'})
})

test('after a tunnel all is heard and sent again, also what was on its way when it began', async () => {
  const {client, signaling, producers, seen} = await enter([khadija[0]!])
  await client.produceStream(local)
  await client.consumeAll()
  producers.push(khadija[1]!)
  signaling.consume.mockReturnValueOnce(new Promise(() => {}))
  void client.consumeNewProducer('k-picture', 'khadija')

  // The first try falls into the tunnel, too.
  signaling.createTransport.mockReturnValueOnce(new Promise(() => {}))
  void client.renegotiateTransports(local)
  const produced = vi.spyOn(client, 'produce')
  await client.renegotiateTransports(local)
  expect(produced.mock.calls).toEqual([[voice], [camera]])
  expect(seen()).toEqual({khadija: expect.stringMatching(/audio\+video|video\+audio/)})

  client.stopProducing()
  produced.mockClear()
  await client.renegotiateTransports(local)
  expect(produced).not.toHaveBeenCalled()
})

test('a transport that fails takes its still pictures along, and says so once', async () => {
  const {client, seen} = await enter([...khadija])
  const lost = vi.fn()
  client.setOnTransportLost(lost)
  await client.consumeAll()
  open('recv')[0]!.fail()
  expect(seen()).toEqual({})
  expect(lost).toHaveBeenCalledOnce()
})

test('while nobody looks nothing comes in, and all of it afterwards', async () => {
  const {client, signaling, producers, seen} = await enter([khadija[0]!])
  client.setOnTransportLost(() => void client.renegotiateTransports())
  await client.consumeAll()
  let answer = () => {}
  signaling.resumeConsumer.mockReturnValueOnce(new Promise(done => (answer = done)))
  producers.push(khadija[1]!)
  const taking = client.consumeNewProducer('k-picture', 'khadija')
  await vi.waitFor(() => expect(signaling.resumeConsumer).toHaveBeenCalledTimes(2))
  client.rest(true)
  answer()
  await taking
  await client.consumeAll()
  await client.consumeNewProducer('k-picture', 'khadija')
  expect([seen(), open('recv')]).toEqual([{}, []])
  client.rest(false)
  await vi.waitFor(() => expect(seen()).toEqual({khadija: expect.stringMatching(/^\w+\+\w+$/)}))
})

test('the other camera takes the place of the first, and the sound goes on', async () => {
  const {client, signaling} = await enter()
  await client.produceStream(local)
  await client.replaceVideoTrack({kind: 'video', id: 'back'} as MediaStreamTrack)
  expect(made).toBe(2)
  client.stopProducing()
  expect(signaling.stopProducing.mock.calls.flat()).toEqual(['own-0', 'own-1'])
})

test('nothing is told after the end', async () => {
  const {client, seen} = await enter([...khadija])
  const changed = vi.fn()
  client.setOnRemoteStreamsChanged(changed)
  const taking = client.consumeAll()
  client.close()
  await taking.catch(() => {})
  expect(changed).not.toHaveBeenCalled()
  expect(seen()).toEqual({})
})
