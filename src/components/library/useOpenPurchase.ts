/*
 * Sends a press on a bought thing one of three ways: into the reader, out of the app after a
 * question, or to its order. Before leaving the app it asks for the purchase again to get a
 * current link, and leaves the opening to `openLate`, since the user may have moved on by the time
 * the answer is there.
 */
import {useLingui} from '@lingui/react/macro'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import type {DigitalPurchase} from '@/lib/library/api/types'
import {type ShelfEntry, shelfDocumentSlug} from '@/lib/library/shelf'
import {loadableUrl} from '@/lib/links/urls'
import {showAlert} from '@/platform/alert'
import {openOutside} from '@/platform/links'
import {askForPurchase} from '@/state/library/queries/shelf/resolve'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useTellFailure} from '@/state/shell/tell-failure'

/** Opens a bought file: what is text in the reader, the rest outside the app. */
export function useOpenPurchase() {
  const {t} = useLingui()
  const haptic = useHaptics()
  const navigation = useNavigationDeduped()
  const openLate = useOpensLate()
  const {fail} = useTellFailure(words => showAlert(words))
  const leave = async (bought: DigitalPurchase) => {
    const tell = (error: unknown) => fail(error, t`This file could not be opened.`)
    try {
      // The link runs out while the shelf stands open. Without an answer, the old one may still do.
      const now = await askForPurchase(bought.downloadId).catch(() => bought)
      // Only a failed request falls back to the old purchase. An answer without a loadable link
      // throws below and ends in the same message as any other failure.
      const address = loadableUrl(now?.downloadUrl)
      if (!address) throw new Error('No link')
      // The opening catches its own failure, because `openLate` need not run it at once and this
      // try may be over by then.
      await openLate(() => openOutside(address).catch(tell), t`The file is ready`)
    } catch (error) {
      tell(error)
    }
  }
  return ({state, entitlement: bought}: ShelfEntry, kind: string) => {
    haptic('Light')
    if (!bought) return
    if (state === 'readable') {
      navigation.push('LibraryDocument', {slug: shelfDocumentSlug(bought.downloadId)})
    } else if (state === 'file' && loadableUrl(bought.downloadUrl)) {
      // The kind may be empty, and then the question has to speak of a file instead.
      const question = kind
        ? t`This ${kind} opens in another app.`
        : t`This file opens in another app.`
      showAlert(t`Leave the app?`, question, [
        {text: t`Cancel`, style: 'cancel'},
        {text: t`Open`, onPress: () => void leave(bought)},
      ])
    } else navigation.push('OrderDetail', {orderId: bought.orderId})
  }
}
