import {useQuery} from '@tanstack/react-query'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'

interface LiveNowEntry {
  did: string
  domains: string[]
}

interface ServiceConfig {
  checkEmailConfirmed: boolean
  topicsEnabled: boolean
  /** Further hosts that single accounts may go live on. */
  liveNow: LiveNowEntry[]
}

const NOTHING: ServiceConfig = {checkEmailConfirmed: false, topicsEnabled: false, liveNow: []}

/** Where everybody may go live. */
const LIVE_HOSTS = ['twitch.tv', 'www.twitch.tv', 'youtube.com', 'www.youtube.com', 'youtu.be']

/** The network service's own switches. Neither edition of the phone app asks for them. */
export function useServiceConfigQuery() {
  const agent = useAgent()
  return useQuery({
    queryKey: ['service-config'],
    queryFn: async (): Promise<ServiceConfig> => {
      try {
        const {data} = await agent.call('app.zudi.unspecced.getConfig')
        return {...NOTHING, ...data}
      } catch {
        return NOTHING
      }
    },
    enabled: !IS_MIRVAK_V1 && !IS_GAMES_APP,
    staleTime: STALE.MINUTES.FIVE,
    refetchOnWindowFocus: true,
  })
}

export function useCheckEmailConfirmed(): boolean {
  return useServiceConfigQuery().data?.checkEmailConfirmed ?? false
}

/** Trends are there unless the service says that it has none. */
export function useTrendingConfig(): {enabled: boolean} {
  return {enabled: useServiceConfigQuery().data?.topicsEnabled ?? true}
}

export function useLiveNowConfig(): {currentAccountAllowedHosts: Set<string>} {
  const did = useSession().currentAccount?.did
  const {liveNow = []} = useServiceConfigQuery().data ?? {}
  const own = liveNow.filter(entry => entry.did === did).flatMap(({domains}) => domains)
  return {currentAccountAllowedHosts: new Set([...LIVE_HOSTS, ...own])}
}
