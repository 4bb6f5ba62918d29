import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {openDrivePage} from './open'

/** Opens the page for whoever asks to drive or to deliver. Tells whether they did. */
export function openWorkAsked(text: string): boolean {
  if (isCourierAsk(text)) openInFront('Courier', undefined)
  else if (isDriverAsk(text)) openDrivePage()
  else return false
  return true
}
