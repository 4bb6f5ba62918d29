import type {WebSocket} from 'ws'

/** The socket of one phone at the tables. */
export class SigPhone {
  code: string | undefined
  caps: readonly string[] = []
  heard: number[] = []
  isMuted = false

  constructor(
    readonly did: string,
    readonly socket: WebSocket,
  ) {}

  say(message: object) {
    if (!this.isMuted && this.socket.readyState === this.socket.OPEN) {
      this.socket.send(JSON.stringify(message))
    }
  }
}
