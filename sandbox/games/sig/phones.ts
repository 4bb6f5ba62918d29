/*
 * Holds what the tables know of one connected socket. Messages go out through say, which drops
 * them while the phone is muted or its socket isn't open.
 */
import type {WebSocket} from 'ws'
import type {World} from '../../world/world'

/** The socket of one phone at the tables. */
export class SigPhone {
  code: string | undefined
  caps: readonly string[] = []
  heard: number[] = []
  isMuted = false

  constructor(
    readonly did: string,
    readonly socket: WebSocket,
    private readonly world: World,
  ) {}

  say(message: object) {
    if (!this.isMuted && this.socket.readyState === this.socket.OPEN) {
      this.socket.send(this.world.written(message))
    }
  }
}
