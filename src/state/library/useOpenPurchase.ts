/*
 * Gives a function that opens an entry of the shelf according to its state. Readable text goes to
 * the reader, a file with a loadable address leaves the app after a question, and everything else
 * leads to its order. An entry without an entitlement gives the haptic and no more.
 */
import {useLingui} from '@lingui/react/macro'
import {type ShelfEntry, shelfDocumentSlug} from '@/lib/library/shelf'
import {loadableUrl} from '@/lib/links/urls'
import {showAlert} from '@/platform/alert'
import {openOutside} from '@/platform/links'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Opens a bought file: what is text in the reader, the rest outside the app. */
export function useOpenPurchase() {
  const {t} = useLingui()
  const haptic = useHaptics()
  const navigation = useNavigationDeduped()
  const leave = async (address: string) => {
    // Nobody awaits this when it is called from the alert, so a failure has to be caught and told
    // here.
    try {
      await openOutside(address)
    } catch {
      showAlert(t`This file could not be opened.`)
    }
  }
  return ({state, entitlement: bought}: ShelfEntry, kind: string) => {
    haptic('Light')
    if (!bought) return
    const address = loadableUrl(bought.downloadUrl)
    if (state === 'readable') {
      // Only the id goes along: the reader finds the link itself.
      navigation.push('LibraryDocument', {slug: shelfDocumentSlug(bought.downloadId)})
    } else if (state === 'file' && address) {
      const question = kind
        ? t`This ${kind} opens in another app.`
        : t`This file opens in another app.`
      showAlert(t`Leave the app?`, question, [
        {text: t`Cancel`, style: 'cancel'},
        {text: t`Open`, onPress: () => void leave(address)},
      ])
    } else navigation.push('OrderDetail', {orderId: bought.orderId})
  }
}
