import {useLingui} from '@lingui/react/macro'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {openPrivately} from './open'
import {linkMeans} from './useOpenLink'

/**
 * Gives what opens a page of somebody's own account, in the browser over the app. Its address is often waited for:
 * whoever does something else by then is only told.
 */
export function useOpenPrivately() {
  const {t} = useLingui()
  const openLate = useOpensLate()
  return (address: string) =>
    openLate(() => openPrivately(address, linkMeans()), t`The page is ready`)
}
