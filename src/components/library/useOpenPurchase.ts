import {useLingui} from '@lingui/react/macro'
import {Alert} from '@/components/Alert/Alert'
import {useHaptics} from '@/components/controls/useHaptics'
import {type ShelfEntry, shelfDocumentSlug} from '@/lib/library/shelf'
import {loadableUrl} from '@/lib/links/urls'
import {openOutside} from '@/platform/links'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Opens a bought file: what is text in the reader, the rest outside the app. */
export function useOpenPurchase() {
  const {t} = useLingui()
  const haptic = useHaptics()
  const navigation = useNavigationDeduped()
  const leave = async (address: string) => {
    try {
      await openOutside(address)
    } catch {
      Alert.alert(t`This file could not be opened.`)
    }
  }
  return ({state, entitlement: bought}: ShelfEntry, kind: string) => {
    haptic('Light')
    if (!bought) return
    const address = loadableUrl(bought.downloadUrl)
    if (state === 'readable') {
      navigation.push('LibraryDocument', {slug: shelfDocumentSlug(bought.downloadId)})
    } else if (state === 'file' && address) {
      const question = kind
        ? t`This ${kind} opens in another app.`
        : t`This file opens in another app.`
      Alert.alert(t`Leave the app?`, question, [
        {text: t`Cancel`, style: 'cancel'},
        {text: t`Open`, onPress: () => void leave(address)},
      ])
    } else navigation.push('OrderDetail', {orderId: bought.orderId})
  }
}
