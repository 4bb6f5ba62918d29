/*
 * Decides whether the distribution opens for the current account. Agents get the lazily loaded
 * area; those who weren't agents at the first render are sent to NotFound; those who stop being
 * agents while the page is open get a message and are taken back.
 */
import {useLingui} from '@lingui/react/macro'
import {StackActions, useNavigation} from '@react-navigation/native'
import {Suspense, useEffect, useEffectEvent, useState} from 'react'
import {late} from '@/components/late'
import * as Toast from '@/components/Toast'
import {showsDistribution, useDistributionAgentStatus} from '@/state/distribution/gate'
import {useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {Waiting} from './Waiting'

const Root = late(() => import('./DistributionRoot'), 'DistributionRoot')

/** The area, whose code loads when it is first opened. */
export const LazyDistributionRoot = ({agentId}: {agentId: string}) => (
  <Suspense fallback={<Waiting />}>
    <Root agentId={agentId} />
  </Suspense>
)

/** Lets agents in. For everybody else there is no such page. */
export function DistributionScreen() {
  const did = useSession().currentAccount?.did
  const {data} = useDistributionAgentStatus()
  const isAgent = showsDistribution(data?.isAgent, did)
  // Frozen at the first render. It tells somebody who never had access from somebody who has just
  // lost it.
  const [wasAgent] = useState(isAgent)
  if (!wasAgent) return <NoSuchPage />
  if (!isAgent || !did) return <Closed />
  // The key remounts the whole area when the account changes, so no state passes from one to the
  // other.
  return <LazyDistributionRoot key={did} agentId={did} />
}

function NoSuchPage() {
  const navigation = useNavigation()
  // Replacing instead of pushing keeps this page out of the history, so going back doesn't land
  // here and redirect again.
  useEffect(() => navigation.dispatch(StackActions.replace('NotFound')), [navigation])
  return null
}

/** The backend no longer knows them as an agent. */
function Closed() {
  const {t} = useLingui()
  const goBack = useGoBack()
  const leave = useEffectEvent(() => {
    Toast.show(t`You are no longer an agent of the distribution`)
    goBack()
  })
  useEffect(() => leave(), [])
  return <Waiting />
}
