import {parseAction} from '@/lib/assistant/words/parse-action'
import {getAction, setSlots} from '@/state/shell/explore/action'

/** Fills the current sentence from what is said to it. Gives an answer when it understood nothing. */
export function talkToAction(words: string, fallback: string): string | undefined {
  const action = getAction()
  const from = action?.slots.nights?.value.from
  const slots = action && parseAction(action.key, words, {from})
  if (!slots) return fallback
  setSlots(slots)
}
