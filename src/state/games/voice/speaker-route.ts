import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/games/voice/scrub'
import type {AudioRoute} from '@/platform/call-audio'

type Log = (message: string, context?: Record<string, unknown>) => void

interface SpeakerRouteDeps {
  os: 'android'
  /** The loudspeaker instead of the earpiece, whatever the phone would choose. */
  force(): void
  /** The phone chooses again, and takes a headset. */
  free(): void
  read(): Promise<AudioRoute>
  /** Turns the loudspeaker on where it is chosen already, and something turned it off. */
  reassert(): void
  listen(onChange: () => void): () => void
  note?: Log
  warn: Log
}

const HEADSETS = ['WIRED_HEADSET', 'BLUETOOTH']
const LOUDSPEAKER = 'SPEAKER_PHONE'

/** Keeps the voices on the loudspeaker: in the place of the earpiece, never in that of a headset. */
export class SpeakerRoute {
  private stopListening: (() => void) | undefined
  private isForced = false

  constructor(private readonly deps: SpeakerRouteDeps) {}

  start() {
    this.stopListening ??= this.deps.listen(() => void this.check())
    void this.check()
  }

  stop() {
    this.stopListening?.()
    this.stopListening = undefined
  }

  async check() {
    const {read, force, free, reassert, note, warn} = this.deps
    try {
      const {devices, selected} = await read()
      if (!this.stopListening) return
      const hasHeadset = devices.some(device => HEADSETS.includes(device))
      if (hasHeadset) {
        if (!this.isForced) return
        free()
      } else if (selected === LOUDSPEAKER && this.isForced) return reassert()
      else force()
      this.isForced = !hasHeadset
      note?.('game voice: route changed', {from: selected, hasHeadset})
    } catch (error) {
      warn('game voice: the route could not be kept', {safeMessage: scrubError(messageOf(error))})
    }
  }
}
