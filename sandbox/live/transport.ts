import {randomBytes, randomUUID} from 'node:crypto'
import {createSocket, type RemoteInfo, type Socket} from 'node:dgram'
import {
  Event,
  Message,
  parseMessage,
  RTCDtlsFingerprint,
  RTCDtlsParameters,
  RTCDtlsTransport,
} from 'werift'

export type Direction = 'send' | 'recv'

interface ToldDtls {
  role?: 'auto' | 'client' | 'server'
  fingerprints: {algorithm: string; value: string}[]
}

const HOST = '127.0.0.1'
const BINDING = 1
const SUCCESS = 0x0100
/** The ways of encryption that browsers offer for sound and pictures, the better one first. */
const SRTP_PROFILES = [7, 1]

/** The server's end of a connection: it answers whoever knows its password, and never asks by itself. */
class Door {
  readonly onData = new Event<[Buffer]>()
  readonly iceControlling = false
  readonly name = randomBytes(4).toString('hex')
  readonly password = randomBytes(16).toString('hex')
  private socket: Socket | undefined
  private other: RemoteInfo | undefined

  async open() {
    const socket = createSocket('udp4')
    this.socket = socket
    await new Promise<void>(done => socket.bind(0, HOST, done))
    socket.on('message', (data, from) => {
      if (data[0]! > 1) this.onData.execute(data)
      else this.greet(data, from)
    })
    return socket.address().port
  }

  send = async (data: Buffer) => {
    if (this.other) this.socket?.send(data, this.other.port, this.other.address)
  }

  close = async () => {
    this.socket?.close()
    this.socket = undefined
  }

  private greet(data: Buffer, from: RemoteInfo) {
    const key = Buffer.from(this.password)
    const asked = parseMessage(data, key)
    if (asked?.messageClass !== 0) return
    const answer = new Message(BINDING, SUCCESS, asked.transactionId)
    answer.setAttribute('XOR-MAPPED-ADDRESS', [from.address, from.port])
    answer.addMessageIntegrity(key).addFingerprint()
    this.socket?.send(answer.bytes, from.port, from.address)
    this.other = from
  }
}

/** One way of one phone: everything that it sends, or everything that it gets. */
export class Transport {
  readonly id = randomUUID()
  private readonly door = new Door()
  private port = 0
  private mids = 0
  readonly dtls: RTCDtlsTransport

  /** Each sound and picture on its way to a phone has a place of its own, also after others have gone. */
  newMid = () => String(this.mids++)

  private constructor() {
    const ice = {connection: this.door, role: 'controlled', stop: this.door.close}
    this.dtls = new RTCDtlsTransport({}, ice as never, undefined, SRTP_PROFILES as never)
  }

  static async open() {
    await RTCDtlsTransport.SetupCertificate()
    const transport = new Transport()
    transport.port = await transport.door.open()
    return transport
  }

  /** What the phone needs to find it. */
  get told() {
    const {door, port} = this
    return {
      id: this.id,
      iceParameters: {usernameFragment: door.name, password: door.password, iceLite: true},
      iceCandidates: [
        {
          foundation: '1',
          priority: 1_076_302_079,
          protocol: 'udp',
          type: 'host',
          ip: HOST,
          address: HOST,
          port,
        },
      ],
      dtlsParameters: {
        role: 'auto',
        fingerprints: this.dtls.localParameters.fingerprints.map(({algorithm, value}) => ({
          algorithm,
          value: value.toUpperCase(),
        })),
      },
    }
  }

  connect({role, fingerprints}: ToldDtls) {
    this.dtls.role = role === 'server' ? 'client' : 'server'
    const known = fingerprints.map(({algorithm, value}) => new RTCDtlsFingerprint(algorithm, value))
    this.dtls.setRemoteParams(new RTCDtlsParameters(known, role ?? 'auto'))
    this.dtls.start().catch(() => this.close())
  }

  get isUp() {
    return !!this.dtls.srtp
  }

  close() {
    void this.dtls.stop().catch(() => {})
    void this.door.close()
  }
}
