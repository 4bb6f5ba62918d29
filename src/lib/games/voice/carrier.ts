import type {VoiceWire} from './wire'

/**
 * The line of a table or a room that carries the voice's signals. It brings what comes from people at this
 * table only, and `from` is who the server says it was.
 */
export interface VoiceCarrier {
  send(to: string, data: VoiceWire): void
  /** Until the returned function is called. */
  onRtc(listener: (from: string, data: unknown) => void): () => void
  /** Whether its socket is open. */
  lineUp: boolean
}
