import {useLingui} from '@lingui/react/macro'
import {hasUnsaid} from '@/state/account/unsaid'
import {useSession} from '@/state/session'

/** Says, when somebody is about to sign out, what they would lose. */
export function useWhatIsLost() {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  return () =>
    did && hasUnsaid(did)
      ? t`Something that you wrote has not gone out yet. It will be lost.`
      : undefined
}
