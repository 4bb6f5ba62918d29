import {useLingui} from '@lingui/react/macro'
import {readOutbox} from '@/lib/distribution/api/kept'
import {hasUnsaid} from '@/state/account/unsaid'
import {cachedIsAgent} from '@/state/distribution/gate'
import {useSession} from '@/state/session'

/** Says, when somebody is about to sign out, what they would lose. */
export function useWhatIsLost() {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  return () => {
    if (!did) return undefined
    const lost = [
      hasUnsaid(did) && t`Something that you wrote has not gone out yet. It will be lost.`,
      // It is kept for them, and sent as soon as they open the register here again.
      cachedIsAgent(did) &&
        readOutbox(did).waiting.length > 0 &&
        t`Only this phone knows what you last changed in Distribution. Open it first: it sends that.`,
    ]
    return lost.filter(Boolean).join(' ') || undefined
  }
}
