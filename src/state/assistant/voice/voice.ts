import {useEffect} from 'react'
import {createStore} from '@/base/store'
import {onAppStateChange} from '@/platform/app-state'
import {mouth, type SystemVoice} from '@/platform/speech/mouth'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {BUILT_IN_VOICES, type VoiceSpec, voiceForLang} from '../model/manifest'
import {holdVoiceFocus, releaseVoiceFocus} from './focus'
import {pickVoice} from './pick'

interface VoiceState {
  phase: 'idle' | 'checking' | 'listed' | 'failed' | 'needs-update'
  error: string | null
  speaking: boolean
}

/** The voice with which the assistant would speak a language. */
export interface VoiceView {
  status: 'ready' | 'absent' | Exclude<VoiceState['phase'], 'listed'>
  lang: string
  voice: {id: string; name: string; language: string; enhanced: boolean} | null
  /** A voice for it that could be fetched. */
  piper: VoiceSpec | null
  speaking: boolean
  error: string | null
}

const LISTS_WITHIN_MS = 5000

const store = createStore<VoiceState>({phase: 'idle', error: null, speaking: false})
const set = (change: Partial<VoiceState>) => store.set(now => ({...now, ...change}))

let voices: SystemVoice[] = []
let started: Promise<void> | undefined

/** Finds out, once, which voices the phone has. After a failure the next one tries again. */
function ensureVoiceStarted(): Promise<void> {
  started ??= list()
  return started
}

async function list() {
  const speech = mouth()
  if (!speech) return set({phase: 'needs-update'})
  set({phase: 'checking'})
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('timeout')), LISTS_WITHIN_MS)
  })
  try {
    voices = await Promise.race([speech.voices(), late])
    set({phase: 'listed', error: null})
  } catch (error) {
    started = undefined
    set({phase: 'failed', error: error instanceof Error ? error.message : String(error)})
  } finally {
    clearTimeout(timer)
  }
}

function viewFor({phase, speaking, error}: VoiceState, code: string): VoiceView {
  const lang = code.slice(0, 2).toLowerCase()
  const voice = phase === 'listed' ? pickVoice(voices, lang) : null
  return {
    status: phase === 'listed' ? (voice ? 'ready' : 'absent') : phase,
    voice: voice && {
      id: voice.identifier,
      name: voice.name,
      language: voice.language,
      enhanced: voice.quality.toLowerCase() === 'enhanced',
    },
    lang,
    speaking,
    error,
    piper: voiceForLang(BUILT_IN_VOICES, lang),
  }
}

export function useVoice(lang = resolveAppLanguageCode()): VoiceView {
  useEffect(() => void ensureVoiceStarted(), [])
  return viewFor(store.useValue(), lang)
}

let generation = 0
let cut: (() => void) | undefined

/** Nothing that was to be said so far is said any more. */
export function stopSpeaking() {
  generation++
  cut?.()
}

let isWatched = false

function watchApp() {
  if (isWatched) return
  isWatched = true
  onAppStateChange(state => {
    if (state === 'background') stopSpeaking()
  })
}

/** Tells whether all of it was spoken. It never fails. */
export async function speak(text: string, lang = resolveAppLanguageCode()): Promise<boolean> {
  const words = text.replace(/\s+/g, ' ').trim()
  const speech = mouth()
  if (!speech || !words) return false
  stopSpeaking()
  const mine = generation
  await ensureVoiceStarted()
  const voice = pickVoice(voices, lang.slice(0, 2).toLowerCase())
  if (!voice || mine !== generation) return false
  watchApp()
  try {
    await holdVoiceFocus()
    if (mine !== generation) return false
    const {longest} = speech
    const fits = Number.isFinite(longest) && longest > 0 ? words.slice(0, longest) : words
    return await say(fits, voice)
  } finally {
    await releaseVoiceFocus()
  }
}

const PATIENCE = {most: 120_000, least: 8000, letter: 120}

const say = (text: string, voice: SystemVoice) =>
  new Promise<boolean>(resolve => {
    const speech = mouth()
    const settle = (isWhole: boolean) => {
      clearTimeout(watchdog)
      if (cut === silence) {
        cut = undefined
        set({speaking: false})
      }
      resolve(isWhole)
    }
    const silence = () => {
      settle(false)
      void speech?.stop().catch(() => {})
    }
    const {most, least, letter} = PATIENCE
    const watchdog = setTimeout(silence, Math.min(most, least + letter * text.length))
    cut = silence
    set({speaking: true})
    try {
      speech?.speak(text, {voice, onDone: () => settle(true), onCut: () => settle(false)})
    } catch {
      settle(false)
    }
  })
