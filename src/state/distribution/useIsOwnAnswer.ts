import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'

/** Whether whoever asked is still at the phone: such answers take minutes, and hold whole registers. */
export function useIsOwnAnswer() {
  const did = useSession().currentAccount?.did
  return () => currentAccount.get()?.did === did
}
