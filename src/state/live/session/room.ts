import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getStream} from '@/lib/live/api/streaming/streams'
import {MediasoupClient, type RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import {SignalingClient} from '@/lib/live/streaming/SignalingClient'
import {preloadMediaDevice} from '@/platform/webrtc'
import {LeftError, type Run} from './run'

const LINE_MS = 10_000
/** Who is dialled in again is back in the room within this time, or the room is gone. */
const BACK_IN_ROOM_MS = 12_000

interface Options {
  did: string | undefined
  /** Where it was dialled while the room was still being asked for. */
  line?: Promise<SignalingClient>
  streamId: string | undefined
  roomId: string
  /** It stands, and the room has said nothing yet: who listens from now on misses nothing. */
  onLine(line: SignalingClient): void
  /** What one sends, to send it again after a tunnel. */
  sent(): MediaStream | undefined
  onRemote(remote: RemotePeerStream[]): void
  onReconnecting(isReconnecting: boolean): void
  /** The live ended while nobody could say so here. */
  onOver(): void
  /** The line stands again, but the room doesn't let one in, or no sound comes back. */
  onLost(error: unknown, what: string): void
}

/** Opens the line, goes into the room, and makes ready for sound and pictures. All of it ends with the run. */
export async function enterRoom(run: Run, options: Options) {
  const line = await (options.line ?? dial(run, options.did))
  options.onLine(line)
  await run.wait(line.joinRoom(options.roomId))
  const transport = new MediasoupClient({signalingClient: line, roomId: options.roomId})
  run.onEnd(() => transport.close())
  await run.wait(transport.loadDevice())
  keepUp(run, line, transport, options)
  return transport
}

export async function dial(run: Run, did: string | undefined) {
  if (!did) throw new Error('Not signed in')
  preloadMediaDevice()
  // A push can open a live before the backend knows who is there.
  await run.wait(getMirvakApiClient().waitForAuth())
  const line = new SignalingClient()
  run.onEnd(() => line.disconnect())
  const answered = new Promise<void>((done, refuse) => {
    const timer = setTimeout(() => refuse(new Error('Signalling timed out')), LINE_MS)
    const stop = line.onStateChange(state => {
      if (state !== 'authenticated' && state !== 'error') return
      clearTimeout(timer)
      stop()
      if (state === 'error') refuse(new Error('Signalling refused'))
      else done()
    })
    run.onEnd(() => {
      clearTimeout(timer)
      refuse(new LeftError('Left'))
    })
  })
  line.connect(did, () => getMirvakApiClient().getJwtToken())
  await run.wait(answered)
  return line
}

/** Whoever comes, goes or comes back, and the own way back after a tunnel. */
function keepUp(run: Run, line: SignalingClient, transport: MediasoupClient, options: Options) {
  const {streamId, sent, onRemote, onReconnecting, onOver, onLost} = options
  let tries = 0
  const renegotiate = async () => {
    const mine = ++tries
    const isLast = () => mine === tries && !run.isOver
    try {
      await transport.renegotiateTransports(sent())
      if (isLast()) onReconnecting(false)
    } catch (error) {
      // One that began before a tunnel fails long after the next has brought everything back. Where the line
      // itself has died, the next one brings it.
      if (isLast() && (await line.stands()) && isLast()) {
        onLost(error, 'live: the sound did not come back')
      }
    }
  }
  transport.setOnRemoteStreamsChanged(() => {
    if (!run.isOver) onRemote(transport.getRemoteStreams())
  })
  transport.setOnTransportLost(() => {
    if (line.state === 'authenticated') void renegotiate()
  })
  line.on('new-producer', ({producerId, peerId}) => {
    if (producerId) void transport.consumeNewProducer(producerId, peerId ?? 'unknown')
  })
  line.on('producer-closed', ({producerId}) => transport.dropProducer(String(producerId)))

  let timer: ReturnType<typeof setTimeout> | undefined
  const findOut = async () => {
    const asked = timer
    const told = await getStream(streamId ?? '').catch(() => undefined)
    // Where the line was lost meanwhile, the wait begins anew.
    if (run.isOver || timer !== asked) return
    if (told?.stream?.status === 'ended') onOver()
    else onLost(new Error('The room is closed'), 'live: not back in the room')
  }
  const stopWaiting = () => {
    clearTimeout(timer)
    timer = undefined
  }
  line.on('reconnected', () => {
    stopWaiting()
    void renegotiate()
  })
  run.onEnd(stopWaiting)
  const stop = line.onStateChange(state => {
    stopWaiting()
    if (state !== 'authenticated') onReconnecting(true)
    else timer = setTimeout(() => void findOut(), BACK_IN_ROOM_MS)
  })
  run.onEnd(stop)
}
