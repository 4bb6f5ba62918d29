import {isSupervisor} from '@/lib/distribution/rights'
import {useDistributionMe} from '@/state/distribution/me'
import {useDistributionAgents} from '@/state/distribution/queries/queries'

/** Gives what finds an agent's name. Field agents have people of their own alone. */
export function useAgentNames() {
  const own = useDistributionMe().data?.agent
  const isForAll = isSupervisor(own?.role)
  const {data, refetch} = useDistributionAgents(isForAll)
  return async () => {
    const others = isForAll ? (data ?? (await refetch({throwOnError: true})).data) : undefined
    const names = new Map((others ?? (own ? [own] : [])).map(({id, name}) => [id, name]))
    return (id: string | undefined) => names.get(id ?? '') ?? ''
  }
}
