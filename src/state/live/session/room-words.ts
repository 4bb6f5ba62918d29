import type {Frame, SignalingClient} from '@/lib/live/streaming/SignalingClient'
import type {RoomSound} from './types'

type GameMessage = {payload: unknown; fromDid?: string}
type GameListener = (message: GameMessage & {kind: 'state'}) => void

/** Also for who is on another page, or comes back from a tunnel. */
const TOLD = [
  'changed',
  'reaction',
  'viewer-muted',
  'viewer-unmuted',
  'viewer-blocked',
  // What was said while the line was down has to be asked for.
  'reconnected',
]
const OVER = {type: 'changed', what: 'stream', status: 'ended'}
const BATTLE_GOES_ON = ['battle-started', 'battle-score-update', 'battle-pipe-ready']

/** What a room says beside sound and picture. Whoever comes late hears what was said last. */
export class RoomWords {
  private line: SignalingClient | undefined
  private readonly listeners = new Set<(frame: Frame) => void>()
  private readonly gameListeners = new Set<GameListener>()
  private readonly soundListeners = new Set<(sound: RoomSound) => void>()
  private lastGame: GameMessage | undefined
  private lastSound: RoomSound | undefined
  /** A running battle is told at the door, before anybody listens. */
  private readonly lastBattle = new Map<string, Frame>()

  /** Another room is entered. */
  forget() {
    this.lastGame = undefined
    this.lastSound = undefined
    this.lastBattle.clear()
  }

  hangUp(line: SignalingClient) {
    if (this.line === line) this.line = undefined
  }

  hear(line: SignalingClient) {
    this.line = line
    const tellGame = (message: GameMessage) => {
      for (const listener of [...this.gameListeners]) listener({kind: 'state', ...message})
    }
    line.on('game-state', ({payload, fromDid}) => {
      this.lastGame = {payload, fromDid}
      tellGame(this.lastGame)
    })
    line.on('game-private', ({payload, fromDid}) => tellGame({payload, fromDid}))
    line.on('room-sound', ({payload}) => {
      const heard: RoomSound = payload?.sound ? payload : {sound: null, startedAt: Date.now()}
      this.lastSound = heard
      for (const listener of [...this.soundListeners]) listener(heard)
    })
    for (const type of BATTLE_GOES_ON) line.on(type, frame => this.lastBattle.set(type, frame))
    line.on('battle-ended', () => this.lastBattle.clear())
    for (const type of TOLD) line.on(type, frame => this.tell(frame))
  }

  /** It ended while the line was down. */
  tellOver = () => this.tell(OVER)

  private tell(frame: Frame) {
    for (const listener of [...this.listeners]) listener(frame)
  }

  /** Hears the line's messages of one type, for as long as this live lasts. */
  on = (type: string, handler: (frame: Frame) => void): (() => void) => {
    const told = this.lastBattle.get(type)
    if (told) handler(told)
    return this.line?.on(type, handler) ?? (() => {})
  }

  /** Hears of whatever live one is in, whichever line brings it. */
  onFrame = (listener: (frame: Frame) => void) => {
    this.listeners.add(listener)
    return () => {
      this.listeners.delete(listener)
    }
  }

  onSound = (listener: (sound: RoomSound) => void) => {
    this.soundListeners.add(listener)
    if (this.lastSound) listener(this.lastSound)
    return () => {
      this.soundListeners.delete(listener)
    }
  }

  sendSound = (payload: RoomSound) => this.line?.send({type: 'room-sound', payload})

  onGame = (listener: GameListener) => {
    this.gameListeners.add(listener)
    if (this.lastGame) listener({kind: 'state', ...this.lastGame})
    return () => {
      this.gameListeners.delete(listener)
    }
  }

  sendGame = (payload: unknown) => this.line?.send({type: 'game-state', payload})

  sendGameTo = (toDid: string, payload: unknown) =>
    this.line?.send({type: 'game-private', payload, toDid})
}
