import {useEffect, useState} from 'react'
import {createLatest} from '@/base/latest'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {startVoice} from '@/state/assistant/voice/listen'
import {resolveAppLanguageCode} from '@/state/language/app-language'

/** Writes down one sentence that is said. */
export function useDictation(write: (words: string) => void) {
  const [isListening, setListening] = useState(false)
  const [ear] = useState(() => ({latest: createLatest(), stop: () => {}}))
  const stop = () => {
    ear.latest.cancel()
    ear.stop()
    setListening(false)
  }
  const start = async () => {
    dismissKeyboard()
    const isCurrent = ear.latest.start()
    setListening(true)
    const heard = (words: string) => {
      if (isCurrent()) write(words)
    }
    const end = () => {
      if (isCurrent()) setListening(false)
    }
    const silence = await startVoice(resolveAppLanguageCode(), heard, heard, end)
    // It was called off before the phone listened.
    if (isCurrent()) ear.stop = silence
    else silence()
  }
  useEffect(
    () => () => {
      ear.latest.cancel()
      ear.stop()
    },
    [ear],
  )
  return {isListening, start, stop}
}
