import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {useDistributionMe} from '@/state/distribution/me'
import {useLocalRegisterState} from '@/state/distribution/people'
import {syncLocalPeople, useSyncActivity} from '@/state/distribution/sync'

/** Once everybody is on the phone, a sync that fails is nobody's business: the next one brings what is new. */
export function SyncFailed() {
  const {t} = useLingui()
  const {data: me} = useDistributionMe()
  const {hasFailed} = useSyncActivity()
  const isWhole = useLocalRegisterState() === 'whole'
  if (!hasFailed || isWhole) return null
  return (
    <LoadError
      variant="row"
      sentence={t`Not everybody could be loaded.`}
      onRetry={() => void syncLocalPeople(me?.agent.id)}
    />
  )
}
