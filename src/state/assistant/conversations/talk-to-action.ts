import {hearSlots} from '@/lib/actions/heard'
import {askFor, editSlot, getAction, setSlots} from '@/state/home/explore/action'

/** Fills the current sentence from what is said to it. Gives an answer when it understood nothing. */
export function talkToAction(words: string, fallback: string): string | undefined {
  const action = getAction()
  const heard = action && hearSlots(action, words)
  if (!heard) return fallback
  setSlots(heard.slots)
  // What was said and can't be read is asked for.
  if (heard.asks.length) askFor(heard.asks)
  editSlot(heard.asks[0] ?? null)
  // Nobody is asked the same again without a word.
  const isAgain = action.editing !== null && heard.asks.some(name => name === action.editing)
  return isAgain && !Object.keys(heard.slots).length ? fallback : undefined
}
