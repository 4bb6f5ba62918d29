import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {speaksOfBusiness} from '@/lib/sentences/sellers'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {isSellerRole} from '@/state/shell/preferences/launch'
import {openDrivePage} from './open'

/** What somebody asks to do for the service. Who sells speaks of the own deliveries. */
export function workAsked(text: string): 'courier' | 'driver' | undefined {
  // "I bake bread and deliver it with my scooter".
  if (speaksOfBusiness(text)) return undefined
  if (isCourierAsk(text, isSellerRole())) return 'courier'
  return isDriverAsk(text) ? 'driver' : undefined
}

/** Opens the page for whoever asks to drive or to deliver. Tells whether they did. */
export function openWorkAsked(text: string): boolean {
  const work = workAsked(text)
  if (work === 'courier') openInFront('Courier', undefined)
  else if (work) openDrivePage()
  return !!work
}
