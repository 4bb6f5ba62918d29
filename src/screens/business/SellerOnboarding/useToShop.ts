import {useGoBack} from '@/state/shell/navigation/go-back'
import {resetToTab} from '@/state/shell/navigation/ref'

/** Leads to the Shop seat, wherever this was opened, and leaves nothing of it behind. */
export function useToShop() {
  const leave = useGoBack()
  return () => {
    leave()
    resetToTab('MarketTab')
  }
}
