import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {openDrivePage} from './open'

/** "I want to deliver a cake to my mother": somebody else shall do that. */
const ERRAND =
  /\bdeliver\s+(?!(?:food|meals?|orders?|parcels?|packages?|groceries|and|as|by|for|here|in|on|with|using)\b)\p{L}|\bdeliver\b.*\b(?:to|for)\s+(?:my|his|her|our)\b|\bdeliver\b.*\bfrom\b.*\bto\b/iu

/** Opens the page for whoever asks to drive or to deliver. Tells whether they did. */
export function openWorkAsked(text: string): boolean {
  if (ERRAND.test(text)) return false
  if (isCourierAsk(text)) openInFront('Courier', undefined)
  else if (isDriverAsk(text)) openDrivePage()
  else return false
  return true
}
