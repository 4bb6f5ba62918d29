import {useMutation, useQueryClient} from '@tanstack/react-query'
import {useAgent} from '@/state/session'
import {takeOver} from './renewal'

/** Brings back the account that its owner has deactivated. */
export function useActivateAccount() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn() {
      await agent.call('com.atproto.server.activateAccount')
      await takeOver(agent, {active: true, status: undefined})
      // While it was away the services refused nearly everything.
      await queryClient.resetQueries()
    },
  })
}
