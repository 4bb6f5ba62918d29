import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/errors/scrub'
import {logger} from '@/logger'
import {voiceNote} from '@/logger/trace'
import {
  forceLoudspeaker,
  freeLoudspeaker,
  keepScreenOn,
  onAudioDeviceChanged,
  readAudioRoute,
  startCallAudio,
  stopCallAudio,
  stopProximitySensor,
  turnOnLoudspeaker,
} from '@/platform/call-audio'
import {keepAwake} from '@/platform/display'
import {SpeakerRoute, type VoicePlace} from './speaker-route'

interface Hold {
  /** What the call is set up for: by itself the phone takes one with pictures to the loudspeaker. */
  media: 'audio' | 'video'
  place(): VoicePlace
  /** It may lie at the ear, where the screen goes dark. */
  isHeldToEar: boolean
  /** The screen may turn dark meanwhile. */
  letsSleep?: boolean
  /** Hears whether the loudspeaker is on, as the sound moves. */
  onLoud?(isLoud: boolean): void
}

const TABLE: Hold = {media: 'audio', place: () => 'loudspeaker', isHeldToEar: false}

/** The latest says where everything is heard. */
const audioHolds: Hold[] = []
let screenHolds = 0
/** What this module asked of the screen last. */
let isScreenKept = false
/** A film that ends beside the talk lets the screen sleep unless the talk holds it as films do. */
let letSleep: (() => void) | undefined
let route: SpeakerRoute | undefined

function attempt(failure: string, step: () => void) {
  try {
    step()
    return true
  } catch (error) {
    logger.warn(`game voice: ${failure}`, {safeMessage: scrubError(messageOf(error))})
    return false
  }
}

function keepScreen(isOn: boolean) {
  if (attempt('the screen could not be kept on', () => keepScreenOn(isOn))) isScreenKept = isOn
}

const createRoute = () =>
  new SpeakerRoute({
    os: 'android',
    place: () => audioHolds.at(-1)?.place() ?? 'loudspeaker',
    force: forceLoudspeaker,
    free: freeLoudspeaker,
    read: readAudioRoute,
    reassert: turnOnLoudspeaker,
    listen: onAudioDeviceChanged,
    tell: isLoud => audioHolds.at(-1)?.onLoud?.(isLoud),
    note: voiceNote,
    warn: (message, context) => logger.warn(message, context),
  })

function startSession({media, isHeldToEar, letsSleep}: Hold) {
  attempt('audio session did not start', () => {
    startCallAudio(media)
    if (!isHeldToEar) stopProximitySensor()
  })
  if (!letsSleep) letSleep = keepAwake()
  else if (screenHolds === 0) keepScreen(false)
  route?.stop()
  route = createRoute()
  route.start()
}

function stopSession() {
  route?.stop()
  route = undefined
  letSleep?.()
  letSleep = undefined
  attempt('audio session did not stop', stopCallAudio)
  // The end of a call lets the screen sleep.
  if (screenHolds > 0) keepScreen(true)
}

/** Gives what lets go again, which counts once. */
function holdOf(release: () => void) {
  let isHeld = true
  return () => {
    if (isHeld) release()
    isHeld = false
  }
}

/**
 * The phone is set as for a call until the last hold is released: for a table, a live, a space or a call.
 * Who says nothing else is heard from the loudspeaker, and from a headset where there is one.
 */
export function holdVoiceAudio(wish: Partial<Hold> = {}): () => void {
  const hold = {...TABLE, ...wish}
  audioHolds.push(hold)
  if (audioHolds.length === 1) startSession(hold)
  else checkVoiceRoute()
  return holdOf(() => {
    audioHolds.splice(audioHolds.indexOf(hold), 1)
    if (audioHolds.length === 0) stopSession()
    else checkVoiceRoute()
  })
}

/**
 * The screen stays on once the voice has ended, as it does while there is one. The app's own road is
 * `KeepAwake`.
 */
export function holdScreenAwake(): () => void {
  screenHolds++
  return holdOf(() => {
    screenHolds--
    if (screenHolds === 0 && isScreenKept && audioHolds.length === 0) keepScreen(false)
  })
}

/** Where something else may have moved the sound, or somebody wishes it elsewhere. */
export const checkVoiceRoute = () => void route?.check()
