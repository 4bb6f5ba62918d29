import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/games/voice/scrub'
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
import {SpeakerRoute} from './speaker-route'

let audioHolds = 0
let screenHolds = 0
/** What this module asked of the screen last. */
let isScreenKept = false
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
    force: () => forceLoudspeaker(true),
    free: freeLoudspeaker,
    read: readAudioRoute,
    reassert: turnOnLoudspeaker,
    listen: onAudioDeviceChanged,
    note: voiceNote,
    warn: (message, context) => logger.warn(message, context),
  })

function startSession() {
  attempt('audio session did not start', () => {
    startCallAudio('audio')
    stopProximitySensor()
  })
  route?.stop()
  route = createRoute()
  route.start()
}

function stopSession() {
  route?.stop()
  route = undefined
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

/** The phone is set as for a call, on its loudspeaker, until the last hold is released. */
export function holdVoiceAudio(): () => void {
  audioHolds++
  if (audioHolds === 1) startSession()
  return holdOf(() => {
    audioHolds--
    if (audioHolds === 0) stopSession()
  })
}

/** The screen stays on once the voice has ended, as it does while there is one. */
export function holdScreenAwake(): () => void {
  screenHolds++
  return holdOf(() => {
    screenHolds--
    if (screenHolds === 0 && isScreenKept && audioHolds === 0) keepScreen(false)
  })
}

/** Where something else may have moved the sound. */
export const checkVoiceRoute = () => void route?.check()
