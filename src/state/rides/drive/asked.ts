import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {speaksOfBusiness} from '@/lib/sentences/sellers'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {isSellerRole} from '@/state/shell/preferences/launch'
import {openDrivePage} from './open'

/** Opens the page for whoever asks to drive or to deliver. Tells whether they did. */
export function openWorkAsked(text: string): boolean {
  // "I bake bread and deliver it with my scooter".
  if (speaksOfBusiness(text)) return false
  if (isCourierAsk(text, isSellerRole())) openInFront('Courier', undefined)
  else if (isDriverAsk(text)) openDrivePage()
  else return false
  return true
}
