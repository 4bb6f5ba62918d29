import {registerAccountReset, whileSamePerson} from '@/base/account-scope'
import {closeLayers, closeTopLayer} from '../layers'
import {closeAllModals} from '../modals'

/**
 * Closes the topmost of what floats over the screens. A drawer is closed, too, but doesn't count. The app's
 * own road is Back, which asks the topmost layer.
 */
export const useCloseAnyActiveElement = () => closeTopLayer

/**
 * Closes everything that floats over the screens, or `over` one of their layers, before a page opens there. With `then` it
 * tells false where a form asks first whether it may go: `then` follows once it has gone, unless others have come to the phone.
 */
export function closeFloating(why: 'step' | 'link' = 'link', over?: string, then?: () => void) {
  // One that waits under another must not come back as that one goes.
  closeAllModals()
  const isAsked = whileSamePerson()
  return closeLayers(why, over, then && (() => isAsked() && then()))
}
export const useCloseAllActiveElements = () => () => closeFloating()

registerAccountReset('layers', () => {
  closeAllModals()
  closeLayers('account')
})
