import type {VoiceWire} from '../wire'
import {VoiceMesh} from './mesh'
import type {VoiceMeshDeps, VoiceTiming} from './types'

type Sdp = RTCSessionDescriptionInit

/** A sender that keeps what it is given, as far as it is let. */
export class HandSender {
  track: MediaStreamTrack | null = null
  encodings = [{active: true}]
  /** How many of the next tracks it loses without a word. */
  loses = 0

  async replaceTrack(track: MediaStreamTrack | null) {
    if (this.loses-- > 0) return
    this.track = track
  }
  getParameters = () => ({encodings: this.encodings.map(one => ({...one}))})
  async setParameters({encodings}: {encodings: {active: boolean}[]}) {
    this.encodings = encodings
  }
}

/** Two of them stand when each has the other's last description: nothing of a network is needed. */
export class HandPeer {
  static readonly all: HandPeer[] = []
  readonly id = HandPeer.all.push(this) - 1
  signalingState = 'stable'
  connectionState = 'new'
  iceGatheringState = 'complete'
  localDescription: Sdp | null = null
  remoteDescription: Sdp | null = null
  added: RTCIceCandidateInit[] = []
  /** Nothing that is asked of it is answered any more. */
  isStuck = false
  stats: object[] = []
  readonly sender = new HandSender()
  readonly track = {kind: 'audio', enabled: true}
  onconnectionstatechange?: () => void
  onicecandidate?: (event: {candidate: object | null}) => void
  ontrack?: (event: {track: object}) => void
  private readonly place = {
    direction: 'recvonly',
    sender: this.sender,
    receiver: {track: this.track},
  }
  private offers = 0

  addTransceiver() {
    this.place.direction = 'sendrecv'
    return this.place
  }
  getTransceivers = () => [this.place]

  private told = (sdp: Sdp) => (this.isStuck ? new Promise<Sdp>(() => {}) : Promise.resolve(sdp))
  createOffer = () => this.told({type: 'offer', sdp: `${this.id} offers ${++this.offers}`})
  createAnswer = () =>
    this.told({type: 'answer', sdp: `${this.id} answers ${this.remoteDescription?.sdp}`})

  async setLocalDescription(sdp: Sdp) {
    this.localDescription = sdp
    this.signalingState = sdp.type === 'offer' ? 'have-local-offer' : 'stable'
  }

  async setRemoteDescription(sdp: Sdp) {
    this.remoteDescription = sdp
    this.signalingState = sdp.type === 'offer' ? 'have-remote-offer' : 'stable'
    this.ontrack?.({track: this.track})
    const {other} = this
    const isAgreed = sdp.sdp!.endsWith(`answers ${this.localDescription?.sdp}`)
    if (!isAgreed || !other || other.connectionState === 'closed') return
    for (const peer of [this, other]) peer.become('connected')
  }

  async addIceCandidate(candidate: RTCIceCandidateInit) {
    this.added.push(candidate)
  }

  become(state: string) {
    if (this.connectionState === state || this.connectionState === 'closed') return
    this.connectionState = state
    this.onconnectionstatechange?.()
  }

  find(...names: string[]) {
    for (const candidate of names) this.onicecandidate?.({candidate: {candidate, sdpMid: '0'}})
  }

  getStats = async () => this.stats

  /** Only the other side is told, by the silence. */
  close() {
    this.connectionState = 'closed'
    const {other} = this
    if (other?.other === this) setTimeout(() => other.become('failed'), 5000)
  }

  private get other(): HandPeer | undefined {
    return HandPeer.all[Number.parseInt(this.remoteDescription?.sdp ?? '', 10)]
  }
}

export interface Sent {
  from: string
  to: string
  data: VoiceWire
}

/** A table whose line brings everything at once, unless it is told to lose it. */
export class HandTable {
  readonly sent: Sent[] = []
  readonly notes: string[] = []
  readonly meshes = new Map<string, VoiceMesh>()
  /** They say nothing any more. */
  readonly killed = new Set<VoiceMesh>()
  loses: (sent: Sent) => boolean = () => false

  join(me: string, people: string[], timing?: Partial<VoiceTiming>, deps?: Partial<VoiceMeshDeps>) {
    const mesh = new VoiceMesh({
      send: (to, data) => {
        if (this.killed.has(mesh)) return
        const one = {from: me, to, data: structuredClone(data)}
        this.sent.push(one)
        if (!this.loses(one)) void Promise.resolve().then(() => this.meshes.get(to)?.take(me, data))
      },
      createPeer: () => new HandPeer() as unknown as RTCPeerConnection,
      iceServers: async () => [],
      note: message => this.notes.push(message.replace('game voice: ', '')),
      timing,
      ...deps,
    })
    this.meshes.set(me, mesh)
    mesh.setMe(me)
    mesh.setRequested(people)
    mesh.setEnabled(true)
    return mesh
  }

  /** What was sent, in short, and forgotten then. */
  told() {
    return this.sent.splice(0).map(({from, to, data}) => `${from} ${data.k} ${to}`)
  }
}
