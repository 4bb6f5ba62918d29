import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {createZudiTopicsHeader} from '@/lib/feeds/api/topics'
import {getContentLanguages} from '@/state/preferences/languages'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {interestHeaders} from './headers'

const ROOT = 'suggested-starter-packs'

export const createSuggestedStarterPacksQueryKey = (overrideInterests?: readonly string[]) =>
  overrideInterests ? [ROOT, overrideInterests.join(',')] : [ROOT]

interface Options {
  enabled?: boolean
  /** In place of the reader's own. */
  overrideInterests?: readonly string[]
}

/**
 * Starter packs that the network suggests for the reader's interests. For a row of packs to join; the app
 * has none.
 */
export function useSuggestedStarterPacksQuery({enabled = true, overrideInterests}: Options = {}) {
  const agent = useAgent()
  const {data: preferences} = usePreferencesQuery()
  const [languages] = useState(getContentLanguages)
  return useQuery({
    queryKey: createSuggestedStarterPacksQueryKey(overrideInterests),
    queryFn: async () => {
      const headers = {
        ...interestHeaders(preferences, languages),
        ...(overrideInterests && createZudiTopicsHeader(overrideInterests.join(','))),
      }
      return (await agent.call('app.zudi.unspecced.getSuggestedStarterPacks', {}, {headers})).data
    },
    enabled: enabled && Boolean(preferences),
    staleTime: STALE.MINUTES.THREE,
  })
}
