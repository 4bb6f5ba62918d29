import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/errors/scrub'
import type {AudioRoute} from '@/platform/call-audio'

type Log = (message: string, context?: Record<string, unknown>) => void

/** Where a talk is heard when there is no headset. "loudest" is the loudspeaker also when there is one. */
export type VoicePlace = 'ear' | 'loudspeaker' | 'loudest'

interface SpeakerRouteDeps {
  os: 'android'
  /** Where the talk that counts now is to be heard. */
  place(): VoicePlace
  /** The loudspeaker, or the earpiece, whatever the phone would choose. */
  force(isLoud: boolean): void
  /** The phone chooses again, and takes a headset. */
  free(): void
  read(): Promise<AudioRoute>
  /** Turns the loudspeaker on where it is chosen already, and something turned it off. */
  reassert(): void
  listen(onChange: () => void): () => void
  /** Hears whether it is the loudspeaker by now. */
  tell(isLoud: boolean): void
  note?: Log
  warn: Log
}

const HEADSETS = ['WIRED_HEADSET', 'BLUETOOTH']
const LOUDSPEAKER = 'SPEAKER_PHONE'
const EARPIECE = 'EARPIECE'

/** Keeps the voices where they are to be heard: a headset comes first, unless somebody wants it otherwise. */
export class SpeakerRoute {
  private stopListening: (() => void) | undefined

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
    const {read, place, warn} = this.deps
    try {
      const {devices, selected} = await read()
      if (!this.stopListening) return
      const wanted = place()
      const hasHeadset = devices.some(device => HEADSETS.includes(device))
      const isLoud = wanted === 'loudest' || (wanted === 'loudspeaker' && !hasHeadset)
      this.turn(isLoud, hasHeadset, selected)
      this.deps.tell(isLoud)
    } catch (error) {
      warn('game voice: the route could not be kept', {safeMessage: scrubError(messageOf(error))})
    }
  }
  private turn(isLoud: boolean, hasHeadset: boolean, selected: string) {
    const {force, free, reassert, note} = this.deps
    if (isLoud && selected === LOUDSPEAKER) return reassert()
    const isThere = hasHeadset ? HEADSETS.includes(selected) : selected === EARPIECE
    if (!isLoud && isThere) return
    if (!isLoud && hasHeadset) free()
    else force(isLoud)
    note?.('game voice: route changed', {from: selected, hasHeadset})
  }
}
