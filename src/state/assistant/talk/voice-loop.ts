import {createLatest} from '@/base/latest'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {
  type AskComposer,
  focusAskInput,
  setAskDraft,
  setAskListening,
} from '@/state/assistant/ask/composer'
import {startVoice} from '@/state/assistant/voice/listen'
import {hush, say} from '@/state/assistant/voice/say'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {takeMicrophone} from '@/state/microphone'
import type {Talk} from './talk'

/** Somebody who says nothing so often has gone. */
const MOST_BLANKS = 3

/**
 * Speaks with the Ask screen's conversation: "dictate" puts what was said into the field, "talk" asks it,
 * reads the answer aloud and listens again.
 */
export function createVoiceLoop({store, send, isBusy}: Pick<Talk, 'store' | 'send' | 'isBusy'>) {
  const latest = createLatest()
  /** Which conversation it speaks with. */
  let number = store.get().number
  let mode: AskComposer['listening'] = null
  let stop: (() => void) | undefined
  /** The system may be asking whether the app may listen, which puts it into the background. */
  let isStarting = false
  /** A spoken question waits for its answer. */
  let isWaiting = false
  let isInSight = true
  /** It has been worked on since. */
  let wasBusy = false
  let lastKey: string | undefined
  /** What was asked last when listening began. */
  let askedKey: string | undefined
  let blanks = 0
  let away: {remove(): void} | undefined
  /** In a live nobody hears a conversation, its answers and pauses included. */
  let handBack: (() => void) | undefined

  const halt = () => {
    latest.cancel()
    stop?.()
    stop = undefined
  }
  const leave = () => setAskListening(null)
  const lastAsked = () => store.get().thread.findLast(({role}) => role === 'user')?.key

  async function listen() {
    halt()
    const isMine = latest.start()
    askedKey = lastAsked()
    let hasHeard = false
    let hasEnded = false
    isStarting = true
    const end = await startVoice(
      resolveAppLanguageCode(),
      words => {
        if (!isMine()) return
        hush()
        setAskDraft(words)
      },
      words => {
        if (!isMine()) return
        hasHeard = true
        hear(words.trim())
      },
      () => {
        hasEnded = true
        if (!isMine()) return
        stop = undefined
        if (mode === 'dictate' || !hasHeard) leave()
      },
    )
    isStarting = false
    if (isMine() && !hasEnded) stop = end
    else end()
  }

  function hear(words: string) {
    if (mode === 'dictate') {
      if (words) setAskDraft(words)
      leave()
      return focusAskInput()
    }
    if (!words) {
      blanks++
      return blanks < MOST_BLANKS ? void listen() : leave()
    }
    blanks = 0
    // An answer is still coming: the words wait in the field.
    if (isBusy()) {
      setAskDraft(words)
      return leave()
    }
    isWaiting = true
    wasBusy = false
    lastKey = store.get().thread.at(-1)?.key
    setAskDraft('')
    send(words)
    // It may have begun a new one.
    number = store.get().number
  }

  /** Somebody pressed "Send" in the middle of a sentence: the rest of it is not heard any more. */
  function sendByHand() {
    if (mode === 'dictate') return leave()
    halt()
    isWaiting = true
    wasBusy = false
    lastKey = lastAsked()
  }

  return {
    /** Listens, or stops. */
    turn(next: AskComposer['listening']) {
      if (next === mode) return
      mode = next
      isWaiting = false
      blanks = 0
      halt()
      hush()
      away?.remove()
      away = undefined
      handBack?.()
      handBack = next === 'talk' ? takeMicrophone() : undefined
      if (!next) return
      away = onAppStateChange(state => {
        if (state === 'background' && !isStarting) leave()
      })
      void listen()
    },
    /** Nobody is heard under what lies over the page. An answer is waited for: the question for consent does, too. */
    look(now: boolean) {
      isInSight = now
      if (!now && !isWaiting) leave()
    },
    /** The conversation has moved. */
    async follow() {
      const {number: current, loading} = store.get()
      // Nobody knows yet what was said in it.
      if (loading && !loading.hasFailed) return
      if (current !== number) {
        number = current
        isWaiting = false
        if (mode === 'talk' && !isBusy()) {
          hush()
          return isInSight ? void listen() : leave()
        }
      }
      if (mode && !isWaiting && lastAsked() !== askedKey) sendByHand()
      if (mode !== 'talk' || !isWaiting) return
      if (isBusy()) {
        wasBusy = true
        return
      }
      const last = store.get().thread.at(-1)
      const isAnswer = last?.role === 'assistant' && last.key !== lastKey
      if (!isAnswer && !wasBusy) return
      isWaiting = false
      if (!isInSight) return leave()
      askedKey = lastAsked()
      const isMine = latest.start()
      if (isAnswer) await say(last.text)
      if (isMine() && getCurrentState() !== 'background') void listen()
    },
  }
}
