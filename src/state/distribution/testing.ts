import {useEffect} from 'react'
import {useBackend} from '@/state/queries/testing'
import {useSession} from '@/state/session'
import {useDistributionAgentStatus} from './gate'
import {useDistributionMe} from './me'
import {setOutboxAgent, startOutboxAutoFlush} from './outbox'
import {useConfirmPerson} from './people'
import {useSessionRenewal} from './renewal'
import {usePeopleSync} from './sync'

/** What the open area keeps going, without its screens. */
export function useArea() {
  useBackend()
  const did = useSession().currentAccount?.did
  const status = useDistributionAgentStatus()
  const agentKey = useDistributionMe().data?.agent.id
  useSessionRenewal(agentKey)
  const people = usePeopleSync(agentKey)
  const {mutateAsync: confirm} = useConfirmPerson(agentKey)
  useEffect(() => {
    setOutboxAgent(did ?? null)
    return () => setOutboxAgent(null)
  }, [did])
  useEffect(() => startOutboxAutoFlush(), [])
  return {did, status, agentKey, people, confirm}
}
