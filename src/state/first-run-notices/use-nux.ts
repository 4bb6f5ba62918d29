import {useMutation, useQueryClient} from '@tanstack/react-query'
import {upsertNux} from '@/atproto/preferences/change'
import {invalidatePreferences, usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {type AppNux, type Nux, parseAppNux, serializeAppNux} from './notices'

/** How a notice stands for the account; `status` is "ready" once that is known. */
export function useNux(id: Nux): {nux?: AppNux; status: 'ready' | 'loading'} {
  const {data} = usePreferencesQuery()
  if (!data) return {status: 'loading'}
  const stored = data.zudiAppState.nuxs.find(nux => nux.id === id)
  return {nux: stored && parseAppNux(stored), status: 'ready'}
}

/** `variables` is the notice that is being saved: readers take it as done from then on. */
export function useSaveNux() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (nux: AppNux) => {
      await agent.updatePreferences(upsertNux(serializeAppNux(nux)))
      await invalidatePreferences(queryClient)
    },
  })
}
