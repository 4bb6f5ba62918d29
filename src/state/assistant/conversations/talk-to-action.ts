import type {ActionSlots, SentenceAction} from '@/lib/actions/action'
import {parseAction} from '@/lib/assistant/words/parse-action'
import {editSlot, getAction, setSlots} from '@/state/home/explore/action'

/** What nobody can read more into is what the open word asks for. */
function asSaid({editing}: SentenceAction, words: string): ActionSlots | null {
  if (editing === 'what') return {what: {value: words, weak: false}}
  if (editing !== 'where' && editing !== 'from') return null
  return {[editing]: {value: {name: words, asTyped: true}, weak: false}}
}

/** Fills the current sentence from what is said to it. Gives an answer when it understood nothing. */
export function talkToAction(words: string, fallback: string): string | undefined {
  const action = getAction()
  const from = action?.slots.nights?.value.from
  const slots = action && (parseAction(action.key, words, {from}) ?? asSaid(action, words))
  if (!slots) return fallback
  setSlots(slots)
  editSlot(null)
}
