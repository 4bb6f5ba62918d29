import {createStore, type Store} from '@/base/store'

/** What a table's sounds are turned down to while somebody speaks. */
export const DUCK_WHILE_SPEAKING = 0.35

interface Voice {
  /** How full the ring around the face is, from 0 to 1. */
  ring: number
  isSpeaking: boolean
}

const SILENT: Voice = {ring: 0, isSpeaking: false}

/** One for each person who was asked for: nobody is redrawn because somebody else speaks. */
const voices = new Map<string, Store<Voice>>()

function voiceOf(did: string) {
  const before = voices.get(did)
  if (before) return before
  const voice = createStore(SILENT)
  voices.set(did, voice)
  return voice
}

const ringIn = ({ring}: Voice) => ring
const speaksIn = ({isSpeaking}: Voice) => isSpeaking

export const publishVoice = (did: string, ring: number, isSpeaking: boolean) =>
  voiceOf(did).set(before =>
    before.ring === ring && before.isSpeaking === isSpeaking ? before : {ring, isSpeaking},
  )

/** Nobody is heard any more. */
export function clearVoice() {
  for (const voice of voices.values()) voice.set(SILENT)
}

/** For what reads it once; the app's own follow it. */
export const getVoiceLevel = (did: string) => voiceOf(did).get().ring
export const useVoiceLevel = (did: string) => voiceOf(did).useValue(ringIn)

export const isSpeaking = (did: string) => voiceOf(did).get().isSpeaking
export const useSpeaking = (did: string) => voiceOf(did).useValue(speaksIn)

/** Hears of each change of one person's voice. */
export const subscribeVoice = (did: string, listener: () => void) =>
  voiceOf(did).subscribe(listener)

const duck = createStore(1)

/** How loud a table sound that starts now may be, as a share of its own loudness. */
export const getVoiceDuck = duck.get
export const setVoiceDuck: (factor: number) => void = duck.set
export const subscribeVoiceDuck = (listener: () => void) => duck.subscribe(listener)
export const useVoiceDuck = () => duck.useValue()
