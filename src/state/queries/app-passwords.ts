import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

export const RQKEY = () => ['app-passwords']

/** The passwords that the account has given to other apps, without the passwords themselves. */
export function useAppPasswordsQuery() {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY(),
    queryFn: async () => (await agent.call('com.atproto.server.listAppPasswords')).data.passwords,
    staleTime: STALE.MINUTES.FIVE,
  })
}

/** Gives the password, which the service tells this once. */
export function useAppPasswordCreateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: {name: string; privileged: boolean}) =>
      (await agent.call('com.atproto.server.createAppPassword', input)).data,
    // The answer holds a secret: it goes with the form.
    gcTime: 0,
    // After a failure, too: the answer can be lost when the password is made.
    onSettled: () => void queryClient.invalidateQueries({queryKey: RQKEY()}),
  })
}

export function useAppPasswordDeleteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({name}: {name: string}) =>
      agent.call('com.atproto.server.revokeAppPassword', {name}),
    onSuccess: () => queryClient.invalidateQueries({queryKey: RQKEY()}),
  })
}
