import {AudioSessionManager} from '@/lib/player/session'
import type {AudioMode} from '@/platform/audio'
import {ears} from '@/platform/speech/ears'
import {AUDIO_OWNER_LIBRARY, getAudioFocusOwner} from '@/state/audio-focus'

interface FocusHold {
  /** Somebody is being listened to: the sound was left as it is. */
  handsOff: boolean
  /** How the sound is to be afterwards. */
  rest: AudioMode
}

const earsOpen = async () =>
  !!(await ears()
    ?.isListening()
    .catch(() => false))

async function takeFocus(): Promise<FocusHold> {
  const isLibrary = getAudioFocusOwner() === AUDIO_OWNER_LIBRARY
  const rest = {playsInBackground: isLibrary, mixes: !isLibrary}
  const handsOff = await earsOpen()
  if (!handsOff) await AudioSessionManager.lend({playsInBackground: isLibrary, ducks: true})
  return {handsOff, rest}
}

async function giveBack({handsOff, rest}: FocusHold) {
  if (!handsOff && !(await earsOpen())) await AudioSessionManager.lend(rest)
}

let holds = 0
let held: Promise<FocusHold> | undefined
let giving: Promise<void> | undefined

/** Others grow quiet while the assistant speaks. */
export async function holdVoiceFocus() {
  holds++
  held ??= Promise.resolve(giving).then(takeFocus)
  await held
}

/** The last one gives the sound back. */
export async function releaseVoiceFocus() {
  holds--
  const hold = await held
  if (holds || !hold || !held) return
  held = undefined
  giving = giveBack(hold)
  await giving
}
