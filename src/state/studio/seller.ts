import {useSession} from '@/state/session'
import {useStudioStores} from '@/state/studio/rooms/stores'

/** The store that a page is about. What was asked for counts only where the user works. */
export function useSellerDid(wanted: unknown): string {
  const own = useSession().currentAccount?.did ?? ''
  const {options} = useStudioStores()
  return options.find(({storeDid}) => storeDid === wanted)?.storeDid ?? own
}
